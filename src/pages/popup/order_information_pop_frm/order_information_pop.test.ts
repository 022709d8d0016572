/*
 * Drives the order sheet in a browser against a service whose answers the test chooses, and checks
 * which requests are sent, what the user is told, what the opener hears and when the frame closes.
 * The answers are kept by path, so replacing an entry between two steps changes what the next
 * request to that path gets. An entry made with later() holds a request open, which lets a test
 * act while the sheet is waiting. Opening the sheet already asks for one price, so the lists of
 * requests start with that one.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answering, carrying, type Modules } from '#tests/support/native'
import { answerOpened, asksForLogin, loginRequests, routes, toasts } from '#tests/support/outcome'
import { obey, sent, type GivenAnswer } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import { OpenPayments } from '@/globalData/OpenPayments'
import { UserStatus } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import { applyCallback, defineCallback } from '@/packages/remote-callback'
import { pause } from '@/packages/utils'
import OrderInformation from './index.vue'

/**
 * Stands for the opener's callback; its calls show how often and with what outcome the opener was
 * answered.
 */
const told = vi.fn()
let answers: ReturnType<typeof obey>

const priced = (price: number, coupons: object[] = []): GivenAnswer => ({
  data: { order: { id: 7, code: 'code', total_price: price, price }, can_use_coupons: coupons },
})
/** An answer that comes when the test says so. */
function later() {
  let answer: (given: GivenAnswer) => void = () => {}
  return {
    promise: new Promise<GivenAnswer>((done) => (answer = done)),
    // Looks the variable up when it is called: by then the promise has put its own resolver there,
    // so the function can be handed out before.
    answer: (given: GivenAnswer) => answer(given),
  }
}

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart({ fresh: true })
  told.mockClear()
  answers = obey()
  // The defaults let a wallet payment succeed: a price of 30 against a balance of 100. A test
  // overrides just the answer it is about.
  answers['course/order'] = priced(30)
  answers.pay = { data: { pay_code: 'word' } }
  answers['pay/result'] = { data: { status: 'success' } }
  UserStatus.val('info', { id: 1, wallet_balance: 100 })
})

async function open(type = 'videoCourse') {
  const pageParam = { type, configId: 3, callback: defineCallback(told) }
  testShell().use({ pageParam: () => pageParam })
  const place = mount(OrderInformation)
  // The button shows that the first price has arrived. Answers that a test replaces after this no
  // longer affect the opening.
  await expect.element(button('确认支付')).toBeVisible()
  return place
}
const button = (name: string) => page.getByRole('button', { name, exact: true })
/**
 * Clicks the element directly, without waiting until it can be reached, so a test can tap twice in
 * a row or while the sheet is busy.
 */
const tap = (name: string) => (button(name).element() as HTMLElement).click()
const payByWallet = async () => {
  await page.getByText('余额支付').click()
  tap('确认支付')
}
const paths = () => sent().map(({ path }) => path)
/**
 * In the fields, confirm 1 asks for a price and confirm 0 places the order.
 */
const orders = () =>
  sent()
    .filter(({ path }) => path === 'course/order')
    .map(({ fields }) => fields as Record<string, unknown>)
const openPayments = () => Object.keys(OpenPayments.val('orders'))
const closings = () => testShell().calls('closeFrame').length
/** The page with the result has come, and the sheet goes. */
async function seeResult() {
  // Closing the result page this way resolves showResult with true; the sheet then waits another
  // 800 ms before it goes. Without the callback it would take the page for missed after 3000 ms.
  applyCallback(routes().at(-1)?.[1]?.resultCallback, false, { type: 'closePop' })
  await vi.waitFor(() => expect(closings()).toBe(1))
}

