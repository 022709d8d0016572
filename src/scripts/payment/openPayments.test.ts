/*
 * Checks when a purchase goes ahead although an earlier payment for the same thing is on record.
 * Each test notes payments, sets in `answers` what the service says about them, and taps through
 * `sellOnce`; the `sell` and `ask` mocks then count purchases and questions. The setup before each
 * test resets all of this, with "no" as the user's answer until a test changes it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { logIn } from '#tests/support/log_in'
import { asksForLogin, requests, toasts } from '#tests/support/outcome'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { PaidOrder } from '@/globalData/PaidOrder'
import { UserToken } from '@/globalData/UserToken'
import { endPayment, notePayment, sellOnce } from './openPayments'

const sell = vi.fn()
const ask = vi.fn()
let answers: ReturnType<typeof obey>

/** From now on, the user answers each question so. */
const say = (answer: 'yes' | 'no') =>
  testShell().use({
    confirm: (options, done) => {
      ask(options)
      done?.({ buttonIndex: answer === 'yes' ? 1 : 2 })
    },
  })

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart({ fresh: true })
  logIn()
  sell.mockReset()
  ask.mockReset()
  answers = obey()
  say('no')
})

const init = { data: { status: 'init' } }

// `sells` holds the running total after each tap. A confirmed payment stops the first tap and is
// then forgotten, so the second sells: 0, 1. An open one stays on record even after a "yes", so
// both taps ask. The 502 counts as undetermined, like "init".
test.each([
  { ending: 'confirmed', answer: { data: { status: 'success' } }, says: 'yes', asks: 0, sells: [0, 1] },
  { ending: 'refused', answer: { data: { status: 'fail' } }, says: 'no', asks: 0, sells: [1, 2] },
  { ending: 'open', answer: init, says: 'no', asks: 2, sells: [0, 0] },
  { ending: 'open', answer: init, says: 'yes', asks: 2, sells: [1, 2] },
  { ending: 'unknown', answer: { status: 502 }, says: 'yes', asks: 2, sells: [1, 2] },
] as const)(
  'of an earlier payment that is $ending, two taps sell $sells to who says $says',
  async ({ answer, says, asks, sells }) => {
    notePayment('goldenBean', 2, 'a')
    answers['pay/result'] = answer
    say(says)
    for (const sold of sells) {
      await sellOnce('goldenBean', 2, sell)
      expect(sell).toHaveBeenCalledTimes(sold)
    }
    expect(ask).toHaveBeenCalledTimes(asks)
    // Only the confirmed row has no sale at the first tap and no question either.
    const isPaid = sells[0] === 0 && asks === 0
    expect([toasts(), Boolean(PaidOrder.val('timestamp'))]).toEqual([
      isPaid ? ['上一笔订单已支付成功'] : [],
      isPaid,
    ])
  },
)

// A sale is compared as one whole text of user, type and id, so '3025' matches 3025 but 302 does
// not. For "vip" the id is left blank, hence 1 and 2 are the same.
test('only a payment of the same user for the same thing counts, and all memberships are the same', async () => {
  answers['pay/result'] = init
  UserToken.val('userId', '1')
  notePayment('videoCourse', '3025', 'a')
  notePayment('vip', 1, 'b')
  const isAsked = async (...[type, id]: Parameters<typeof notePayment>) => {
    ask.mockReset()
    await sellOnce(type, id, sell)
    return ask.mock.calls.length === 1
  }
  expect(await isAsked('videoCourse', 3025, '')).toBe(true)
  expect(await isAsked('vip', 2, '')).toBe(true)
  expect(await isAsked('videoCourse', 302, '')).toBe(false)
  expect(await isAsked('videoCourseGift', 3025, '')).toBe(false)
  UserToken.val('userId', '2')
  expect(await isAsked('vip', 1, '')).toBe(false)
})

test('who gives up a second payment is still asked about the first, until one is paid', async () => {
  answers['pay/result'] = init
  const codes = () => requests().filter(([call]) => call === 'get pay/result').length
  notePayment('goldenBean', 2, 'a')
  notePayment('goldenBean', 2, 'b')
  // Giving up 'b' forgets 'b' alone, so the next tap reads and asks about 'a'.
  endPayment('b', false)
  await sellOnce('goldenBean', 2, sell)
  expect([ask.mock.calls.length, codes()]).toEqual([1, 1])
  notePayment('goldenBean', 2, 'c')
  // A paid 'c' also clears 'a', so the last tap sells without another request and the count of
  // reads stays at 1.
  endPayment('c', true)
  await sellOnce('goldenBean', 2, sell)
  expect([sell.mock.calls.length, codes()]).toEqual([1, 1])
})

test('hurried taps open one question, and what is confirmed before its answer is not sold again', async () => {
  notePayment('goldenBean', 2, 'a')
  answers['pay/result'] = init
  let answer: (given: { buttonIndex: number }) => void = () => undefined
  // The question stays open until the test calls `answer`, which leaves time for a further tap or
  // a changed status.
  testShell().use({ confirm: (_options, done) => void (ask(), (answer = done!)) })
  const taps = [1, 2].map(() => sellOnce('goldenBean', 2, sell))
  await vi.waitFor(() => expect(ask).toHaveBeenCalled())
  taps.push(sellOnce('goldenBean', 2, sell))
  answer({ buttonIndex: 1 })
  await Promise.all(taps)
  expect([ask.mock.calls.length, sell.mock.calls.length]).toEqual([1, 1])

  const tap = sellOnce('goldenBean', 2, sell)
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(2))
  // After a "yes" the status is read once more. It is a success by now, so the user gets the toast
  // and the sales stay at 1.
  answers['pay/result'] = { data: { status: 'success' } }
  answer({ buttonIndex: 1 })
  await tap
  expect([sell.mock.calls.length, toasts()]).toEqual([1, ['上一笔订单已支付成功']])
})

test('where the login has ended, a new one opens, and no question', async () => {
  notePayment('goldenBean', 2, 'a')
  answers['pay/result'] = { status: 403 }
  await sellOnce('goldenBean', 2, sell)
  // The purchase may settle before the login shows, so this waits for it.
  await vi.waitFor(() => expect(asksForLogin()).toBe(true))
  expect([ask, sell].map(({ mock }) => mock.calls.length)).toEqual([0, 0])
})
