import { utimes } from 'node:fs/promises'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { launchBrowser, PhoneDriver } from '#tests/support/phone_driver'
import { sourcePages } from '../../tools/dev.ts'
import { startServer } from '../../tools/server.ts'

test('a change in the service starts it anew, and nobody is logged out', async () => {
  const server = await startServer({ pages: sourcePages, port: 0 })
  const ask = async (path: string, fields?: Record<string, string>, token = '') => {
    const answer = await fetch(`${server.address}api/common/v1/auth/${path}`, {
      method: fields ? 'POST' : 'GET',
      headers: { authorization: `Bearer ${token}` },
      body: fields && new URLSearchParams(fields),
    })
    return (await answer.json()) as { data: { token: string; nickname: string } | null }
  }
  const logIn = async (account: string) => {
    const { data } = await ask('token', { account, type: 'verify_code', password: '123456' })
    return data?.token
  }
  const [known, registered] = [await logIn('13800000000'), await logIn('13911112222')]
  const names = () =>
    Promise.all(
      [known, registered].map(async (token) => (await ask('user', undefined, token)).data?.nickname),
    )
  const [first] = await names()
  await ask('user/update', { nickname: '小禾' }, known)
  await ask('user/update', { nickname: '新来的' }, registered)
  expect(await names()).toEqual(['小禾', '新来的'])

  const now = new Date()
  await utimes(join(import.meta.dirname, '../../service/content/people.ts'), now, now)
  await expect.poll(names).toEqual([first, '新来的'])
  await server.close()
})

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
  await expect.poll(() => untouched(login).catch(() => 'yes')).toBeUndefined()
  await (await phone.page('login_win', 'login_frm')).getByText('获取验证码').waitFor()
  expect(await untouched(home)).toBe('yes')
  expect(phone.errors).toEqual([])
  await browser.close()
  await server.close()
})
