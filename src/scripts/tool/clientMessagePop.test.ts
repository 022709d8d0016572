/*
 * Feeds failures to the error handler and reads back what comes of them: toasts, logout events and
 * the console line. The test shell records the calls, and two helpers filter that record. The
 * shell is restarted and the log mock cleared before each test, so counts start at zero.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { testShell } from '#tests/support/test_shell'
import { UserToken } from '@/globalData/UserToken'
import { clientMessagePop } from './clientMessagePop'

const log = vi.spyOn(console, 'warn').mockImplementation(() => undefined)
const toasts = () =>
  testShell()
    .calls('toast')
    .map(({ args }) => args[0])
const logouts = () =>
  testShell()
    .calls('sendEvent')
    .filter(({ args }) => args[0] === 'root__func$userLogout')

beforeEach(() => {
  log.mockClear()
  testShell().restart()
  testShell().use({ toast: () => undefined })
})

// A body that is a plain string, an empty response, a thrown error and undefined all lack a
// service message, so each ends in the general text.
test.each([
  [{ code: 0, msg: '{}', resp: { statusCode: 500, body: { message: '服务繁忙' } } }, '服务繁忙'],
  [{ code: 0, msg: '', resp: { statusCode: 502, body: '<html>' } }, '连接错误'],
  [{ code: 1, msg: 'timeout', resp: {} }, '连接错误'],
  [new TypeError('x is undefined'), '连接错误'],
  [undefined, '连接错误'],
])('a failure is told in the words of the service, if it sent any (%#)', (error, msg) => {
  clientMessagePop.errMessagePop(error)
  expect(toasts()).toEqual([{ msg, duration: 2000, location: 'middle', global: true }])
})

// The status may come as text, which the handler converts to a number before comparing.
test.each([403, '403'])(
  'a %j ends the login that it meets, a moment later and without a word',
  (statusCode) => {
    vi.useFakeTimers()
    const refuse = () => clientMessagePop.errMessagePop({ resp: { statusCode } })
    UserToken.val('token', 'Bearer a')
    refuse()
    vi.advanceTimersByTime(99)
    expect(logouts()).toHaveLength(0)
    vi.advanceTimersByTime(1)
    expect(logouts()).toHaveLength(1)

    // Whoever logs in meanwhile stays logged in.
    refuse()
    UserToken.val('token', 'Bearer b')
    vi.advanceTimersByTime(100)
    // The count stays at 1 because the token changed within the 100 ms. No toast means that a
    // token was still set at the second 403, as one without a login is told.
    expect([logouts().length, toasts()]).toEqual([1, []])
    vi.useRealTimers()
  },
)

test('the log names the address and the status, and keeps what may be secret out', () => {
  const body = { message: 'secret', data: { token: 'secret' } }
  const resp = { statusCode: 422, headers: { 'Set-Cookie': 'secret' }, body }
  clientMessagePop.errMessagePop({ code: 0, msg: 'secret', resp }, '/api/auth/user?verify_code=secret')
  const written = log.mock.calls.flat().join(' ')
  expect(written).toMatch(/\/api\/auth\/user 422/)
  expect(written).not.toContain('secret')
})