test('two taps place one order and pay it once; the opener hears it before the result page opens', async () => {
  await open()
  await payByWallet()
  // The first tap has set the stage to 'paying', so this one is dropped before it can place a
  // second order.
  tap('确认支付')
  await vi.waitFor(() => expect(told).toHaveBeenCalled())
  expect(paths()).toEqual(['course/order', 'course/order', 'pay', 'wallet/pay', 'pay/result'])
  expect(orders().map(({ confirm, present, num }) => [confirm, present, num].map(Number))).toEqual([
    [1, 0, 1],
    [0, 0, 1],
  ])
  // Comparing the whole list of calls also proves that the opener was answered just once.
  expect(told.mock.calls).toEqual([[{ orderCode: 'code', payResultStatusType: 'success' }]])
  expect(routes().at(-1)).toMatchObject([
    '/payment_result',
    { payStatusType: 'success', payType: 'wallet', payContentType: 'videoCourse' },
  ])
  await seeResult()
})

test('an order that costs more than was shown is paid only once its buyer has seen that', async () => {
  const place = await open()
  // The sheet still shows 30, so the order comes back at 39 as not "as shown", and run stops
  // before it asks for payment parameters.
  answers['course/order'] = priced(39)
  await payByWallet()
  await vi.waitFor(() => expect(place.textContent).toContain('39'))
  expect(toasts()).toEqual(['价格有变化，请确认后再支付'])
  // The tap after 700 ms falls into the time in which the stage is still 'paying' while the new
  // price is being told, and must order nothing. After 400 ms more the sheet takes taps again, and
  // the next one orders at the 39 that is now shown.
  await pause(700)
  tap('确认支付')
  await pause(400)
  expect(paths()).toEqual(['course/order', 'course/order'])
  tap('确认支付')
  await vi.waitFor(() => expect(told).toHaveBeenCalled())
  expect(routes().at(-1)?.[1]?.orderInfo).toMatchObject({ price: 39 })
  await seeResult()
})

test('an order that costs nothing by now is complete, and not paid', async () => {
  await open()
  answers['course/order'] = priced(0)
  await payByWallet()
  await vi.waitFor(() => expect(told).toHaveBeenCalled())
  // A price of 0 goes straight to finish, so neither 'pay' nor 'wallet/pay' is asked, but the
  // outcome is still checked with the service.
  expect(paths()).toEqual(['course/order', 'course/order', 'pay/result'])
  expect(toasts()).toEqual([])
  await seeResult()
})

test.each([
  ['has run out is given up when its order is refused', '确认支付', []],
  ['has run out is given up when another count is refused', '增加', []],
  ['is still good stays when its order is refused', '确认支付', [{ id: 5 }]],
])('a coupon that %s', async (_case, tapped, offered) => {
  answers['course/order'] = priced(30, [{ id: 5 }])
  const place = await open('videoCourseGift')
  await page.getByText('余额支付').click()
  await page.getByText('优惠券：').click()
  // Choosing the coupon asks for a price again, so this is the second order request; the tapped
  // one below is the third.
  answers['course/order'] = priced(20)
  await answerOpened('/order_coupons', { id: 5 })
  await vi.waitFor(() => expect(place.textContent).toContain('20'))

  // The refusal is held back so that the answer to the request after it can be put in place first.
  // That fourth request shows whether coupon 5 is still offered.
  const refusal = later()
  answers['course/order'] = refusal.promise
  tap(tapped)
  await vi.waitFor(() => expect(orders()).toHaveLength(3))
  answers['course/order'] = priced(30, offered)
  refusal.answer({ code: 400, message: '请重新选择' })
  const isGone = !offered.length
  const told = isGone ? ['请重新选择', '优惠券已失效，请确认后再支付'] : ['请重新选择']
  await vi.waitFor(() => expect([orders().length, toasts()]).toEqual([4, told]))
  // A lost coupon brings the price back from 20 to 30. One that is still offered keeps 20,
  // although the fourth answer says 30.
  expect(place.textContent).toContain(isGone ? '30' : '20')
  if (isGone) {
    // This tap may still be meant for the price before.
    tap('确认支付')
    await pause(300)
    expect(orders()).toHaveLength(4)
  }
  answers['course/order'] = { code: 400 }
  await vi.waitFor(() => {
    // Taps again until the sheet accepts one. The check for four requests stops the tapping once
    // the fifth is sent, so a single order goes out.
    if (orders().length === 4) tap('确认支付')
    expect(orders()[4]).toMatchObject({ confirm: 0, num: 1 })
  })
  expect(orders()[4]?.coupon_id).toBe(isGone ? undefined : 5)
})

