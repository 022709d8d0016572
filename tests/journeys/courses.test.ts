/*
 * Follows courses and lives across pages that stay open beneath one another, to see that a change
 * made on one shows on the others. A free course is gained by watching its first lesson to the
 * end, a paid one by buying it from the trial, and a live by booking it in the list. Each test
 * opens its own logged-in phone and closes it at the end.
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

test('a user gets a free course by its first lesson, and buys another from its trial', async () => {
  const phone = await PhoneDriver.open(browser, address, { login: true })
  // Returns the course page together with the lesson above it, because the course page is read
  // again once the lesson is closed.
  const openLesson = async (course: string) => {
    await phone.route('/video_course_detail', { courseId: course })
    const page = await phone.topPage('video_course_detail_frm', 3)
    await page.getByText('试听').waitFor()
    await page.getByText('先弄清原因').tap()
    return { page, lesson: await phone.page('minutia_detail_win', 'minutia_detail_frm') }
  }

  const free = await openLesson('3007')
  expect(await free.lesson.getByText('购买观看完成版').count()).toBe(0)
  // From near its end, so that the test need not play the whole film.
  await free.lesson.locator('video').evaluate((film: HTMLVideoElement) => {
    // The listener is set before the seek and the start, so that the end cannot be missed. A film
    // of 60 seconds starts at 59, and `evaluate` returns only when it has ended.
    const ended = new Promise((done) => film.addEventListener('ended', () => done(true), { once: true }))
    film.currentTime = film.duration - 1
    return film.play().then(() => ended)
  })
  await phone.back()
  await free.page.getByText('已订阅').waitFor()
  await free.page.getByText('100%').waitFor()
  expect(phone.errors).toEqual([])
  await phone.back()

  const paid = await openLesson('3001')
  await paid.lesson.getByText('购买观看完成版').tap()
  const sheet = await phone.page('minutia_detail_win', 'order_information_pop_frm')
  await sheet.getByText('余额支付').tap()
  await sheet.getByText('确认支付').tap()
  await phone.page('payment_result_win', 'payment_result_frm')
  await phone.back()
  // The open lesson has to drop its offer after the payment without being opened again.
  await expect.poll(() => paid.lesson.getByText('购买观看完成版').count()).toBe(0)
  await phone.back()
  await paid.page.getByText('已订阅').waitFor()
  await phone.close()
})

test('a live that is booked in its list is booked on the home feed as well', async () => {
  const phone = await PhoneDriver.open(browser, address, { login: true })
  const home = await phone.page('main', 'home_frm')
  // `text-is` takes the whole text, so a button with 已预约 does not match.
  const preview = home.locator('article', { has: home.locator('button:text-is("预约")') }).first()
  // The title is kept now, since `preview` is looked up anew at each use and would find another
  // live once this one is booked.
  const title = (await preview.locator('h3').textContent())?.trim() ?? ''
  await phone.route('/live_course_home')
  const lives = await phone.page('live_course_home_win', 'live_course_home_frm')
  const row = lives.locator('.card', { hasText: title })
  await row.getByText('预约', { exact: true }).tap()
  await row.getByText('已预约', { exact: true }).waitFor()
  await phone.back()
  await home.locator('article', { hasText: title }).getByText('已预约', { exact: true }).waitFor()
  expect(phone.errors).toEqual([])
  await phone.close()
})
