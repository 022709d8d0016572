import type { Id } from '@/packages/mappable'
import { route } from '@/packages/route-func'
import { whenLoggedIn } from '@/scripts/account/login'
import { stepCount, type Change } from '@/scripts/list/patch'
import { performAction } from '@/scripts/request/performAction'
import { homeClient } from '@/services/api/homeClient'
import type { Video } from '@/services/models/home/video/video'

interface Tap {
  type: 'praise' | 'store' | 'forward' | 'gift'
  videoId: Id
  isPraise?: number
  isStore?: number
}

/** What the buttons of a rescue card do. Those that need a sheet lead to the video's page, which opens it. */
export function rescueActions({ patch }: { patch: (id: Id, change: Change<Video>) => void }) {
  const toggles = {
    praise: {
      flag: 'isPraise',
      count: 'praiseNum',
      requests: [homeClient.praiseVideoInfo, homeClient.cancelPraiseVideoInfo],
    },
    store: {
      flag: 'isStore',
      count: 'storeNum',
      requests: [homeClient.storeVideoInfo, homeClient.cancelStoreVideoInfo],
    },
  } as const

  return (tap: Tap): void => {
    const { type, videoId } = tap
    if (type === 'forward') {
      whenLoggedIn(() => route('/video_detail', { videoId, needOpenSharePop: 'need' }))
    } else if (type === 'gift') {
      whenLoggedIn(() => route('/video_detail', { videoId, needOpenGiftPop: 'need' }))
    } else {
      const { flag, count, requests } = toggles[type]
      performAction({
        undo: tap[flag] === 1,
        requests,
        params: { id: videoId },
        login: true,
        apply: (now, step) =>
          patch(videoId, (video) => ({ [flag]: now, [count]: stepCount(video[count], step) })),
      })
    }
  }
}
