import type { ShellCallback, ShellError } from '@/packages/shell/contract'
import type { Dialogs } from '../dialogs'
import type { Settings } from '../settings'

type Values = Record<string, unknown>

/** Answers a page: a result, or no result and an error. */
export type Answer = ShellCallback<Values>

/** What a native module finds on the phone. */
export interface ModuleTools {
  settings: Settings
  dialogs: Dialogs
  /** Where a view of the module can lie: in the window of the page that calls, beneath its frames. */
  window(page: { windowName: string }): HTMLElement | undefined
}

export type ModuleOperation = (params: Values, answer: Answer, page: { windowName: string }) => void
export type PhoneModule = Record<string, ModuleOperation>
export type { ShellError }
