import { AppointmentLivingCourse } from '@/globalData/AppointmentLivingCourse'
import { VideoInfo } from '@/globalData/VideoInfo'
import { onSignal } from '@/packages/global-data'
import { onPostChange } from '@/scripts/circle/onPostChange'
import { bookingToasts } from '@/scripts/live/bookLive'
import { searchedList } from '@/scripts/search/searchedList'

/** The hits of one tab, which change with whatever they may show. Their own buttons tell no other page of it. */
export function searchTab<Item extends object>(options: Parameters<typeof searchedList<Item>>[0]) {
  const tab = searchedList({ ...options, takesEmpty: true })
  onPostChange(tab.reload)
  onSignal(VideoInfo, tab.reload)
  onSignal(AppointmentLivingCourse, tab.reload)
  return tab
}

export const booking = { toasts: bookingToasts }
