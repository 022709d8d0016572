/*
 * Runs the service behind a real HTTP server and checks buying from the outside, through the
 * answers alone. One server serves all the tests, while the service is reset and an account signed
 * in before each of them, so no test sees another's orders or coupons. The module's `origin` and
 * `token` are what requests are built from. A purchase hands values on: an order's `code` goes to
 * `pay`, whose `pay_code` goes to `wallet/pay`, or whose `word` goes back in a notice of payment.
 * What was bought is then read from other paths.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest'
import { createService } from './index.ts'

/**
 * The server can hold on to this object for good, since a reset replaces the world inside it and
 * not the service.
 */
const service = createService()
const server = createServer((request, response) => {
  if (!service.handle(request, response)) response.writeHead(404).end()
})
/**
 * Known only once the server listens, so addresses have to be built inside the tests.
 */
let origin = ''
let token = ''

interface Order {
  id: number
  code: string
  /**
   * What is left to pay for the whole order: 9.9 for a course of 19.9 once a coupon has taken off
   * 10.
   */
  price: number
  total_price: number
  is_free?: number
}
/**
 * The fields of many different answers in one type. Each answer has only some of them, and as
 * nothing checks the cast in `ask`, an absent one reads as undefined.
 */
interface Data {
  order: Order
  can_use_coupons: { id: number; coupon_group: { name: string } }[]
  pay: { word: string; notify_url: string }
  pay_code: string
  wallet_balance: number
  gold_bean: number
  is_vip: number
  is_vip_auto_renew: number
  param: string
  vip_overtime: number
  is_have: number
  token: string
  url: string
  present_status: number
  order_presents_received_records: unknown[]
  /**
   * A word such as 'init' or 'success' for a payment, but 1 or 0 for a receipt.
   */
  status: unknown
  total: number
  /**
   * Courses and coupon groups come in such lists too.
   */
  list: (Order & { id: number })[]
}

async function ask(method: 'GET' | 'POST', path: string, fields: Record<string, unknown> = {}) {
  // Everything travels as text, even undefined, which arrives as the word "undefined" and which
  // `Call.number` turns into 0.
  const sent = new URLSearchParams(Object.entries(fields).map(([name, value]) => [name, String(value)]))
  const address = `${origin}/api/common/v1/${path}`
  const headers: HeadersInit = token ? { authorization: `Bearer ${token}` } : {}
  const response = await (method === 'GET'
    ? fetch(`${address}?${sent}`, { headers })
    : fetch(address, { method: 'POST', body: sent, headers }))
  // The code is the one in the body: a refusal may come with HTTP status 200, so the status of the
  // response would not show it.
  return (await response.json()) as { code: number; data: Data }
}
/**
 * These two drop the code, so a test that expects a refusal calls `ask` itself.
 */
const read = async (path: string, fields = {}) => (await ask('GET', path, fields)).data
const send = async (path: string, fields = {}) => (await ask('POST', path, fields)).data

async function signIn(account: string) {
  // Cleared first, so that signing in doesn't send the token of the account before.
  token = ''
  token = (await send('auth/token', { account, type: 'verify_code', password: '123456' })).token
}

beforeAll(async () => {
  // Port 0 lets the system choose a free one.
  await new Promise<void>((done) => server.listen(0, done))
  origin = `http://localhost:${(server.address() as AddressInfo).port}`
})
afterAll(() => new Promise((done) => server.close(done)))
beforeEach(async () => {
  // The reset comes first, because it makes a new world, and a token from before would belong to
  // the old one.
  service.reset()
  await signIn('13800000000')
})

const course = 3001
/**
 * With `confirm` 0 the order is placed, with 1 it is only priced. The fields given come last and
 * so replace these.
 */
const place = (fields = {}) =>
  send('course/order', { course_id: course, confirm: 0, num: 1, present: 0, ...fields })
const owns = async () => (await read('course/detail', { id: course })).is_have
const bought = async () => (await read('auth/user/order')).total