test('an order that has outgrown the wallet is not placed', async () => {
  const place = await open('videoCourseGift')
  await page.getByText('余额支付').click()
  answers['course/order'] = priced(120)
  // The service confirms the same balance of 100, so asking it again can't make 120 affordable.
  answers['auth/user'] = { data: { id: 1, wallet_balance: 100 } }
  tap('增加')
  await vi.waitFor(() => expect(place.textContent).toContain('120'))
  tap('确认支付')
  await vi.waitFor(() => expect(toasts()).toEqual(['余额不足']))
  // Both requests are price queries with confirm 1; an order would have shown up as a 0.
  expect(orders().map(({ confirm }) => Number(confirm))).toEqual([1, 1])
})

test('nothing is ordered while its new price is on the way', async () => {
  const place = await open('videoCourseGift')
  await page.getByText('余额支付').click()
  const { promise, answer } = later()
  answers['course/order'] = promise
  tap('增加')
  // Tapped while the price for two is still held back. The tap is dropped, not kept for later:
  // after the answer there are still two queries with confirm 1 and no order.
  tap('确认支付')
  await vi.waitFor(() => expect(orders()).toHaveLength(2))
  answer(priced(60))
  await vi.waitFor(() => expect(place.textContent).toContain('60'))
  expect(orders().map(({ confirm }) => Number(confirm))).toEqual([1, 1])
})

// The same configId 3 goes out under a different field name depending on the type, and a gift
// differs from its plain type by present 1. A package shares path and fields with the single item.
test.each([
  ['videoCourse', 'course/order', { course_id: 3, present: 0 }],
  ['videoCourseGift', 'course/order', { course_id: 3, present: 1 }],
  ['videoCoursePackage', 'course/order', { course_id: 3, present: 0 }],
  ['videoCoursePackageGift', 'course/order', { course_id: 3, present: 1 }],
  ['liveCourse', 'live/order', { live_id: 3, present: 0 }],
  ['liveCourseGift', 'live/order', { live_id: 3, present: 1 }],
  ['liveCoursePackage', 'live/order', { live_id: 3, present: 0 }],
  ['liveCoursePackageGift', 'live/order', { live_id: 3, present: 1 }],
  ['vip', 'vip/order', { vip_config_id: 3 }],
  ['goldenBean', 'wallet/order', { config_id: 3 }],
])('"%s" is ordered as what it is', async (type, path, fields) => {
  answers[path] = priced(30)
  await open(type)
  // Matching against an array of one also demands that opening sends a single request.
  expect(sent()).toMatchObject([{ path, fields }])
})

test('a login that ends takes the sheet along, and one new login opens', async () => {
  logIn()
  await open()
  UserToken.reset({ token: '', userId: '' })
  await vi.waitFor(() => expect(closings()).toBe(1))
  expect(loginRequests()).toBe(1)
})

test.each(['auth/user', 'course/order', 'pay'])(
  'where %s finds the login ended, a new one opens',
  async (path) => {
    logIn()
    // A known balance of 1 is below the price of 30, which makes the sheet ask 'auth/user'; with
    // 100 it goes on without asking.
    UserStatus.val('info', { id: 1, wallet_balance: path === 'auth/user' ? 1 : 100 })
    await open()
    // Set after opening, since 'course/order' also has to answer the first price.
    answers[path] = { status: 403 }
    await payByWallet()
    await vi.waitFor(() => expect(asksForLogin()).toBe(true))
    expect(paths()).not.toContain('wallet/pay')
    expect(toasts()).not.toContain('加载失败，请稍后重试')
  },
)

