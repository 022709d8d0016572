/*
 * Tests the sheet for tipping a video, from its tiles through order, pay code and wallet payment
 * to the callback that tells the video. The stubbed answers in beforeEach make a tip of 10 beans
 * succeed; a test replaces single ones or holds them back as open promises to act in between.
 * Outcomes are read from told, the toasts, the order of requests and the closed frames.
 * OpenPayments, KeyBackStatus and the login are state outside the sheet, which several tests
 * change or read midway.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { asksForLogin, toasts } from '#tests/support/outcome'
import { obey, sent, type GivenAnswer } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import { OpenPayments } from '@/globalData/OpenPayments'
import { UserStatus } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import { defineCallback } from '@/packages/remote-callback'
import { pause } from '@/packages/utils'
import ChoosePresentQuota from './index.vue'

const told = vi.fn()
let answers: ReturnType<typeof obey>

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart({ fresh: true })
  told.mockClear()
  answers = obey()
  answers['present-bean/config'] = { data: { list: [{ id: 5, num: 10 }], total: 1 } }
  // The service may book another amount than was asked for.
  answers['present-bean/order'] = { data: { order: { code: 'code', present_bean_order: { bean_num: 12 } } } }
  answers.pay = { data: { pay_code: 'word' } }
  answers['pay/result'] = { data: { status: 'success' } }
  answers['auth/user'] = { data: { id: 1, wallet_balance: 50 } }
  UserStatus.val('info', { id: 1, wallet_balance: 50 })
})

/**
 * Returns once the pay button is visible, so the sheet is ready for a tap.
 */
async function open() {
  const pageParam = { videoId: 3, callback: defineCallback(told) }
  testShell().use({ pageParam: () => pageParam })
  const place = mount(ChoosePresentQuota)
  await expect.element(button('立即支付')).toBeVisible()
  return place
}
const button = (name: string) => page.getByRole('button', { name, exact: true })
/**
 * Clicks the element directly, without waiting, so two calls in a row land before the first can
 * have an answer.
 */
const tap = (name: string) => (button(name).element() as HTMLElement).click()
const leave = (place: HTMLElement) => place.querySelector<HTMLElement>('.popup')?.click()
const paths = () => sent().map(({ path }) => path)
const closings = () => testShell().calls('closeFrame').length
/**
 * The requests of one complete tip, in order.
 */
const asked = ['present-bean/config', 'present-bean/order', 'pay', 'wallet/pay']

test('two taps give one tip, and the video hears what the service has booked', async () => {
  await open()
  tap('立即支付')
  tap('立即支付')
  await vi.waitFor(() => expect(closings()).toBe(1))
  // The video is told 12, the booked amount, and not the 10 of the tile. The four requests went
  // out once, despite two taps.
  expect([told.mock.calls, toasts(), paths()]).toEqual([[[12]], ['赠送成功'], asked])
  expect(sent()[1]?.fields).toMatchObject({ data_id: 3, config_id: 5 })
})

test.each<[string, string, GivenAnswer]>([
  ['order', 'present-bean/order', { code: 400, message: '视频已下架' }],
  ['payment', 'wallet/pay', { code: 400, message: '余额不足' }],
])('a refused %s gives nothing, and the sheet stays for another try', async (_case, path, refusal) => {
  await open()
  // wallet/pay has no entry of its own, so {} stands in when the answer is put back.
  const { [path]: given = {} } = answers
  answers[path] = refusal
  tap('立即支付')
  await vi.waitFor(() => expect(toasts()).toEqual([refusal.message]))
  expect([told.mock.calls.length, KeyBackStatus.val('canBack')]).toEqual([0, true])
  answers[path] = given
  tap('立即支付')
  await vi.waitFor(() => expect(told.mock.calls).toEqual([[12]]))
  await vi.waitFor(() => expect(closings()).toBe(1))
})

test.each<[string, GivenAnswer, string, number, string[]]>([
  ['paid', { data: { status: 'success' } }, '赠送成功', 1, []],
  ['unknown', { status: 502 }, '订单确认中,请稍后查看', 0, ['code']],
])(
  'when the answer to a payment is lost, the service is asked: %s',
  async (_case, result, toast, answered, left) => {
    const place = await open()
    let lose: (answer: GivenAnswer) => void = () => {}
    answers['wallet/pay'] = new Promise((done) => (lose = done))
    // A success settles the order and drops it from OpenPayments; a second lost answer leaves it
    // there under its code and tells the video nothing.
    answers['pay/result'] = result
    tap('立即支付')
    await vi.waitFor(() => expect(paths()).toEqual(asked))
    // Leaving must not cut off a payment under way: the sheet closes after the answer has come,
    // and canBack is false meanwhile.
    leave(place)
    expect(KeyBackStatus.val('canBack')).toBe(false)
    lose({ status: 502 })
    await vi.waitFor(() => expect(closings()).toBe(1))
    expect([toasts(), told.mock.calls.length]).toEqual([[toast], answered])
    // The next tip asks about it first.
    expect(Object.keys(OpenPayments.val('orders'))).toEqual(left)
  },
)

/** Another window begins to pay such a tip. */
function giveElsewhere() {
  // The entry sits under another order's code and ends in 3, the id of the same video.
  OpenPayments.val('orders', { elsewhere: ',tip,3' })
  return pause(50)
}

test('the sheet closes once its user comes back from giving such a tip', async () => {
  await open()
  await giveElsewhere()
  testShell().sendEvent('viewappear')
  await vi.waitFor(() => expect(closings()).toBe(1))
})