it('prices an order without placing it, and uses up a coupon only with the payment', async () => {
  const before = await bought()
  const { order, can_use_coupons: usable } = await place({ confirm: 1 })
  expect([order.price, order.total_price, await bought()]).toEqual([19.9, 19.9, before])
  const coupon = usable.find(({ coupon_group: { name } }) => name === '新人立减券')?.id
  // Prices the order afresh each time, to see whether the coupon is still offered.
  const isUsable = async () => (await place({ confirm: 1 })).can_use_coupons.some(({ id }) => id === coupon)

  const placed = await place({ coupon_id: coupon })
  // 19.9 less 10 is 9.9. The coupon is still offered here, since the order is placed but not paid.
  expect([placed.order.price, await isUsable(), await owns()]).toEqual([9.9, true, 0])
  const { pay_code } = await send('pay', { code: placed.order.code, type: 'wallet' })
  const { wallet_balance: balance } = await read('auth/user')
  // The second tap sends the same `pay_code` and must not take the money again.
  for (let tap = 0; tap < 2; tap++) await send('wallet/pay', { pay_code })
  // Rounded to cents, because `toBe` is exact and the subtraction may leave a tiny binary
  // remainder.
  expect((await read('auth/user')).wallet_balance).toBe(Math.round((balance - 9.9) * 100) / 100)
  expect([await owns(), await bought()]).toEqual([1, before + 1])
  expect((await ask('POST', 'course/order', { course_id: course, confirm: 0 })).code).not.toBe(200)
  // A course that one owns can't be ordered again for oneself, but still as a present: three at
  // 19.9 make 59.7.
  const gift = await place({ confirm: 1, present: 1, num: 3 })
  expect(gift.order.total_price).toBe(59.7)
  expect(gift.can_use_coupons.some(({ id }) => id === coupon)).toBe(false)
})

it('leaves out a coupon that an order is too small for, and refuses one that is used up', async () => {
  const usable = async (num: number) => (await place({ confirm: 1, present: 1, num })).can_use_coupons
  const few = (await usable(1)).map(({ id }) => id)
  // Offered for three but not for one, so its minimum lies above 19.9 and no higher than 59.7.
  const coupon = (await usable(3)).find(({ id }) => !few.includes(id))?.id
  const priceOf = async (num: number) =>
    (await place({ confirm: 1, present: 1, num, coupon_id: coupon })).order.price
  // A coupon that doesn't fit is passed over and the full 19.9 asked, whereas one already used
  // gets the order refused below.
  expect([(await priceOf(3)) < 59.7, await priceOf(1)]).toEqual([true, 19.9])

  const { order } = await place({ present: 1, num: 3, coupon_id: coupon })
  const { pay_code } = await send('pay', { code: order.code, type: 'wallet' })
  await send('wallet/pay', { pay_code })
  const again = { course_id: course, confirm: 1, num: 3, present: 1, coupon_id: coupon }
  expect((await ask('POST', 'course/order', again)).code).not.toBe(200)
})

it('learns of a payment from the company that makes it', async () => {
  const { order } = await place()
  const { pay } = await send('pay', { code: order.code, type: 'wxpay' })
  const result = async () => (await read('pay/result', { code: order.code })).status
  expect([await result(), await owns()]).toEqual(['init', 0])
  // The test plays the paying company here, so it sends no token: the `word` alone tells which
  // payment is meant.
  await fetch(pay.notify_url, {
    method: 'POST',
    body: new URLSearchParams({ word: pay.word, status: 'success' }),
  })
  expect([await result(), await owns()]).toEqual(['success', 1])
})

it("counts a receipt of Apple's store once, and refuses what is none", async () => {
  const receiptOf = (receipt: object) => Buffer.from(JSON.stringify(receipt)).toString('base64')
  const accept = async (receipt: string) => (await send('pay/notify/iap', { receipt })).status
  const { wallet_balance: balance } = await read('auth/user')
  const receipt = receiptOf({ product: 'health.beans.30', transaction: '1' })
  // The repeated transaction is answered with 1 like the first, yet the balance below grows by 30
  // and not by 60.
  expect([await accept(receipt), await accept(receipt), await accept('nothing')]).toEqual([1, 1, 0])
  expect((await read('auth/user')).wallet_balance).toBe(balance + 30)
})

