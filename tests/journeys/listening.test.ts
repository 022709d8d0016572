/*
 * Plays tracks, lessons and films on a phone and checks what goes on sounding when windows change,
 * under which login a lesson is reported, and which sound gives way to another. The browser is
 * shared, while each test puts a fresh phone into the shared variable, which is closed after the
 * test. The player's buttons are sought in the host page and not in a frame, because they outlast
 * the window that started the sound. Their name tells the state: 暂停 is offered while the sound
 * plays, 播放 while it rests.
 */
import type { Browser, Locator } from 'playwright'
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '#tests/support/phone_driver'

let browser: Browser
let phone: PhoneDriver

beforeAll(async () => {
  browser = await launchBrowser()
})
afterEach(() => phone.close())
afterAll(() => browser.close())

/**
 * Stores the phone in the shared variable before it opens the fixture, so that afterEach can close
 * it even if the page fails to open.
 */
async function openPlayers(settings: Record<string, string> = {}) {
  phone = await PhoneDriver.open(browser, address, { settings })
  return phone.openPage('fixtures/listening_frm')
}

test.each(['android', 'ios'])(
  'on %s a track goes on over the home tab until it is closed there',
  async (system) => {
    await openPlayers({ system })
    const control = (name: string) => phone.host.getByRole('button', { name, exact: true })
    await control('暂停').waitFor()
    await phone.back()
    await expect.poll(() => phone.windows()).toEqual(['root', 'main'])

    const asked = async () => (await phone.moduleCalls('audioStreamer')).map(({ operation }) => operation)
    await control('暂停').tap()
    await control('播放').tap()
    await control('暂停').waitFor()
    // Playing on goes through resume on ios, while on android that operation must not turn up.
    expect((await asked()).includes('resume')).toBe(system === 'ios')
    await control('关闭').tap()
    await expect.poll(async () => (await asked()).at(-1)).toBe('stop')
    expect(await control('关闭').count()).toBe(0)
  },
)

test('a lesson that plays on under another user is not filed as theirs', async () => {
  phone = await PhoneDriver.open(browser, address, { login: true })
  const reporters: (string | undefined)[] = []
  // Listening starts before the lesson opens, or its first report could be missed. A request
  // without the header adds undefined, which would count as another user below.
  phone.host.on('request', (request) => {
    if (request.url().includes('study-record')) reporters.push(request.headers().authorization)
  })
  await phone.route('/minutia_detail', { courseSectionId: 300703 })
  await expect.poll(() => reporters.length).toBeGreaterThan(0)

  await phone.route('/login')
  const login = await phone.page('login_win', 'login_frm')
  await login.getByLabel('手机号').fill('13912345678')
  await login.getByText('获取验证码').tap()
  await login.getByLabel('验证码').fill('123456')
  await login.locator('.tick').tap()
  await login.getByRole('button', { name: '登录', exact: true }).tap()
  await expect.poll(() => phone.windows()).toEqual(['root', 'main'])
  await phone.host.getByRole('button', { name: '暂停', exact: true }).tap()
  await phone.host.getByRole('button', { name: '播放', exact: true }).waitFor()
  // A pause is reported at once.
  await phone.host.waitForTimeout(500)
  // Reports under one login collapse to a single entry; one sent with the new login would make the
  // size 2.
  expect(new Set(reporters).size).toBe(1)
})

test('a lesson and a film silence each other, whichever begins, but a muted film silences nothing', async () => {
  phone = await PhoneDriver.open(browser, address, { login: true })
  const control = (name: string) => phone.host.getByRole('button', { name, exact: true })
  await phone.route('/minutia_detail', { courseSectionId: 300703 })
  await control('暂停').waitFor()

  await phone.route('/video_detail', { videoId: 2001 })
  const film = (await phone.topPage('video_detail_frm', 4)).locator('video')
  const isPaused = () => film.evaluate((video: HTMLVideoElement) => video.paused)
  await control('播放').waitFor()
  expect(await isPaused()).toBe(false)

  await control('播放').tap()
  await control('暂停').waitFor()
  await expect.poll(isPaused).toBe(true)

  await film.evaluate((video: HTMLVideoElement) => {
    // Muted before it plays, so that no moment of sound can silence the lesson.
    video.muted = true
    return video.play()
  })
  // Time for a pause to be reported.
  await phone.host.waitForTimeout(300)
  // 暂停 was on show already, so without the delay this wait would pass before the film could have
  // any effect.
  await control('暂停').waitFor()
  await film.evaluate((video: HTMLVideoElement) => void (video.muted = false))
  await control('播放').waitFor()
  expect(await isPaused()).toBe(false)

  await phone.route(`${address}service/live/4002`)
  const live = phone.host.frameLocator('[name="web_page_win/web_page_frm"]').locator('video')
  await live.waitFor()
  // The lesson has to sound again before the live film starts, else there would be nothing for it
  // to silence.
  await control('播放').tap()
  await control('暂停').waitFor()
  await live.evaluate((video: HTMLVideoElement) => video.play())
  await control('播放').waitFor()
  await control('播放').tap()
  await expect.poll(() => live.evaluate((video: HTMLVideoElement) => video.paused)).toBe(true)
})

test('a film fills the screen however the phone is turned, and the back key brings it back into its page', async () => {
  const page = await openPlayers()
  const film = page.locator('.film').first()
  const size = async (of: Locator) => {
    const box = await of.boundingBox()
    return [box?.width, box?.height]
  }
  await film.getByRole('button', { name: '全屏' }).tap()
  await phone.turn()
  await expect.poll(() => size(film.locator('video'))).toEqual([812, 375])

  // Upright again, the phone shares its screen with another app.
  await phone.host.setViewportSize({ width: 375, height: 500 })
  await phone.back()
  await expect.poll(() => size(film)).toEqual([375, 211])
  // The page must take the height of the shared screen, not the one it had before the turn.
  await expect.poll(() => page.evaluate(() => innerHeight)).toBe(500)
  await phone.back()
  await expect.poll(() => phone.windows()).toEqual(['root', 'main'])
})
