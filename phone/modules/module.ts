import type { ShellCallback } from '@/packages/shell/contract'
import type { Dialogs } from '../dialogs'
import type { Settings } from '../settings'

export type Values = Record<string, unknown>

/** Answers a page: a result, or no result and an error. */
export type Answer = ShellCallback<Values>

/** What a native module finds on the phone. */
export interface ModuleTools {
  settings: Settings
  dialogs: Dialogs
  /** Where a module may lay a view of its own: the window of the calling page, beneath its frames. */
  window(page: { windowName: string }): HTMLElement | undefined
}

export type ModuleOperation = (params: Values, answer: Answer, page: { windowName: string }) => void
export type PhoneModule = Record<string, ModuleOperation>

/** For operations whose outcome nobody looks at: the phone notes the call, and that is all. */
export const noted: ModuleOperation = (_params, answer) => answer({ status: true })
