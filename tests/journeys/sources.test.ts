import { utimes } from 'node:fs/promises'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { launchBrowser, PhoneDriver } from '#tests/support/phone_driver'
import { sourcePages } from '../../tools/dev.ts'
import { startServer } from '../../tools/server.ts'

test('served from its sources, the app runs, and a page that has loaded a changed one loads anew alone', async () => {
  const server = await startServer({ pages: sourcePages, port: 0 })
  const browser = await launchBrowser()
  const phone = await PhoneDriver.open(browser, server.address)
  const home = await phone.page('main', 'home_frm')
  await phone.route('/login')
  const login = await phone.page('login_win', 'login_frm')
  const untouched = (page: typeof home) => page.evaluate(() => document.body.dataset.untouched)
  for (const page of [home, login]) await page.evaluate(() => (document.body.dataset.untouched = 'yes'))

  const now = new Date()
  await utimes(join(import.meta.dirname, '../../src/scripts/account/useVerifyCode.ts'), now, now)
  await expect.poll(() => untouched(login).catch(() => 'yes'), { timeout: 10_000 }).toBeUndefined()
  await (await phone.page('login_win', 'login_frm')).getByText('获取验证码').waitFor()
  expect(await untouched(home)).toBe('yes')
  expect(phone.errors).toEqual([])
  await browser.close()
  await server.close()
})
