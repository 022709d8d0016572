import { signal, type Signal } from '@/packages/global-data'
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
  /** The thing is in that state already. */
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

/** Changes one thing at the service. Only a real answer changes anything here; a failure is told to the user. */
export function performAction<Params>(action: ThingAction<Params>): void {
  if (action.login) whenLoggedIn(() => run(action))
  else void run(action)
}

async function run<Params>(action: ThingAction<Params>) {
  const { undo, requests, params, overlay } = action
  const request = requests[undo ? 1 : 0]
  const send = () => submit(request(params))
  const answer = await once(request, params, () => (overlay ? withOverlay(send) : send()))
  if (answer) report(action)
}

function report<Params>({ undo, apply, toasts, event, signals = [], undoSignals = [] }: ThingAction<Params>) {
  const isShown = (undo ? apply?.(0, -1) : apply?.(1, 1)) !== false
  if (toasts && isShown) messagePop.toast(toasts[undo ? 1 : 0])
  if (event && !undo) sensorsAnalytics.track(...event)
  for (const record of undo ? [...signals, ...undoSignals] : signals) signal(record)
}
