import { defineRecord } from '@/packages/global-data'

/** The tab that a page asks the main window to show. */
export const NavigationBarStatus = defineRecord<{ setShowType: '' | 'healthy' }>('NavigationBarStatus', {
  setShowType: '',
})
