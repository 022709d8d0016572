import { vi } from 'vitest'
import type { CallbackHandle } from '@/packages/remote-callback'
import type { HttpOptions, PageParams } from '@/packages/shell'
import { testShell } from './test_shell'

/** What the page under test has asked the router for: path and parameters of each request. */
export const routes = () =>
  testShell()
    .calls('sendEvent')
    .filter(({ args }) => ['root__func$route', 'root__func$routeLink'].includes(String(args[0])))
    .map(({ args }) => (args[1] as { args: [path: string, params?: PageParams] }).args)

/** How often the page under test has asked for the login, or for what needs one. */
export const loginRequests = () =>
  testShell()
    .calls('sendEvent')
    .filter(({ args }) => args[0] === 'root__func$loginToContinue').length
export const asksForLogin = () => loginRequests() > 0

/** What the page under test has asked the service: verb and path, and the fields of the body. */
export const requests = () =>
  testShell()
    .calls('http')
    .map(({ args }) => {
      const { method = 'get', url, data = {} } = args[0] as HttpOptions
      const path = new URL(url).pathname.replace('/api/common/v1/', '')
      return [`${method} ${path}`, 'values' in data ? data.values : 'body' in data ? data.body : undefined]
    })

/** What the page under test has told its user, from the first toast to the last. */
export const toasts = () =>
  testShell()
    .calls('toast')
    .map(({ args }) => (args[0] as { msg: string }).msg)

/** Answers the page under test as the page would that it opened last by this path. */
export async function answerOpened(path: string, answer: unknown): Promise<void> {
  const params = await vi.waitUntil(() => routes().findLast(([each]) => each === path)?.[1])
  const { callback } = params.callback as CallbackHandle
  ;(Reflect.get(globalThis, callback) as (value: unknown) => void)(answer)
}
