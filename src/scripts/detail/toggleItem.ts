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
  course: { store: [homeClient.storeCourseInfo, homeClient.cancelStoreCourseInfo] },
  live: { store: [homeClient.storeLiveCourse, homeClient.cancelStoreLiveCourse] },
} as const
export type ItemKind = keyof typeof requests

const fields = {
  praise: { flag: 'isPraise', count: 'praiseNum' },
  store: { flag: 'isStore', count: 'storeNum' },
} as const

/** What praising and collecting change in an item. */
interface Counted {
  isPraise?: number
  praiseNum?: number
  isStore?: number
  storeNum?: number
}

/** Praises or collects something for a logged-in user, or takes that back. Courses and lives are collected only. */
export function toggleItem<Kind extends ItemKind>(
  kind: Kind,
  what: keyof (typeof requests)[Kind] & keyof typeof fields,
  item: Readonly<Counted> & { id: Id },
  /** Shows the change, if the item is still there. */
  patch: (change: (item: Readonly<Counted>) => Counted) => void,
  rules: Pick<ThingAction<unknown>, 'overlay' | 'event' | 'signals' | 'undoSignals'> = {},
): void {
  const { flag, count } = fields[what]
  const pairs: Partial<Record<keyof typeof fields, ThingAction<{ id: Id }>['requests']>> = requests[kind]
  performAction({
    ...rules,
    undo: item[flag] === 1,
    requests: pairs[what]!,
    params: { id: item.id },
    login: true,
    // An item that was loaded anew meanwhile has the new flag already, and is counted.
    apply: (now, step) =>
      patch((old) => (old[flag] === now ? {} : { [flag]: now, [count]: stepCount(old[count] ?? 0, step) })),
  })
}