test('a tip that costs more than its tile says is not paid, and the tile says it then', async () => {
  await open()
  answers['present-bean/config'] = { data: { list: [{ id: 5, num: 18 }], total: 1 } }
  // The tile promised 10 but the order costs 18, so the tip stops there and the amounts are
  // fetched anew.
  answers['present-bean/order'] = { data: { order: { code: 'code', price: 18 } } }
  tap('立即支付')
  await expect.element(page.getByRole('radio', { name: '18 金豆' })).toBeChecked()
  await pause(700)
  // This tap comes 700 ms after the new price and must do nothing; the one 400 ms later pays.
  // Otherwise a hasty second tap could confirm a price nobody has read.
  tap('立即支付')
  expect([toasts(), paths()]).toEqual([['价格有变化，请确认后再支付'], [...asked.slice(0, 2), asked[0]]])
  await pause(400)
  tap('立即支付')
  await vi.waitFor(() => expect(closings()).toBe(1))
})

test.each<[string, string, GivenAnswer, (place: HTMLElement) => unknown]>([
  ['leaves', 'present-bean/order', { data: { order: { code: 'code' } } }, leave],
  ['leaves', 'pay', { data: { pay_code: 'word' } }, leave],
  ['gives elsewhere', 'pay', { data: { pay_code: 'word' } }, giveElsewhere],
])('who %s before %s has answered pays nothing here', async (_case, path, given, goOn) => {
  const place = await open()
  let answer: (given: GivenAnswer) => void = () => {}
  answers[path] = new Promise((done) => (answer = done))
  tap('立即支付')
  await vi.waitFor(() => expect(paths().at(-1)).toBe(path))
  await goOn(place)
  answer(given)
  await vi.waitFor(() => expect(closings()).toBe(1))
  // The held request stays the last one, so neither an order nor a pay code that arrives late
  // leads to a payment.
  expect(paths().at(-1)).toBe(path)
})

// With 50 beans in hand 50 still goes and 51 doesn't. A fraction is cut, 2.5 to 2, and empty or
// negative input sends no order.
test.each<[typed: string, beans: number | undefined, toast: string]>([
  ['', undefined, '赠送的额度不能小于0'],
  ['-3', undefined, '赠送的额度不能小于0'],
  ['51', undefined, '您的账户余额不足'],
  ['50', 50, '赠送成功'],
  ['2.5', 2, '赠送成功'],
])('who types "%s" key by key gives %s beans', async (typed, beans, toast) => {
  await open()
  await page.getByRole('radio', { name: '其他' }).click()
  const field = page.getByPlaceholder('请输入额度')
  if (typed) await userEvent.type(field, typed)
  await expect.element(field).toHaveValue(typed)
  tap('立即支付')
  await vi.waitFor(() => expect(toasts()).toEqual([toast]))
  const orders = sent().filter(({ path }) => path === 'present-bean/order')
  expect(orders).toMatchObject(beans ? [{ fields: { num: beans } }] : [])
  await vi.waitFor(() => expect(closings()).toBe(orders.length))
})

test('beans are counted anew before there are too few, and nobody guesses how many there are', async () => {
  // With no local record and no answer from the service the balance is unknown. The sheet must not
  // show a number of beans, nor take it for zero and say that there are too few.
  UserStatus.val('info', null)
  answers['auth/user'] = { status: 502 }
  const place = await open()
  expect(place.querySelector('.balance')?.textContent).not.toContain('金豆')
  tap('立即支付')
  await vi.waitFor(() => expect(toasts()).toEqual(['加载失败，请稍后重试']))

  UserStatus.val('info', { id: 1, wallet_balance: 9 })
  await vi.waitFor(() => expect(place.textContent).toContain('9 金豆'))
  // The local 9 is less than the 10 of the tile, so the service is asked again; it says 10, which
  // is just enough.
  answers['auth/user'] = { data: { id: 1, wallet_balance: 10 } }
  tap('立即支付')
  await vi.waitFor(() => expect(closings()).toBe(1))
  expect(told.mock.calls).toEqual([[12]])
})

test('a login that ends takes the sheet along, but not before a payment has ended', async () => {
  logIn()
  await open()
  let refuse: (answer: GivenAnswer) => void = () => {}
  answers['wallet/pay'] = new Promise((done) => (refuse = done))
  tap('立即支付')
  await vi.waitFor(() => expect(paths()).toEqual(asked))
  UserToken.reset({ token: '', userId: '' })
  // Gives the sheet time to react to the logout, to prove that the open payment holds it.
  await new Promise((done) => setTimeout(done, 600))
  expect(closings()).toBe(0)
  refuse({ status: 403 })
  await vi.waitFor(() => expect(closings()).toBe(1))
})

test.each(['present-bean/config', 'present-bean/order', 'pay', 'wallet/pay'])(
  'where %s finds the login ended, a new one opens',
  async (path) => {
    logIn()
    answers[path] = { status: 403 }
    // With a refused config no pay button appears, so open() would wait in vain.
    if (path === 'present-bean/config') mount(ChoosePresentQuota)
    else await open().then(() => tap('立即支付'))
    await vi.waitFor(() => expect(asksForLogin()).toBe(true))
    expect([paths().at(-1), toasts()]).toEqual([path, []])
  },
)

test('without amounts the sheet closes, since nobody can see it', async () => {
  answers['present-bean/config'] = { status: 502 }
  testShell().use({ pageParam: () => ({ videoId: 3 }) })
  mount(ChoosePresentQuota)
  await vi.waitFor(() => expect(closings()).toBe(1))
  expect(toasts()).toHaveLength(1)
})
