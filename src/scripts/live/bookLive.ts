import type { Id } from '@/packages/mappable'
import { performAction, type ThingAction } from '@/scripts/request/performAction'
import { homeClient } from '@/services/api/homeClient'

/** Has a logged-in user reminded of a live, or no longer. */
export function bookLive(
  { id, appointStatus }: { id: Id; appointStatus?: number },
  rules: Pick<ThingAction<unknown>, 'apply' | 'signals' | 'toasts'>,
): void {
  performAction({
    ...rules,
    undo: appointStatus === 1,
    requests: [homeClient.attentionLiveCourse, homeClient.cancelAttentionLiveCourse],
    params: { id },
    login: true,
  })
}
