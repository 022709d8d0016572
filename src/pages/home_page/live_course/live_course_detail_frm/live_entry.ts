import type { MainButton } from '@/scripts/detail/useSale'
import type { LiveCourse } from '@/services/models/home/living/liveCourse'

type EnteredLive = Pick<LiveCourse, 'canView' | 'isFree' | 'liveStatus' | 'liveUrl' | 'livePlayback'>

/** By state: to come, on air (two of them), over with a playback, over without one. */
const titles: Record<number, string> = {
  0: '进入直播',
  1: '进入直播',
  2: '进入直播',
  3: '回放',
  9: '直播已结束',
}
const overWithoutPlayback = 9

export const isOver = ({ liveStatus }: Pick<LiveCourse, 'liveStatus'>): boolean =>
  liveStatus === 3 || liveStatus === overWithoutPlayback

/**
 * The main button below a live. That of a free live already says what it leads to, though the live is ordered
 * first.
 */
export function mainButtonOf({ canView, isFree, liveStatus = -1 }: EnteredLive): MainButton {
  const title = titles[liveStatus] ?? ''
  if (canView) return { handleType: 'into', handleTitle: title }
  if (isFree !== 1) return { handleType: 'buy', handleTitle: '付费观看' }
  return { handleType: 'buy', handleTitle: title === titles[0] ? title : '回放' }
}

/** Where the live can be watched now; nothing for one that is over and has no playback yet. */
export function entryOf({ liveStatus, liveUrl, livePlayback }: EnteredLive): string {
  if (liveStatus === overWithoutPlayback) return ''
  return (liveStatus === 3 && livePlayback) || liveUrl
}
