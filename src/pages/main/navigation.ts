import home from '@/assets/navigation_bar/home.svg'
import homeSelected from '@/assets/navigation_bar/home_selected.svg'
import quickSearch from '@/assets/navigation_bar/quick_search.svg'
import quickSearchSelected from '@/assets/navigation_bar/quick_search_selected.svg'
import issue from '@/assets/navigation_bar/issue.svg'
import issueSelected from '@/assets/navigation_bar/issue_selecte.svg'
import healthy from '@/assets/navigation_bar/healthy.svg'
import healthySelected from '@/assets/navigation_bar/healthy_selected.svg'
import my from '@/assets/navigation_bar/my.svg'
import mySelected from '@/assets/navigation_bar/my_selected.svg'
import type { ButtonType } from '@/router/remote_functions'

export interface NavigationButton {
  type: ButtonType
  label: string
  /** The tab's place in the frame group; 发布 has none. */
  index?: number
  icon: string
  selectedIcon: string
}

export const navigationButtons: NavigationButton[] = [
  { type: 'home', label: '首页', index: 0, icon: home, selectedIcon: homeSelected },
  { type: 'quickSearch', label: '秒查', index: 1, icon: quickSearch, selectedIcon: quickSearchSelected },
  { type: 'issue', label: '发布', icon: issue, selectedIcon: issueSelected },
  { type: 'healthy', label: '健康圈', index: 2, icon: healthy, selectedIcon: healthySelected },
  { type: 'my', label: '我的', index: 3, icon: my, selectedIcon: mySelected },
]