test('who goes back before the result page is there is told the outcome by the sheet, which goes', async () => {
  await open()
  await payByWallet()
  await vi.waitFor(() => expect(routes().at(-1)?.[0]).toBe('/payment_result'))
  // The sheet appears again although the result page has not reported back, so missResult ends the
  // wait and the sheet shows the outcome itself.
  testShell().sendEvent('viewappear')
  await vi.waitFor(() => expect(toasts()).toEqual(['支付成功']))
  await vi.waitFor(() => expect(closings()).toBe(1))
})

/** Another window begins to pay, and may hear at once how that has ended. */
async function sellElsewhere(sale: string) {
  OpenPayments.val('orders', { ...OpenPayments.val('orders'), elsewhere: sale })
  // The record is empty again before a test goes on, so the sheet has to remember the sale it saw
  // and can't look it up later.
  await pause(50)
  OpenPayments.val('orders', {})
}

test.each([
  ['closes the sheet', 'course/order', priced(30), () => tap('关闭')],
  ['closes the sheet', 'pay', { data: { pay_code: 'word' } }, () => tap('关闭')],
  ['pays elsewhere', 'pay', { data: { pay_code: 'word' } }, () => sellElsewhere(',videoCourse,3')],
])('who %s before %s has answered pays nothing here', async (_case, path, given, leave) => {
  await open()
  const { promise, answer } = later()
  answers[path] = promise
  await payByWallet()
  // The first path is left out because the price query of the opening also went to 'course/order'.
  await vi.waitFor(() => expect(paths().slice(1)).toContain(path))
  await leave()
  answer(given)
  await vi.waitFor(() => expect(closings()).toBe(1))
  // The path that was held back is still the last one, so its late answer led to no further
  // request.
  expect(paths().at(-1)).toBe(path)
})

test.each([
  ['closes', 'the same', ',videoCourse,3', 1],
  ['stays', 'another thing', ',videoCourse,4', 0],
])('the sheet %s once its user comes back from paying for %s', async (_does, _thing, sale, closed) => {
  // Its user has agreed to pay once more.
  OpenPayments.val('orders', { before: ',videoCourse,3' })
  await open()
  await sellElsewhere(sale)
  testShell().sendEvent('viewappear')
  // One of the rows expects no closing, which can't be waited for; the pause gives a wrong closing
  // time to happen.
  await pause(700)
  expect(closings()).toBe(closed)
})

test('the sheet stays until it is known how a payment ended, also when its user leaves the app meanwhile', async () => {
  await open()
  const { promise, answer } = later()
  answers['wallet/pay'] = promise
  await payByWallet()
  await vi.waitFor(() => expect(paths()).toContain('wallet/pay'))
  testShell().sendEvent('resume')
  // Longer than the 1000 ms after which a return from another app would unlock the sheet. A wallet
  // payment sets no lookAfter, so here the return must change nothing.
  await pause(1100)
  tap('关闭')
  expect(KeyBackStatus.val('canBack')).toBe(false)
  // The wallet's answer is lost, but 'pay/result' still says success, so the opener is answered
  // and the sheet stays locked until the result page has been seen.
  answer({ status: 502 })
  await vi.waitFor(() => expect(told).toHaveBeenCalled())
  expect([closings(), KeyBackStatus.val('canBack')]).toEqual([0, false])
  applyCallback(routes().at(-1)?.[1]?.resultCallback, false, { type: 'closePop' })
  await vi.waitFor(() => expect([closings(), KeyBackStatus.val('canBack')]).toEqual([1, true]))
})

