import { AppointmentLivingCourse } from '@/globalData/AppointmentLivingCourse'
import { VideoInfo } from '@/globalData/VideoInfo'
import { onSignal } from '@/packages/global-data'
import { onPostChange } from '@/scripts/circle/onPostChange'
import { bookingToasts } from '@/scripts/live/bookLive'
import { searchedList } from '@/scripts/search/searchedList'

/**
 * The hits of one tab. They are loaded anew when another page has changed a post, a video or a live that may be
 * among them. The buttons of the hits themselves change only the hit, and tell no other page.
 */
export function searchTab<Item extends object>(options: Parameters<typeof searchedList<Item>>[0]) {
  const tab = searchedList({ ...options, takesEmpty: true })
  onPostChange(tab.renew)
  onSignal(VideoInfo, tab.renew)
  onSignal(AppointmentLivingCourse, tab.renew)
  return tab
}

export const booking = { toasts: bookingToasts }