it('gives a present to as many friends as it was bought for', async () => {
  const { order } = await place({ present: 1, num: 2 })
  const { pay_code } = await send('pay', { code: order.code, type: 'wallet' })
  const open = async () => {
    const { url } = await read('public/share', { data_type: 'present_order', data_id: order.id })
    // Opening the shared page is what takes a gift, and each opening counts as another friend. The
    // third finds both gone, so the count stays at 2.
    await fetch(url)
    const { present_status: status, order_presents_received_records: friends } = await read(
      'auth/user/order/detail',
      { id: order.id },
    )
    return [friends.length, status]
  }
  await send('wallet/pay', { pay_code })
  expect([await open(), await open(), await open(), await owns()]).toEqual([[1, 0], [2, 1], [2, 1], 0])
})

it('gives members at once what is free for them alone', async () => {
  await signIn('13800000008')
  const { list } = await read('course', { limit: 100 })
  // Has a price and is free nonetheless, which sets it apart from courses that cost nothing for
  // everybody.
  const free = list.find(({ price, is_free: isFree }) => price > 0 && isFree === 1)
  await send('course/order', { course_id: free?.id, confirm: 0, present: 0 })
  expect((await read('course/detail', { id: free?.id })).is_have).toBe(1)
})

it('gives free things at once, and a newcomer has bought nothing', async () => {
  await signIn('13955556666')
  expect(await bought()).toBe(0)
  const { order } = await send('course/order', { course_id: 3003, confirm: 0, present: 0 })
  // The free order counts among those bought, without any call to `pay`.
  expect([order.price, (await read('course/detail', { id: 3003 })).is_have, await bought()]).toEqual([
    0, 1, 1,
  ])
})

it('gives each kind of coupon once, to whoever claims it or has its code', async () => {
  await signIn('13955556666')
  const held = async () => (await read('auth/user/coupon', { status: 0 })).total
  const offered = async () => (await read('coupon-group', { limit: 10, page: 1 })).list
  const [{ id, is_have: isHeld }] = (await offered()) as [Data['list'][0] & { is_have: boolean }]
  expect([isHeld, await held()]).toEqual([false, 0])
  // Two taps for each of three requests: the claim and the good code work once and are then
  // refused, the unknown code fails both times.
  const outcomes = []
  for (const [path, fields] of [
    ['coupon-group/receive-coupon', { id }],
    ['coupon/exchange', { code: 'HEALTH50' }],
    ['coupon/exchange', { code: 'nothing' }],
  ] as const)
    for (let tap = 0; tap < 2; tap++) outcomes.push((await ask('POST', path, fields)).code)
  expect(outcomes).toEqual([200, 400, 200, 400, 400, 400])
  expect([await held(), (await offered())[0]]).toMatchObject([2, { is_have: true }])
})

it('books a tip from the wallet, once, and counts it for the video', async () => {
  const beans = async () => (await read('video/detail', { id: 2021 })).gold_bean
  const before = await beans()
  const { order } = await send('present-bean/order', { confirm: 0, data_id: 2021, num: 5 })
  const { pay_code } = await send('pay', { code: order.code, type: 'wallet' })
  // Neither placing the order nor starting its payment counts the beans; only `wallet/pay` does.
  expect(await beans()).toBe(before)
  for (let tap = 0; tap < 2; tap++) await send('wallet/pay', { pay_code })
  expect(await beans()).toBe(before + 5)
})

it('makes members of who signs for it or has a code, which counts once', async () => {
  const state = async () => {
    const { is_vip: isVip, is_vip_auto_renew: renews } = await read('auth/user')
    return [isVip, renews]
  }
  const fields = { type: 'vip_redeem', redeem_code: 'HEALTHVIP' }
  // The elements are evaluated in order, so the state is read before the code is redeemed, and the
  // next line sees its effect.
  expect([await state(), (await ask('POST', 'redeem', fields)).code]).toEqual([[0, 0], 200])
  expect([await state(), (await ask('POST', 'redeem', fields)).code]).toEqual([[1, 0], 400])

  const { param } = await send('vip/circle_agreement/param', { vip_config_id: 601, pay_type: 'alipay' })
  expect(await (await fetch(param)).text()).toContain('¥15.00')
  // The last part of the signing page's address is the `word` that the notice must carry.
  await send('pay/notify/alipay', { word: param.split('/').at(-1), status: 'success' })
  expect(await state()).toEqual([1, 1])
  await send('auth/user/vip/cancle-auto-renew')
  // Cancelling stops the renewal only; the membership itself stays.
  expect(await state()).toEqual([1, 0])
})
