import type { Done, NativeModules, NativeOperation, Shell, ShellCallback } from '@/packages/shell/contract'
import type { Dialogs } from '../dialogs'
import type { Page } from '../page'
import type { Settings } from '../settings'
import type { Sound } from '../sound'

/** The page that uses a module. */
export type Caller = Pick<Page, 'windowName' | 'gone'>

/** What a native module finds on the phone. */
export interface ModuleTools {
  settings: Settings
  dialogs: Dialogs
  online(): boolean
  sound: Sound
  http: Shell['http']
  /** Where a module may lay a view of its own: the window of the calling page, beneath its frames … */
  window(page: Caller): HTMLElement | undefined
  /** … or above all windows, beneath the phone's dialogs. */
  top: HTMLElement
  /** Lays a view over the whole screen, and gives what removes it; `leave` runs when the user goes back. */
  cover(view: HTMLElement, leave: () => void): () => void
}

export type ModuleOperation<Params, Result> = (
  params: Params,
  answer: ShellCallback<Result>,
  page: Caller,
) => void

/** What the phone does for the pages' calls of one of its modules. */
export type PhoneModule<Name extends keyof NativeModules> = {
  [Operation in keyof NativeModules[Name]]: NativeModules[Name][Operation] extends NativeOperation<
    infer Params,
    infer Result
  >
    ? ModuleOperation<Params, Result>
    : never
}

/** For operations whose outcome nobody looks at: the phone notes the call, and that is all. */
export const noted: ModuleOperation<unknown, Done> = (_params, answer) => answer({ status: true })

/** An operation that takes its time: what it throws reaches the page as the module's error. */
export const working =
  <Params, Result>(work: (params: Params) => Promise<Result>): ModuleOperation<Params, Result> =>
  (params, answer) =>
    void work(params).then(answer, (error) => answer(undefined, { code: 1, msg: String(error) }))
