/*
 * Opens the window of own courses on a phone of its own and checks that one header filters two
 * frames, the courses and the lives. A filter is chosen in two taps, on its name in the header and
 * on an option, and the effect is polled from the cards.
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

test('own courses follow the filters of their header, and so do the lives beside them', async () => {
  const phone = await PhoneDriver.open(browser, address, { login: true })
  await phone.page('main', 'home_frm')
  await phone.route('/my_course')
  const header = await phone.page('my_course_win')
  const courses = await phone.page('my_course_win', 'my_healthy_course_frm')
  const choose = async (filter: string, option: string) => {
    await header.getByText(filter).tap()
    await phone.tap(`button:text-is("${option}")`)
  }
  const states = () => courses.locator('.card b').allTextContents()
  // Three different states before the choice show that the single one afterwards is the work of
  // the filter.
  await expect.poll(async () => new Set(await states()).size).toBe(3)
  await choose('学习进度', '已完成')
  await expect.poll(async () => [...new Set(await states())]).toEqual(['已学完'])

  await header.getByText('直播', { exact: true }).tap()
  const lives = await phone.page('my_course_win', 'my_living_course_frm')
  const count = () => lives.locator('.card').count()
  // Counted before the choice, as the measure for the shorter list.
  const all = await count()
  expect(all).toBeGreaterThan(1)
  await choose('课程来源', '好友赠送')
  await expect.poll(count).toBeLessThan(all)
  // Only the last choice counts, for the courses as well.
  await expect.poll(async () => new Set(await states()).size).toBeGreaterThan(1)
  await phone.close()
})
