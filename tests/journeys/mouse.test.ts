import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '#tests/support/phone_driver'

let browser: Browser

beforeAll(async () => {
  browser = await launchBrowser()
})
afterAll(() => browser.close())

test('a mouse pulls a list at both ends, and its wheel loads the next part, but only one', async () => {
  const settings = { page: 'fixtures/lists_frm' }
  const phone = await PhoneDriver.open(browser, address, { settings, size: { width: 375, height: 500 } })
  const page = await phone.page('page')
  const { mouse } = phone.host
  const rows = page.getByText('每天十分钟')
  const pull = async (by: number) => {
    await mouse.move(180, 300)
    await mouse.down()
    await mouse.move(180, 300 + by, { steps: 10 })
    await mouse.up()
  }
  await expect.poll(() => rows.count()).toBe(10)
  await mouse.move(180, 300)
  await mouse.wheel(0, 5000)
  await expect.poll(() => rows.count()).toBe(20)
  // The list would load on for as long as it took its own growth for the wheel.
  await phone.host.waitForTimeout(1000)
  expect(await rows.count()).toBe(20)

  await page.evaluate(() => scrollTo(0, document.body.scrollHeight))
  await pull(-250)
  await expect.poll(() => rows.count()).toBe(25)
  await page.evaluate(() => scrollTo(0, 0))
  await pull(250)
  await expect.poll(() => rows.count()).toBe(10)
  await phone.close()
})
