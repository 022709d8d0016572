/*
 * Walks through the app as a visitor who is not logged in, in one browser and on one phone that is
 * opened before the test. The route runs from a long list through a disease's page to its film on
 * the whole screen, then back step by step. Pages settle on their own time, so most checks poll
 * until the value is right.
 */
import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '../support/phone_driver.ts'

let browser: Browser
let phone: PhoneDriver

beforeAll(async () => {
  browser = await launchBrowser()
  phone = await PhoneDriver.open(browser, address)
  await phone.page('main', 'home_frm')
})
afterAll(() => browser?.close())

const windows = () => expect.poll(() => phone.windows())

test('a visitor reads a long category to its end, and watches the film of a disease on the whole screen', async () => {
  await phone.route('/search_sickness')
  const shelf = await phone.page('search_sickness_win', 'search_sickness_frm')
  await shelf.getByRole('button', { name: '消化内科' }).tap()
  const rows = shelf.getByRole('heading', { level: 3 })
  await expect.poll(() => rows.first().textContent()).toBe('慢性胃炎')
  // Rows arrive in steps up to 27. Each count must be reached before the next swipe, and the swipe
  // after the last one brings up the closing line.
  for (const count of [10, 20, 27]) {
    await expect.poll(() => rows.count()).toBe(count)
    await rows.last().scrollIntoViewIfNeeded()
    await phone.swipe({ x: 250, y: 600 }, { x: 250, y: 300 })
  }
  await shelf.getByText('暂无更多').waitFor()

  await shelf.getByRole('button', { name: '心血管内科' }).tap()
  await shelf.getByText('高血压', { exact: true }).tap()
  const disease = await phone.topPage('disease_detail_frm', 4)
  const film = disease.locator('section video')
  await disease.locator('section').getByRole('button', { name: '播放', exact: true }).tap()
  await disease.locator('section').getByRole('button', { name: '全屏' }).tap()
  await expect.poll(() => disease.evaluate(() => innerWidth)).toBe(812)
  // Nothing of the page lies over it.
  expect(
    await film.evaluate((element) => {
      // The points lie near the top and bottom edges of the turned screen; anything covering the
      // player there would be hit instead.
      const player = element.parentElement
      return [5, 360].map((y) => player?.contains(document.elementFromPoint(400, y)))
    }),
  ).toEqual([true, true])
  // The first step back only leaves the whole screen, and the film plays on. The next one closes
  // the page.
  await phone.back()
  await expect.poll(() => disease.evaluate(() => innerWidth)).toBe(375)
  expect(await film.evaluate((element) => (element as HTMLVideoElement).paused)).toBe(false)

  await phone.back()
  await windows().toEqual(['root', 'main', 'search_sickness_win'])
})
