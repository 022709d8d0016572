/*
 * Checks the user's own coupons and the zone where coupons are claimed, against answers looked up
 * by path. A test changes an entry of `answers` between two steps to decide what the next request
 * gets, and then compares the buttons, toasts, routes and requests that follow. The order matters:
 * an entry for a reload has to be in place before the click that causes it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answerOpened, requests, routes, toasts } from '#tests/support/outcome'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { applyCallback } from '@/packages/remote-callback'
import CouponsZone from './coupons_zone_frm/index.vue'
import MyCoupons from './my_coupons_frm/index.vue'

let answers: ReturnType<typeof obey>

beforeEach(() => {
  testShell().restart({ fresh: true })
  logIn()
  answers = obey()
})

/**
 * A rule lies within a rule: the outer type belongs to the group, while the inner object holds the
 * condition and may have a type of its own.
 */
const groupOf = (rule: object, type = 'full_reduce') => ({ id: 7, name: '健康券', rule: { type, rule } })
const condition = [{ full: 30, res: 0.57 }]
/**
 * Takes the month as people write it, from 1, and gives seconds: seconds(2026, 3, 1) is the first
 * of March.
 */
const seconds = (year: number, month: number, day: number) => new Date(year, month - 1, day).getTime() / 1000
/**
 * The first load counts too, so 1 means that nothing was loaded again.
 */
const reloads = () => requests().filter(([call]) => call === 'get auth/user/coupon').length

test('a coupon says what it brings and when, and only one that is to be used leads on', async () => {
  const coupon = { coupon_group_id: 7, coupon_group: groupOf({ type: 'discount', condition }) }
  const dates = {
    validity_start_date: seconds(2026, 3, 1),
    validity_over_date: seconds(2026, 4, 2),
  }
  // Two of the three are shown; the one with status 1 and an offline group is left out. The second
  // has its status as a string and no start date, so only its last day is printed.
  const list = [
    { ...coupon, id: 1, status: 0, ...dates },
    { ...coupon, id: 2, status: '99', validity_over_date: dates.validity_over_date },
    { ...coupon, id: 3, status: 1, coupon_group: groupOf({ condition }, 'offline') },
  ]
  answers['auth/user/coupon'] = { data: { list, total: 3 } }
  testShell().use({ pageParam: () => ({ tagClasslyType: 'toUse' }) })
  const place = mount(MyCoupons)
  await vi.waitFor(() => expect(place.querySelectorAll('article')).toHaveLength(2))
  const texts = [...place.querySelectorAll('article')].map(({ innerText }) => innerText.split('\n').join(' '))
  // The res of 0.57 is printed as 5.7折, ten times the fraction, and full as 满30可用.
  expect(texts[0]).toMatch(/5\.7折 满30可用 .*立即使用.* 有效期：2026\.03\.01-2026\.04\.02 全部课程/)
  expect(texts[1]).toMatch(/已失效.* 有效截止期：2026\.04\.02/)

  // The expired coupon is pressed first and adds no route. The other leads on with 7, the id of
  // its group, not with its own id 1.
  for (const name of ['已失效', '立即使用']) await page.getByRole('button', { name }).click()
  expect(routes()).toEqual([['/coupon_course', { couponId: 7 }]])
})

test('the link on a scanned code opens, and its page has the coupons loaded anew', async () => {
  testShell().use({ pageParam: () => ({ tagClasslyType: 'toUse' }) })
  mount(MyCoupons)
  const scan = page.getByRole('button', { name: '扫一扫' })
  await scan.click()
  // A web address is turned down even though it carries the same parameter. The only route is the
  // one to the scanner.
  await answerOpened('/qr_code_scan_control', { content: 'https://host.example/?redemptionCode=A' })
  expect([toasts(), routes()]).toEqual([['不支持当前扫码内容'], [[expect.any(String), expect.anything()]]])

  await scan.click()
  const link = 'lanwei://coupon_redemption_code?redemptionCode=A'
  await answerOpened('/qr_code_scan_control', { content: link })
  const [path, params] = routes().at(-1)!
  expect([path, reloads()]).toEqual([link, 1])
  // This plays the opened page reporting back. The list loads again although the value handed over
  // is false.
  applyCallback(params?.sweepCallback, false)
  await vi.waitFor(() => expect(reloads()).toBe(2))
})

test('a claimed kind of coupon is marked once the service has given one', async () => {
  const offer = { ...groupOf({ type: 'money', condition }), is_have: false }
  answers['coupon-group'] = { data: { list: [offer], total: 1 } }
  answers['coupon-group/receive-coupon'] = { code: 400, message: '已领完' }
  mount(CouponsZone)
  await page.getByRole('button', { name: '立即领取' }).click()
  await vi.waitFor(() => expect(toasts()).toEqual(['已领完']))

  // The refusal left the offer open, so the same button can be pressed again. Once claimed, a
  // further press only shows a toast, which keeps the posts at two.
  answers['coupon-group/receive-coupon'] = {}
  await page.getByRole('button', { name: '立即领取' }).click()
  await page.getByRole('button', { name: '已领取' }).click()
  await vi.waitFor(() => expect(toasts()).toEqual(['已领完', '您已领取']))
  expect(requests().filter(([call]) => call === 'post coupon-group/receive-coupon')).toHaveLength(2)
})

test.each([{ status: 502 }, { code: 400, message: '您已领取过该优惠券' }])(
  'a coupon that its user holds after all says so, though the claim was answered by %j',
  async (answer) => {
    const offer = groupOf({ type: 'money', condition })
    answers['coupon-group'] = { data: { list: [offer], total: 1 } }
    mount(CouponsZone)
    await expect.element(page.getByRole('button', { name: '立即领取' })).toBeVisible()
    // Set only after the offer was seen as open, so the mark can come only from a list loaded
    // after the failed claim. A failure without words, like the bare 502, gives no toast.
    answers['coupon-group'] = { data: { list: [{ ...offer, is_have: 1 }], total: 1 } }
    answers['coupon-group/receive-coupon'] = answer
    await page.getByRole('button', { name: '立即领取' }).click()
    await expect.element(page.getByRole('button', { name: '已领取' })).toBeVisible()
    expect(toasts()).toEqual(answer.message ? [answer.message] : [])
  },
)
