/*
 * Drives a page with a video through full screen on a phone in a browser, and checks what ends it:
 * the back key, or another window that comes to lie over it. The tests share one browser, while
 * each opens its own phone through openFilms and closes it at the end. The helpers that openFilms
 * returns read the state afresh at each call, so the tests can poll them until it has settled.
 */
import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '#tests/support/phone_driver'

let browser: Browser

beforeAll(async () => {
  browser = await launchBrowser()
})
afterAll(() => browser.close())

async function openFilms(settings: Record<string, string>) {
  const phone = await PhoneDriver.open(browser, address, { settings })
  const page = await phone.openPage('fixtures/players_frm')
  // A video is no longer paused as soon as it is told to play, so its time must have passed 0 as
  // well.
  const film = () =>
    page.evaluate(() => {
      const video = document.querySelector('video')!
      return { plays: !video.paused && video.currentTime > 0, height: video.clientHeight }
    })
  const isUpright = () => phone.host.evaluate(() => document.body.classList.contains('upright'))
  // Returns only once the video is 812 high, against 211 in its place on the page, so no back
  // press can come too early.
  const fill = async () => {
    await page.getByRole('button', { name: '全屏' }).first().tap()
    await vi.waitFor(async () => expect((await film()).height).toBe(812))
  }
  // The film runs before a test goes on: a later "plays: false" means that it was stopped.
  await vi.waitFor(async () => expect((await film()).plays).toBe(true))
  return { phone, film, isUpright, fill }
}

test.each(['android', 'ios'])('the back key first ends full screen (%s)', async (system) => {
  const { phone, film, isUpright, fill } = await openFilms({ system })
  await fill()
  expect(await isUpright()).toBe(false)

  await phone.back()
  await vi.waitFor(async () => expect(await film()).toEqual({ plays: true, height: 211 }))
  expect([await isUpright(), await phone.windows()]).toEqual([true, ['root', 'main', 'opened_win']])
  await phone.back()
  await vi.waitFor(async () => expect(await phone.windows()).toEqual(['root', 'main']))
  await phone.close()
})

test('a film in full screen that another window covers is found paused, small and upright', async () => {
  const { phone, film, isUpright, fill } = await openFilms({})
  await fill()
  await phone.route('/news_information')
  await phone.page('news_information_win')
  await vi.waitFor(async () => expect(await film()).toEqual({ plays: false, height: 211 }))
  await phone.back()
  await vi.waitFor(async () => expect(await phone.windows()).toEqual(['root', 'main', 'opened_win']))
  expect([await film(), await isUpright()]).toEqual([{ plays: false, height: 211 }, true])
  await phone.back()
  await vi.waitFor(async () => expect(await phone.windows()).toEqual(['root', 'main']))
  await phone.close()
})