test.each([
  ['paid', {}, { data: { status: 'success' } }, []],
  ['refused', { code: 400, message: '余额不足' }, {}, []],
  ['paid, as far as anybody knows', { status: 502 }, { status: 502 }, ['code']],
])('an order is noted before it is paid, until it is known to be %s', async (_case, answer, status, left) => {
  await open()
  const { promise, answer: settle } = later()
  // Holding the payment back gives time to see that the order is noted before the wallet has
  // answered.
  answers['wallet/pay'] = promise
  answers['pay/result'] = status
  await payByWallet()
  await vi.waitFor(() => expect(paths()).toContain('wallet/pay'))
  expect(openPayments()).toEqual(['code'])
  settle(answer)
  // A refused payment closes the sheet without answering the opener, while the other two answer
  // the opener first. Either way the sum reaches 1.
  await vi.waitFor(() => expect(told.mock.calls.length + closings()).toBe(1))
  // An order whose outcome nobody could tell stays noted, which is what later warns against paying
  // for it twice.
  expect(openPayments()).toEqual(left)
  if (told.mock.calls.length) await seeResult()
})

/** Pays in another app, which answers only when the test says so. */
async function payElsewhere(isPaid = true) {
  let answerPage = () => {}
  const modules: Modules = {
    wxPlus: { isInstalled: answering({ installed: true }) },
    wxPayPlus: {
      payOrder: (_params, answer) => {
        // Keeps the app's callback instead of calling it, so the payment stays open until the test
        // answers, either with a status or with an error.
        answerPage = () => (isPaid ? answer?.({ status: true }) : answer?.(undefined, { code: -2 }))
      },
    },
  }
  testShell().use({ nativeModule: carrying(modules) })
  // The service does not know of the payment yet, so asking it can't settle the matter before the
  // test wants that.
  answers['pay/result'] = { data: { status: 'init' } }
  await open()
  testShell().sendEvent('viewappear')
  await page.getByText('微信支付').click()
  tap('确认支付')
  await vi.waitFor(() => expect(KeyBackStatus.val('canBack')).toBe(false))
  // Outlasts the 1000 ms after a return. The appearance above came before the payment, so it must
  // not unlock a sheet whose app is still paying.
  await pause(1100)
  tap('关闭')
  expect(KeyBackStatus.val('canBack')).toBe(false)
  testShell().sendEvent('resume')
  // The return starts the wait of 1000 ms, after which lookAfter releases the hold even though the
  // app has not answered.
  await vi.waitFor(() => expect(KeyBackStatus.val('canBack')).toBe(true))
  return () => answerPage()
}

test('who comes back from an app that never answers can leave the sheet, and the order stays noted', async () => {
  const cancel = await payElsewhere(false)
  await vi.waitFor(() => expect(toasts()).toEqual(['订单确认中,请稍后查看']))
  await expect.element(page.getByRole('button', { name: '确认支付' })).toHaveAttribute('aria-busy', 'false')
  tap('关闭')
  expect(openPayments()).toEqual(['code'])
  // The app's answer may come while the sheet goes.
  cancel()
  // The note is removed before run checks whether the sheet is closing, so a cancellation that
  // comes this late still counts.
  await vi.waitFor(() => expect(openPayments()).toEqual([]))
  await vi.waitFor(() => expect(closings()).toBe(1))
})

test.each([
  ['the service knows it at a later return', true],
  ['the app answers after all', false],
])('what was paid in another app is told once, when %s', async (_case, isFoundFirst) => {
  const answerPage = await payElsewhere()
  answers['pay/result'] = { data: { status: 'success' } }
  // Another return makes the sheet ask the service again, which now says success; in the other row
  // the app's own answer wins the race.
  if (isFoundFirst) testShell().sendEvent('viewappear')
  else answerPage()
  await vi.waitFor(() => expect(told).toHaveBeenCalled())
  expect(KeyBackStatus.val('canBack')).toBe(false)
  // The race is settled and lookAfter is cleared, so neither this answer nor the return after it
  // may open a second result page.
  answerPage()
  testShell().sendEvent('resume')
  await seeResult()
  expect(routes().filter(([path]) => path === '/payment_result')).toHaveLength(1)
  expect(KeyBackStatus.val('canBack')).toBe(true)
})

