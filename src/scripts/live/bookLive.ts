import type { Id } from '@/packages/mappable'
import { performAction, type ThingAction } from '@/scripts/request/performAction'
import { homeClient } from '@/services/api/homeClient'

/** Has a user reminded of a live, or no longer. It asks for the login first, unless told not to. */
export function bookLive(
  { id, appointStatus }: { id: Id; appointStatus?: number },
  rules: Pick<ThingAction<unknown>, 'apply' | 'signals' | 'toasts' | 'login' | 'overlay'>,
): void {
  performAction({
    login: true,
    ...rules,
    undo: appointStatus === 1,
    requests: [homeClient.attentionLiveCourse, homeClient.cancelAttentionLiveCourse],
    params: { id },
  })
}
