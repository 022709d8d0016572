import type { PageParams } from '@/packages/shell'
import { testShell } from './test_shell'

/** What the page under test has asked the router for: path and parameters of each request. */
export const routes = () =>
  testShell()
    .calls('sendEvent')
    .filter(({ args }) => args[0] === 'root__func$route')
    .map(({ args }) => (args[1] as { args: [path: string, params?: PageParams] }).args)

/** What the page under test has told its user, from the first toast to the last. */
export const toasts = () =>
  testShell()
    .calls('toast')
    .map(({ args }) => (args[0] as { msg: string }).msg)
