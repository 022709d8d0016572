import type { Browser } from 'playwright'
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
    expect((await asked()).includes('resume')).toBe(system === 'ios')
    await control('关闭').tap()
    await expect.poll(async () => (await asked()).at(-1)).toBe('stop')
    expect(await control('关闭').count()).toBe(0)
  },
)

test('a film fills the screen however the phone is turned, and the back key brings it back into its page', async () => {
  const page = await openPlayers()
  const film = page.locator('.film').first()
  const size = async () => {
    const box = await film.locator('video').boundingBox()
    return [box?.width, box?.height]
  }
  await film.getByRole('button', { name: '全屏' }).tap()
  await phone.turn()
  await expect.poll(size).toEqual([812, 375])

  await phone.turn()
  await phone.back()
  await expect.poll(size).toEqual([375, 211])
  await phone.back()
  await expect.poll(() => phone.windows()).toEqual(['root', 'main'])
})
