import { UserToken } from '@/globalData/UserToken'
import { signal, type Signal } from '@/packages/global-data'
import { doubleTapTime } from '@/packages/page-entry'
import { whenLoggedIn } from '@/scripts/account/login'
import { submit } from './call'
import { once } from './once'
import { withOverlay } from './overlay'
import { messagePop } from '@/scripts/tool/messagePop'
import { sensorsAnalytics } from '@/scripts/tool/sensorsAnalytics'
import type { Answer } from '@/services/envelope'

type Request<Params> = (params: Params) => Answer

/** What a user does to one thing, and can undo: following, praising, collecting, hugging, booking it. */
export interface ThingAction<Params> {
  /** The thing is followed, praised … already, so the tap takes that back. */
  undo: boolean
  /** What does it, and what undoes it. */
  requests: readonly [Request<Params>, Request<Params>]
  params: Params
  /** Asks for the login first. */
  login?: boolean
  /** Covers the page while the service is asked. */
  overlay?: boolean
  /**
   * Shows the new state: the thing's flag, and by how much the count beside it changes. False when the page no longer
   * has the thing: then no toast speaks of it.
   */
  apply?: (flag: 0 | 1, step: 1 | -1) => unknown
  toasts?: readonly [done: string, undone: string]
  /** Sent for doing, not for undoing. */
  event?: Readonly<Parameters<typeof sensorsAnalytics.track>>
  signals?: readonly Signal[]
  undoSignals?: readonly Signal[]
}

/** When each thing was last changed, by the request that does it and by the thing's parameters. */
const changes = new Map<unknown, Map<string, number>>()

/**
 * Changes one thing at the service. Only a real answer changes anything here; a failure is told to the user. A tap made
 * before the thing has changed, or just after, was meant for its old state, and would undo what the user wants.
 */
export function performAction<Params>(action: ThingAction<Params>): void {
  // The tap says itself when it was made: a busy page hears of it late.
  const tappedAt = window.event?.timeStamp ?? performance.now()
  if (action.login) whenLoggedIn(() => run(action, tappedAt))
  else void run(action, tappedAt)
}

async function run<Params>(action: ThingAction<Params>, tappedAt: number) {
  const { undo, requests, params, overlay, undoSignals = [] } = action
  const [doing] = requests
  const thing = JSON.stringify(params)
  const changedAt = changes.get(doing)?.get(thing) ?? -Infinity
  if (tappedAt < changedAt + doubleTapTime) return
  const send = () => submit(requests[undo ? 1 : 0](params), { opensLogin: true })
  const userId = UserToken.val('userId')
  const tellUndone = () => undo && undoSignals.forEach(signal)
  // Called now and after the answer: a user who goes back before that closes this page, which could tell nobody then.
  tellUndone()
  const answer = await once(doing, params, () => (overlay ? withOverlay(send) : send()))
  // Another user has logged in since: it is not they who follow or praise the thing.
  if (!answer || (userId && userId !== UserToken.val('userId'))) return
  if (!changes.has(doing)) changes.set(doing, new Map())
  changes.get(doing)?.set(thing, performance.now())
  report(action)
  tellUndone()
}

function report<Params>({ undo, apply, toasts, event, signals = [] }: ThingAction<Params>) {
  const isShown = (undo ? apply?.(0, -1) : apply?.(1, 1)) !== false
  if (toasts && isShown) messagePop.toast(toasts[undo ? 1 : 0])
  if (event && !undo) sensorsAnalytics.track(...event)
  signals.forEach(signal)
}
