import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, inject, test } from 'vitest'
import { launchBrowser, PhoneDriver } from '../support/phone_driver.ts'

let browser: Browser

beforeAll(async () => {
  browser = await launchBrowser()
})
afterAll(() => browser?.close())

test('a course bought with a coupon costs less, is paid through WeChat, and stands first among the own ones', async () => {
  const phone = await PhoneDriver.open(browser, inject('address'), { login: true, settings: { apps: 'wx' } })
  await phone.page('main', 'home_frm')
  await phone.route('/video_course_detail', { courseId: 3025 })
  const course = await phone.topPage('video_course_detail_frm', 3)
  const title = (await course.locator('h1').first().textContent())?.trim() ?? ''
  await phone.tap('button:text-is("购买")')
  await phone.tap('text=优惠券：')
  await phone.tap('article:has-text("亲友赠课券")')
  const sheet = await phone.page((await phone.windows())[2] ?? '', 'order_information_pop_frm')
  await expect.poll(() => sheet.locator('.coupon').textContent()).toBe('-20')

  await phone.tap('text=微信支付')
  await phone.tap('text=确认支付')
  const dialog = phone.host.getByRole('alertdialog')
  expect(await dialog.textContent()).toContain('¥ 79.00')
  await phone.answerDialog('支付')
  await phone.tap('text=查看购买课程')
  const own = await phone.page('my_course_win', 'my_healthy_course_frm')
  expect(await own.locator('.card').first().textContent()).toContain(title)
  expect(phone.errors).toEqual([])

  await phone.back()
  await expect.poll(() => course.getByText('已订阅').isVisible()).toBe(true)
  await phone.close()
})
