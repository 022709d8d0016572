/*
 * Checks that `changeUser` has the user's record loaded anew exactly once, whether the request
 * succeeds or fails.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { testShell } from '#tests/support/test_shell'
import { DefineRemoteFunction } from '@/packages/remote-func'
import { changeUser } from './changeUser'

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart({ fresh: true })
})

test.each([
  ['has come', async () => ({ code: 200 }), true],
  ['got lost', () => Promise.reject({ code: 0 }), false],
])('a change shows wherever its user is shown, also where its answer %s', async (_case, send, isDone) => {
  testShell().use({ windowName: 'root', frameName: '' })
  const reload = vi.fn()
  DefineRemoteFunction('updateUserStatus', reload)
  expect(Boolean(await changeUser(send()))).toBe(isDone)
  // `changeUser` doesn't wait for the reload it starts, so the test has to poll for it.
  await vi.waitFor(() => expect(reload).toHaveBeenCalledTimes(1))
})
