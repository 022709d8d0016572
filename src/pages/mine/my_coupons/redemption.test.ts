/*
 * Checks the page that exchanges a code for a coupon, from what stands in its field to the
 * request, the toast, the report to the opener and the closing of the window. The opener hears of
 * it and the window closes only after the service has accepted the code. Where the user ends up
 * depends on whether an opener left a callback.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { requests, routes, toasts } from '#tests/support/outcome'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { ScanInfo } from '@/globalData/ScanInfo'
import { defineCallback } from '@/packages/remote-callback'
import CouponRedemptionCode from './coupon_redemption_code_frm/index.vue'

let answers: ReturnType<typeof obey>

beforeEach(() => {
  testShell().restart({ fresh: true })
  logIn()
  answers = obey()
})

const button = page.getByRole('button', { name: '兑换' })
const field = page.getByRole('textbox')
const exchanges = () => requests().filter(([path]) => path === 'post coupon/exchange')
const closed = () => testShell().calls('closeWindow').length

test('a refused code stays in its field, and nobody hears of a success', async () => {
  const heard = vi.fn()
  const callback = defineCallback(heard)
  testShell().use({ pageParam: () => ({ isCouponPage: 'yes', callback }) })
  mount(CouponRedemptionCode)

  // Blanks count as an empty field, so no request goes out.
  await field.fill('  ')
  await button.click()
  expect([toasts(), exchanges()]).toEqual([['请输入优惠券核销码'], []])
  // A scanned code arrives through the shared ScanInfo and fills the field. Its trailing space is
  // kept and sent along.
  ScanInfo.val('data', 'SCANNED ')
  await expect.element(field).toHaveValue('SCANNED ')
  // One failure is told by the code in the body, the other by the http status. Both show their
  // message and leave the field as it was.
  const failures = [
    { code: 400, message: '核销码无效' },
    { status: 502, message: '网关超时' },
  ]
  for (const failure of failures) {
    answers['coupon/exchange'] = failure
    await button.click()
    await vi.waitFor(() => expect(toasts().at(-1)).toBe(failure.message))
    await expect.element(field).toHaveValue('SCANNED ')
  }
  expect([heard.mock.calls.length, closed()]).toEqual([0, 0])

  // An answer without data is still a success.
  answers['coupon/exchange'] = { data: null }
  await button.click()
  // A second request would be refused, and a toast would say so over that of the success.
  await button.click({ force: true })
  await vi.waitFor(() => expect(closed()).toBe(1))
  expect([heard.mock.calls, toasts().at(-1)]).toEqual([[[]], '兑换成功'])
  const request = ['post coupon/exchange', { code: 'SCANNED ' }]
  // Two failures and one success make three requests, so the forced second click has added none.
  expect(exchanges()).toEqual([request, request, request])
})

test.each([
  { opened: 'by a link', waits: false, leadsTo: ['/my_coupons'] },
  { opened: 'by a scan in the list of coupons', waits: true, leadsTo: [] },
])('a code that came $opened leads to the coupon', async ({ waits, leadsTo }) => {
  const heard = vi.fn()
  // With a callback the waiting list is told and no route is opened; without one the page itself
  // leads to the list of coupons.
  const sweepCallback = waits ? defineCallback(heard) : undefined
  testShell().use({ pageParam: () => ({ redemptionCode: 'HEALTH50', sweepCallback }) })
  mount(CouponRedemptionCode)
  await button.click()
  await vi.waitFor(() => expect(closed()).toBe(1))
  expect([routes().map(([path]) => path), heard.mock.calls.length]).toEqual([leadsTo, waits ? 1 : 0])
})
