/*
 * Checks how the end of a payment is judged: by polling an order's status, by Alipay's codes, by
 * the wallet's answers, and where the login has ended. Each test first gives the test shell an
 * `http` or native module that plays the other side, then compares what the code resolves or
 * rejects with. Timers are fake unless a test switches back, because polling rests between two
 * questions.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { answering, carrying } from '#tests/support/native'
import { asksForLogin, requests, toasts } from '#tests/support/outcome'
import { logIn } from '#tests/support/log_in'
import { testShell } from '#tests/support/test_shell'
import { payBy, PayOf, type PayOutcome } from './payFunc'

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart()
  vi.useFakeTimers()
})
afterEach(() => vi.useRealTimers())

/** Answers polls with these states in turn; without one, the answer is lost. */
function report(...states: (string | undefined)[]) {
  testShell().use({
    http: (_options, callback) => {
      // Each request takes the next state off the list, so a poll beyond its end gets the 502 too.
      const status = states.shift()
      if (status === undefined) callback({ statusCode: 502, body: {} })
      else callback({ statusCode: 200, body: { code: 200, data: { status } } })
    },
  })
}

// Columns: outcome, states, number of polls, milliseconds until it is told. Polls go out at 0,
// 2000 and 4000, so a success in third place is told at 4000. Six times "init" uses up the default
// count, and the rest after the last poll makes it 12,000. An empty status ends the polling at
// once, but proves no failure.
test.each([
  ['success', ['init', 'init', 'success'], 3, 4000],
  ['undetermined', Array<string>(6).fill('init'), 6, 12_000],
  ['undetermined', [undefined], 1, 0],
  ['undetermined', ['init', undefined], 2, 2000],
  ['undetermined', [''], 1, 0],
  ['fail', ['closed'], 1, 0],
])('tells "%s" when the service says %j', async (type, states, polls, time) => {
  report(...states)
  const told = vi.fn()
  // Only success resolves; one spy for both ways catches the rejected outcomes as well.
  PayOf.checkPaySuccess('code').then(told, told)
  // Requests take a moment of their own.
  const moment = 100
  // Stops 100 short of the expected time, then goes 100 beyond: for 4000, nothing may be told at
  // 3900, and all must be by 4100.
  await vi.advanceTimersByTimeAsync(Math.max(time - moment, 0))
  if (time) expect(told).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(2 * moment)
  expect(told).toHaveBeenCalledWith(expect.objectContaining({ type, status: type === 'success' }))
  expect([requests().length, toasts()]).toEqual([polls, []])
})

test.each([
  [9000, 'paid'],
  ['9000', 'paid'],
  [8000, 'unknown'],
  [6004, 'unknown'],
  [6002, 'unknown'],
  [4000, 'unpaid'],
  [6001, 'unpaid'],
  [undefined, 'unpaid'],
])("Alipay's %s means %s", async (code, ending) => {
  const payOrder = vi.fn(answering({ code }))
  testShell().use({ nativeModule: carrying({ aliPayPlus: { payOrder } }) })
  expect(await payBy('alipay', { amount: 1 })).toBe(ending)
  expect(payOrder.mock.calls[0]?.[0]).toEqual({ orderInfo: { amount: 1 } })
})

test.each([
  [{ code: 200 }, 200, 'paid'],
  [{ code: 400, message: '余额不足' }, 200, 'unpaid'],
  [{}, 502, 'unknown'],
])('the wallet answers %j with status %i: %s', async (body, statusCode, ending) => {
  vi.useRealTimers()
  testShell().use({ http: (_options, callback) => callback({ statusCode, body }) })
  expect(await payBy('wallet', { pay_code: 'word' })).toBe(ending)
  expect(requests()).toEqual([['post wallet/pay', { pay_code: 'word' }]])
})

test.each([
  ['a payment by wallet', 'unpaid', () => payBy('wallet', { pay_code: 'word' })],
  // It may well be paid: whoever buys again after the login sees that.
  [
    'the question how one has ended',
    'undetermined',
    () => PayOf.checkPaySuccess('code').catch(({ type }: PayOutcome) => type),
  ],
])('where %s finds the login ended, a new one opens, and it counts as %s', async (_case, ending, ask) => {
  vi.useRealTimers()
  logIn()
  testShell().use({ http: (_options, callback) => callback({ statusCode: 403, body: {} }) })
  expect(await ask()).toBe(ending)
  // The login may open after the outcome is told, hence the wait.
  await vi.waitFor(() => expect(asksForLogin()).toBe(true))
})
