import { CommentResourseDetailInfo } from '@/globalData/CommentResourseDetailInfo'
import { CommentSuccessInfo } from '@/globalData/CommentSuccessInfo'
import { HealthyCircleInfo } from '@/globalData/HealthyCircleInfo'
import { onSignal } from '@/packages/global-data'

/** Has a list of posts loaded anew when posts, or what users say about them, have changed on any page. */
export function onPostChange(reload: () => unknown): void {
  for (const change of [HealthyCircleInfo, CommentSuccessInfo, CommentResourseDetailInfo]) {
    onSignal(change, reload)
  }
}
