import type { Id } from '@/packages/mappable'
import { stepCount } from '@/scripts/list/patch'
import { performAction, type ThingAction } from '@/scripts/request/performAction'
import { homeClient } from '@/services/api/homeClient'

/** What users praise and collect: what does each, and what undoes it. */
const requests = {
  healthyCircle: {
    praise: [homeClient.praiseHealthyCircleInfo, homeClient.cancelPraiseHealthyCircleInfo],
    store: [homeClient.collectHealthyCircle, homeClient.cancelCollectHealthyCircle],
  },
  news: {
    praise: [homeClient.praiseInformation, homeClient.cancelPraiseInformation],
    store: [homeClient.storeInformation, homeClient.cancelStoreInformation],
  },
  video: {
    praise: [homeClient.praiseVideoInfo, homeClient.cancelPraiseVideoInfo],
    store: [homeClient.storeVideoInfo, homeClient.cancelStoreVideoInfo],
  },
} as const
export type ItemKind = keyof typeof requests

const fields = {
  praise: { flag: 'isPraise', count: 'praiseNum' },
  store: { flag: 'isStore', count: 'storeNum' },
} as const

/** The flags and counts that the two change. */
interface Counted {
  isPraise?: number
  praiseNum?: number
  isStore?: number
  storeNum?: number
}

/** Praises or collects a post, a news item or a video for a logged-in user, or takes that back. */
export function toggleItem(
  kind: ItemKind,
  what: keyof typeof fields,
  item: Readonly<Counted> & { id: Id },
  /** Shows the change, if the item is still there. */
  patch: (change: (item: Readonly<Counted>) => Counted) => void,
  rules: Pick<ThingAction<unknown>, 'overlay' | 'event' | 'signals' | 'undoSignals'> = {},
): void {
  const { flag, count } = fields[what]
  performAction({
    ...rules,
    undo: item[flag] === 1,
    requests: requests[kind][what],
    params: { id: item.id },
    login: true,
    apply: (now, step) => patch((old) => ({ [flag]: now, [count]: stepCount(old[count] ?? 0, step) })),
  })
}
