import type { Id } from '@/packages/mappable'
import { route } from '@/packages/route-func'
import { whenLoggedIn } from '@/scripts/account/login'
import { toggleItem } from '@/scripts/detail/toggleItem'
import type { Change } from '@/scripts/list/patch'
import type { Video } from '@/services/models/home/video/video'

interface Tap {
  type: 'praise' | 'store' | 'forward' | 'gift'
  videoId: Id
  isPraise?: number
  isStore?: number
}

/** What the buttons of a rescue card do. Those that need a sheet lead to the video's page, which opens it. */
export function rescueActions({ patch }: { patch(id: Id, change: Change<Video>): unknown }) {
  return (tap: Tap): void => {
    const { type, videoId } = tap
    if (type === 'forward') {
      whenLoggedIn(() => route('/video_detail', { videoId, needOpenSharePop: 'need' }))
    } else if (type === 'gift') {
      whenLoggedIn(() => route('/video_detail', { videoId, needOpenGiftPop: 'need' }))
    } else
      toggleItem('video', type, { ...tap, id: videoId }, (change) => patch(videoId, change as Change<Video>))
  }
}
