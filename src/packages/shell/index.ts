import type { Shell } from './contract'
import { bindPhone } from './phone_binding'

export type * from './contract'

declare global {
  // A shell that was put in place before the page's scripts ran, by a phone or by a test.
  var appShell: Shell | undefined
}

/** The shell as this page sees it, ready from the first line of the page's script. */
export const shell: Shell = globalThis.appShell ?? bindPhone()
