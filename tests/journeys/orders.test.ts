/*
 * Two journeys share one phone, which is logged in and has reached its home page before the first
 * of them. Each enters its windows by a route, changes something there and waits for the lists to
 * follow. The order matters for the stack of windows: the first journey goes back twice at its
 * end, past the courses and the coupons, so the second starts from the main window again.
 */
import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '../support/phone_driver.ts'

let browser: Browser
let phone: PhoneDriver

beforeAll(async () => {
  browser = await launchBrowser()
  phone = await PhoneDriver.open(browser, address, { login: true })
  await phone.page('main', 'home_frm')
})
afterAll(() => browser?.close())

test('a code on a poster brings a coupon, which leads to what it is good for', async () => {
  await phone.route('/my_coupons')
  const coupons = await phone.page('my_coupons_win', 'touse_coupons_frm')
  const newest = () => coupons.locator('article h3').first().textContent()
  // Read before the code is used, so that the check below can rule out that this coupon was on top
  // already.
  const before = await newest()
  await phone.tap('button:has-text("扫一扫")')
  await phone.host
    .locator('.scanner-code input')
    .fill('lanwei://coupon_redemption_code?redemptionCode=HEALTH50')
  await phone.host.locator('.scanner-code button').tap()
  const redemption = await phone.page('coupon_redemption_code_win', 'coupon_redemption_code_frm')
  await redemption.getByRole('button', { name: '兑换' }).tap()
  await expect.poll(newest).toBe('兑换专享五折券')
  expect(before).not.toBe('兑换专享五折券')
  await expect.poll(() => phone.windows()).toEqual(['root', 'main', 'my_coupons_win'])

  await phone.tap('button:has-text("立即使用")')
  const courses = await phone.page('coupon_course_win', 'healthy_course_coupon_frm')
  await expect.poll(() => courses.locator('.card').count()).toBe(10)
  await phone.back()
  await phone.back()
})

test('gifts stand apart from own orders, and the month and kind of transactions are chosen over them', async () => {
  await phone.route('/my_order')
  const header = await phone.page('my_order_win')
  await phone.page('my_order_win', 'my_bright_frm')
  await header.getByText('赠送', { exact: true }).tap()
  const gifts = await phone.page('my_order_win', 'my_send_frm')
  await header.getByText('赠送完成').tap()
  // Gifts of the other state may be listed until the filter has worked, so the test waits for them
  // to go before it opens the first.
  await expect.poll(() => gifts.locator('article b:text("赠送中")').count()).toBe(0)
  await gifts.locator('article').first().tap()
  const gift = await phone.page('present_order_detail_win', 'my_order_detail_frm')
  // The class [^] matches line breaks too, which a dot would not, and innerText may put some
  // between state and date.
  expect(await gift.locator('main').innerText()).toMatch(/赠送完成[^]*领取日期：\d/)
  await phone.back()
  await phone.back()

  await phone.route('/transaction_records')
  const filters = await phone.page('transaction_records_win')
  const records = await phone.page('transaction_records_win', 'transaction_records_frm')
  await filters.getByRole('button', { name: '全部' }).tap()
  await phone.tap('[role=radio]:has-text("购买会员")')
  await phone.tap('button:text-is("确定")')
  // Keeps the first two characters of each title, without repeats, so a single record of another
  // kind makes the set differ.
  const names = async () =>
    new Set((await records.locator('article b').allTextContents()).map((name) => name.slice(0, 2)))
  await expect.poll(names).toEqual(new Set(['会员']))
  await filters.getByRole('button', { name: '选择日期' }).tap()
  await phone.tap('button:text-is("确定")')
  await expect.poll(() => records.locator('main, body').first().innerText()).toContain('暂无交易记录')
})
