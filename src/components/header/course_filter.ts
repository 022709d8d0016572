import { ClasslySelectedPop } from '@/globalData/ClasslySelectedPop'
import { SelectedType } from '@/globalData/SelectedType'
import { route } from '@/packages/route-func'
import type { HeaderType } from '@/scripts/window/windowParams'

export const courseButtons = [
  { title: '健康课堂', type: 'course' },
  { title: '直播', type: 'live' },
]

export const isCourseHeader = (headerType?: HeaderType) =>
  headerType === 'sectionCourse' || headerType === 'liveCourse'

/**
 * Drops the options of a filter down from the header. An empty type closes the drop-down that is open. Given
 * `windowName`, the drop-down asks once it has loaded which filter is open: the user may have tapped another one
 * by then.
 */
export function openCourseFilter(
  path: '/classly_selected_pop' | '/course_classly_selected_pop',
  classlyType: string,
  buttonIndex: number,
  windowName?: string,
) {
  ClasslySelectedPop.val('chooseType', classlyType)
  if (!classlyType) return
  const y = document.querySelector('header')?.offsetHeight ?? 0
  const headerType = buttonIndex === 1 ? 'liveCourse' : 'sectionCourse'
  route(path, { rect: { x: 0, y, w: 'auto', h: 'auto' }, classlyType, headerType, windowName })
}

export const clearCourseFilter = (buttonIndex: number) =>
  SelectedType.val(
    'selectedType',
    buttonIndex === 1 ? 'clearSelectedType-living' : 'clearSelectedType-course',
  )
