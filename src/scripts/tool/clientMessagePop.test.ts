import { beforeEach, expect, test, vi } from 'vitest'
import { testShell } from '#tests/support/test_shell'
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

test.each([403, '403'])('a %j logs the user out a moment later, without a word', (statusCode) => {
  vi.useFakeTimers()
  clientMessagePop.errMessagePop({ resp: { statusCode } })
  vi.advanceTimersByTime(99)
  expect(logouts()).toHaveLength(0)
  vi.advanceTimersByTime(1)
  expect(logouts()).toHaveLength(1)
  expect(toasts()).toEqual([])
  vi.useRealTimers()
})

test('the log names the address and the reason, and keeps what may be secret out', () => {
  const body = { message: '验证码错误', data: { token: 'secret' } }
  const resp = { statusCode: 422, headers: { 'Set-Cookie': 'secret' }, body }
  const error = { code: 0, msg: JSON.stringify(body), resp }
  clientMessagePop.errMessagePop(error, '/api/auth/user?verify_code=secret')
  const written = log.mock.calls.flat().join('\n')
  expect(written).toContain('/api/auth/user\n')
  expect(written).toContain('验证码错误')
  expect(written).not.toContain('secret')
})
