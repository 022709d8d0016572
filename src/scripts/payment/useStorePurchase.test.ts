/*
 * Plays a whole purchase in Apple's store against the real page logic, and reads the result from
 * toasts, routes and calls. The store is a spy for purchases plus the listener that the code
 * registers, through which a test sends events; the service is one `http` answer that `accepts`
 * switches. Each test opens the page first, then taps, sends events and moves the fake clock on.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { logIn } from '#tests/support/log_in'
import { carrying } from '#tests/support/native'
import { asksForLogin, routes, toasts } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { ActionHandleStatus } from '@/globalData/ActionHandleStatus'
import { IapBuyers } from '@/globalData/iapBuyers'
import { UserToken } from '@/globalData/UserToken'
import type { NativeModules, Shell, StoreEvent } from '@/packages/shell'
import { useStorePurchase } from './useStorePurchase'

const purchase = vi.fn()
/**
 * Does nothing until the code registers its listener; `beforeEach` leaves it as it is.
 */
let tellPage: (event: StoreEvent) => void = () => {}
let accepts = true

// The system has to be iOS, or the hook would not listen to the store at all. The user is logged
// in before any page opens.
beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart({ fresh: true })
  logIn()
  purchase.mockReset()
  accepts = true
  const iap: NativeModules['iap'] = {
    setTransactionListener: (_params, listener) => void (tellPage = listener!),
    purchase,
    finishTransaction: () => undefined,
  }
  testShell().use({
    device: { ...testShell().device, systemType: 'ios' },
    nativeModule: carrying({ iap }),
    // `accepts` is read at each request, so a test can change the service's mind half-way.
    http: (_options, callback) =>
      callback({ statusCode: 200, body: { code: 200, data: { status: accepts ? 1 : 0 } } }),
  })
  vi.useFakeTimers()
})
afterEach(async () => {
  // All tests share one queue of receipts, which must not stop half-way.
  await vi.advanceTimersByTimeAsync(15_000)
  // Comes last, because the advance above needs the fake clock.
  vi.useRealTimers()
})

/**
 * The two texts show whether the hook counted a receipt as bought now or as restored.
 */
const open = () => useStorePurchase('vip', (hasBought) => (hasBought ? '购买成功' : '订单恢复成功'))
/**
 * The id serves as the receipt too. Nothing in the event says what kind of thing was sold.
 */
const sell = (transactionId: string) => tellPage({ state: 1, transactionId, receipt: transactionId })
/**
 * Counts how often an overlay was opened, not how many are still there.
 */
const overlays = () => routes().filter(([path]) => path === '/model_loading').length
/**
 * If either value is undefined, `Number` gives NaN and the comparison is false: not covered.
 */
const isCovered = () =>
  Number(ActionHandleStatus.val('openLoadingPop')) > Number(ActionHandleStatus.val('closeLoadingPop'))

test('two taps buy once, under one overlay, and success is told once, when the service has the receipt', async () => {
  const { buy } = open()
  accepts = false
  buy('vip.month')
  buy('vip.month')
  tellPage({ state: 0 })
  sell('1')
  await vi.advanceTimersByTimeAsync(5000)
  expect([purchase.mock.calls.length, overlays(), isCovered(), toasts()]).toEqual([1, 1, true, []])
  accepts = true
  await vi.advanceTimersByTimeAsync(5000)
  expect([isCovered(), toasts()]).toEqual([false, ['购买成功']])
  // More than the second that `end` rests has passed, so the page is no longer busy and this tap
  // reaches the store.
  buy('vip.month')
  expect(purchase).toHaveBeenCalledTimes(2)
})

// The last two columns are the button chosen in the dialog, where 0 means that no dialog may
// appear, and the purchases begun in all. Button 1 is the yes: it leads to a second purchase,
// while 2 leaves it at one.
test.each([
  ['fails', () => tellPage({ state: 2 }), '支付失败，请重试', 0, 2],
  ['waits for a confirmation', () => tellPage({ state: 4 }), '订单确认中，请稍后查看', 1, 2],
  ['waits for a confirmation', () => tellPage({ state: 4 }), '订单确认中，请稍后查看', 2, 1],
  ['the service has not accepted', () => sell('4'), '订单确认中，请稍后查看', 1, 2],
  ['the service has not accepted', () => sell('4'), '订单确认中，请稍后查看', 2, 1],
])(
  'after a purchase that %s, the next one needs no more than a yes',
  async (_case, happen, text, says, purchases) => {
    const confirm = vi.fn<Shell['confirm']>((_options, done) => done?.({ buttonIndex: says }))
    testShell().use({ confirm })
    accepts = false
    const { buy } = open()
    buy('vip.month')
    await vi.advanceTimersByTimeAsync(1000)
    happen()
    // Long enough for the page to give up waiting and be free again; a busy page would drop the
    // next tap.
    await vi.advanceTimersByTimeAsync(15_000)
    await buy('vip.month')
    expect([toasts(), purchase.mock.calls.length]).toEqual([[text], purchases])
    expect(confirm).toHaveBeenCalledTimes(says ? 1 : 0)
  },
)

