/*
 * Buys things from end to end: a course, a live, gold beans and a membership. The tests share one
 * browser, but each opens a phone with its own login and settings and closes it at the end, so no
 * state passes between them through the phone. Each purchase is followed back to the pages that
 * should show it, and no page may have reported an error by then.
 */
import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '../support/phone_driver.ts'

let browser: Browser

beforeAll(async () => {
  browser = await launchBrowser()
})
afterAll(() => browser?.close())

test('a course bought with a coupon costs less, is paid through WeChat, and stands first among the own ones', async () => {
  const phone = await PhoneDriver.open(browser, address, { login: true, settings: { apps: 'wx' } })
  await phone.page('main', 'home_frm')
  await phone.route('/video_course_detail', { courseId: 3025 })
  const course = await phone.topPage('video_course_detail_frm', 3)
  const title = (await course.locator('h1').first().textContent())?.trim() ?? ''
  await phone.tap('button:text-is("购买")')
  await phone.tap('text=优惠券：')
  await phone.tap('article:has-text("亲友赠课券")')
  // The order sheet is a page inside the course's window, which is third after the root and main
  // windows.
  const sheet = await phone.page((await phone.windows())[2] ?? '', 'order_information_pop_frm')
  await expect.poll(() => sheet.locator('.coupon').textContent()).toBe('-20')

  await phone.tap('text=微信支付')
  await phone.tap('text=确认支付')
  const dialog = phone.host.getByRole('alertdialog')
  // The dialog must ask for the price with the coupon's 20 already taken off.
  expect(await dialog.textContent()).toContain('¥ 79.00')
  await phone.answerDialog('支付')
  await phone.tap('text=查看购买课程')
  const own = await phone.page('my_course_win', 'my_healthy_course_frm')
  expect(await own.locator('.card').first().textContent()).toContain(title)
  expect(phone.errors).toEqual([])

  await phone.back()
  // The course page was open beneath all the while, so this shows that it learns of the purchase
  // without being opened anew.
  await expect.poll(() => course.getByText('已订阅').isVisible()).toBe(true)
  await phone.close()
})

test('a live that was bought stands among the own lives; pages beneath show neither its price nor its coupon any more', async () => {
  // With `payment` set to "paid", no payment dialog is answered in this test, unlike the one
  // before.
  const settings = { apps: 'wx', payment: 'paid' }
  const phone = await PhoneDriver.open(browser, address, { login: true, settings })
  await phone.page('main', 'home_frm')
  await phone.route('/my_coupons')
  // This locator is kept for the end. Playwright looks it up afresh at each use, so counting it
  // later tells whether the coupon has left a page that stayed open beneath.
  const coupon = (await phone.page('my_coupons_win', 'touse_coupons_frm')).getByText('直播专享券')
  await coupon.waitFor()
  await phone.route('/course_package', { coursePackageId: 3504, courseType: 'live' })
  const lives = (await phone.topPage('course_package_frm', 4)).locator('.card')
  const title = '减重平台期突破方法'
  // Also looked up afresh: the check for "¥" must hold before the purchase, or its absence
  // afterwards would prove nothing.
  const card = lives.filter({ hasText: title })
  expect(await card.textContent()).toContain('¥')
  await phone.tap(`text=${title}`)
  await phone.topPage('live_course_detail_frm', 5)
  await phone.tap('button:text-is("付费观看")')
  await phone.tap('text=优惠券：')
  await phone.tap('article:has-text("直播专享券")')
  await phone.tap('text=微信支付')
  await phone.tap('text=确认支付')
  await phone.tap('text=查看购买课程')
  await phone.tap(`text=${title}`)
  await expect.poll(() => card.textContent()).not.toContain('¥')
  await expect.poll(() => coupon.count()).toBe(0)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('on an iPhone, beans from the store are there at once, and a video gets some of them', async () => {
  const settings = { system: 'ios', payment: 'paid' }
  const phone = await PhoneDriver.open(browser, address, { login: true, settings })
  await phone.page('main', 'home_frm')
  await phone.route('/video_detail', { videoId: 2021, needOpenGiftPop: 'need' })
  await phone.tap('text=充值')
  const wallet = await phone.page('my_balance_win', 'my_balance_frm')
  // `parseInt` takes the leading digits and ignores what follows. Before the balance has loaded
  // this may be NaN or 0, so the test waits for a positive number before it notes the starting
  // value.
  const balance = async () => Number.parseInt((await wallet.locator('header b').textContent()) ?? '', 10)
  await expect.poll(balance).toBeGreaterThan(0)
  const before = await balance()
  await phone.tap('[role=radio]:has-text("30")')
  await phone.tap('text=确认充值')
  await expect.poll(balance).toBe(before + 30)

  await phone.back()
  await phone.tap('text=账户余额')
  // After the step back, the video's window is the last one in the list.
  const [video = ''] = (await phone.windows()).slice(-1)
  const gifts = (await phone.page(video, 'video_detail_frm')).locator('.count:has([aria-label="送礼"])')
  const given = Number(await gifts.textContent())
  await phone.tap('text=立即支付')
  // The count beside the gift button rises by the beans given, here 6, not by one for each gift.
  await expect.poll(async () => Number(await gifts.textContent())).toBe(given + 6)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('whoever signs at Alipay comes back as a member, and can end the renewal', async () => {
  const phone = await PhoneDriver.open(browser, address, { login: true })
  await phone.page('main', 'home_frm')
  await phone.route('/debuts_vip')
  // Waiting has to begin before the tap, since a tab that opened sooner would be missed. The
  // promise is awaited only after the tap.
  const signing = phone.host.context().waitForEvent('page')
  await phone.tap('text=立即开通')
  const alipay = await signing
  await alipay.getByText('同意签约并支付').click()
  await alipay.getByText('签约成功').waitFor()
  await alipay.close()
  // The event is sent by hand to stand for the user's return to the app, after which the page
  // offers to end the renewal.
  await phone.host.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await phone.tap('text=取消自动续费')
  const page = await phone.page('debuts_vip_win', 'debuts_vip_frm')
  // Once the renewal is ended, the page tells when the membership runs out.
  await page.getByText('到期').waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
