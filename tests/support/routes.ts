import { testShell } from './test_shell'

/** What the page under test has asked the router for: path and parameters of each request. */
export const routes = () =>
  testShell()
    .calls('sendEvent')
    .filter(({ args }) => args[0] === 'root__func$route')
    .map(({ args }) => (args[1] as { args: unknown[] }).args)