test.each([
  ['what the wallet refuses closes the sheet', 'wallet/pay', 1],
  ['after a refused payment only closing is left', 'pay', 0],
])('%s, and the user hears why', async (_case, path, closed) => {
  await open()
  answers[path] = { code: 400, message: '余额不足' }
  await payByWallet()
  await vi.waitFor(() => expect(paths()).toContain(path))
  // Gives the sheet time to close, or to show that it stays, before the pay button is tapped once
  // more.
  await new Promise((done) => setTimeout(done, 700))
  tap('确认支付')
  // Two order requests, the price and the order, mean that the last tap placed nothing. The opener
  // is not answered in either row.
  expect([closings(), told.mock.calls.length, orders().length]).toEqual([closed, 0, 2])
  expect(toasts()).toEqual(['余额不足'])
})

test.each([
  ['refused', { code: 400, message: '订单有误' }],
  ['lost', { status: 502 }],
])('a first price that is %s closes the sheet, which nobody can see', async (_case, answer) => {
  answers['course/order'] = answer
  // Mounted without open(), which would wait for a pay button that does not come when the first
  // price fails.
  testShell().use({ pageParam: () => ({ type: 'videoCourse', configId: 3 }) })
  mount(OrderInformation)
  await vi.waitFor(() => expect(closings()).toBe(1))
  expect(toasts()).toHaveLength(1)
})

test('of two counts, the later one has the price shown, whichever is answered first', async () => {
  const place = await open('videoCourseGift')
  const [two, three] = [later(), later()]
  answers['course/order'] = two.promise
  tap('增加')
  await vi.waitFor(() => expect(orders()).toHaveLength(2))
  // The request for two already holds its own promise, so replacing the entry affects just the
  // request for three.
  answers['course/order'] = three.promise
  tap('增加')
  await vi.waitFor(() => expect(orders()).toHaveLength(3))
  three.answer(priced(90))
  await vi.waitFor(() => expect(place.textContent).toContain('90'))
  two.answer(priced(60))
  // Leaves the outdated answer of 60 time to overwrite the 90, if it were going to.
  await new Promise((done) => setTimeout(done, 50))
  expect(place.textContent).toContain('90')
  expect(place.querySelector('output')?.textContent).toBe('3')
})

test('a refused count leaves the earlier count and price, also for the order', async () => {
  const place = await open('videoCourseGift')
  answers['course/order'] = { code: 400, message: '超出数量' }
  tap('增加')
  await vi.waitFor(() => expect(toasts()).toEqual(['超出数量']))
  // The count goes back from 2 to 1 after the refusal, and the order below has to be sent with
  // that 1.
  await vi.waitFor(() => expect(place.querySelector('output')?.textContent).toBe('1'))
  expect(place.textContent).toContain('30')
  answers['course/order'] = priced(30)
  await payByWallet()
  await vi.waitFor(() => expect(told).toHaveBeenCalled())
  expect(orders().at(-1)).toMatchObject({ num: 1, present: 1, confirm: 0 })
  await seeResult()
})

// The price is 30, so a balance of 30 is just enough and 29 is one short.
test.each([
  ['pay, though an old record says otherwise', { data: { id: 1, wallet_balance: 30 } }, true, []],
  ['do not suffice', { data: { id: 1, wallet_balance: 29 } }, false, ['余额不足']],
  ['are unknown', { status: 502 }, false, ['加载失败，请稍后重试']],
])('beans that %s', async (_case, answer, isChosen, told) => {
  // With a recorded balance of 0 the sheet can't accept the wallet from what it knows and has to
  // ask the service.
  UserStatus.val('info', { id: 1, wallet_balance: 0 })
  await open()
  answers['auth/user'] = answer
  await page.getByText('余额支付').click()
  const wallet = page.getByRole('radio', { name: '余额支付' })
  if (isChosen) await expect.element(wallet).toBeChecked()
  else await vi.waitFor(() => expect(toasts()).toEqual(told))
  expect(wallet.element().getAttribute('aria-checked')).toBe(String(isChosen))
})