test.each([
  {
    case: 'the service takes it',
    wait: () => sell('5'),
    end: () => (accepts = true),
    texts: ['购买成功', '上一笔订单已支付成功'],
    purchases: 1,
  },
  {
    case: 'Apple refuses it',
    wait: () => tellPage({ state: 4 }),
    end: () => tellPage({ state: 2 }),
    texts: ['支付失败，请重试'],
    purchases: 2,
  },
])(
  'of a purchase that is open, its buyer is asked: if $case meanwhile, a yes makes it $purchases',
  async ({ wait, end, texts, purchases }) => {
    // The answer takes a second, so that `end` changes the fate of the first purchase while the
    // question is still open.
    const confirm: Shell['confirm'] = (_options, done) => setTimeout(() => done?.({ buttonIndex: 1 }), 1000)
    testShell().use({ confirm })
    accepts = false
    const { buy } = open()
    void buy('vip.month')
    wait()
    await vi.advanceTimersByTimeAsync(15_000)
    void buy('vip.month')
    end()
    await vi.advanceTimersByTimeAsync(2000)
    // The first toast, left out here, is the one that told the user to wait.
    expect([toasts().slice(1), purchase.mock.calls.length]).toEqual([texts, purchases])
  },
)

test('a membership counts as bought once Apple has nothing left that may be it, and never after a refusal', async () => {
  const beans = { userId: UserToken.val('userId'), kind: 'balance', time: Date.now(), state: 'late' } as const
  // An open sale of beans by the same user. The first receipt may belong to either sale, so it is
  // told as restored; only the second leaves no membership open and counts as bought.
  IapBuyers.val('open', [beans])
  const { buy } = open()
  buy('vip.month')
  tellPage({ state: 4 })
  for (const transactionId of ['beans', 'membership']) {
    await vi.advanceTimersByTimeAsync(3000)
    sell(transactionId)
  }
  await vi.advanceTimersByTimeAsync(3000)
  expect(toasts().slice(1)).toEqual(['订单恢复成功', '购买成功'])
  buy('vip.month')
  // The refusal takes back `hasBought`, so the receipt after it can only be a restored one.
  tellPage({ state: 2 })
  sell('more beans')
  await vi.advanceTimersByTimeAsync(3000)
  expect(toasts().slice(3)).toEqual(['支付失败，请重试', '订单恢复成功'])
})

test('a purchase that the store refuses to begin leaves no overlay', async () => {
  const { buy } = open()
  purchase.mockImplementation((_params, answer) => answer(undefined, { code: 1 }))
  buy('gone')
  // Passes both the 300 before an overlay would open and the 1000 before it is closed.
  await vi.advanceTimersByTimeAsync(3000)
  expect([isCovered(), toasts()]).toEqual([false, ['支付失败，请重试']])
})

test('a membership that comes to the wallet late, or renews without a tap, is not called beans', async () => {
  useStorePurchase('balance', () => '充值成功')
  // The page's own text is the same whether or not something was bought, so only the kind can lead
  // to the other one: 6 is noted as a membership, 7 as beans, and the renewal not at all.
  IapBuyers.val('kinds', { 6: 'vip', 7: 'balance' })
  for (const name of ['6', '7', 'renewal']) {
    sell(name)
    await vi.advanceTimersByTimeAsync(3000)
  }
  expect(toasts()).toEqual(['订单恢复成功', '充值成功', '订单恢复成功'])
})

// `hasBought` stays true after a success. That flag alone would call the renewal bought too, so
// the kind told with the receipt has to part them.
test('a membership that renews after one was bought is not bought', async () => {
  const { buy } = open()
  buy('vip.month')
  for (const name of ['bought', 'renewed']) {
    sell(name)
    await vi.advanceTimersByTimeAsync(3000)
  }
  expect(toasts()).toEqual(['购买成功', '订单恢复成功'])
})

test('a purchase of an earlier visit is restored without a tap', async () => {
  open()
  sell('2')
  await vi.advanceTimersByTimeAsync(3000)
  expect(toasts()).toEqual(['订单恢复成功'])
})

test('what was paid for but not accepted leads to the login, in case that has ended', async () => {
  const { buy } = open()
  accepts = false
  buy('vip.month')
  sell('3')
  // The login opens only because the page is still busy with its own purchase when the waiting
  // ends.
  await vi.advanceTimersByTimeAsync(15_000)
  expect([toasts(), asksForLogin()]).toEqual([['订单确认中，请稍后查看'], true])
})
