import type { Browser } from 'playwright'
import { cp, mkdir, mkdtemp, readdir, realpath, rm, symlink, utimes } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { pathToFileURL } from 'node:url'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { launchBrowser, PhoneDriver } from '#tests/support/phone_driver'
import type { RunningServer } from '../../tools/server.ts'

const root = resolve(import.meta.dirname, '../..')
/** The sources that are changed here: whoever works in the real ones under `npm run dev` would lose what is open there. */
let copy: string
let server: RunningServer
let browser: Browser

async function copySources() {
  // Vite hears of changes by real paths, and on a Mac the folder for temporary files is a link.
  copy = await mkdtemp(join(await realpath(tmpdir()), 'sources-'))
  for (const part of ['src', 'phone', 'service', 'tests', 'tools', 'package.json', 'tsconfig.json'])
    await cp(join(root, part), join(copy, part), { recursive: true })
  // Not one link for all packages: Vite keeps what it makes of them in this folder, and `npm run dev` has its own there.
  const packages = join(root, 'node_modules')
  await mkdir(join(copy, 'node_modules'))
  for (const name of await readdir(packages))
    if (!name.startsWith('.'))
      await symlink(join(packages, name), join(copy, 'node_modules', name), 'junction')
}

const load = (file: string): Promise<unknown> => import(pathToFileURL(join(copy, file)).href)
/** Has the running server see a change in a source. */
async function touch(file: string) {
  const now = new Date()
  await utimes(join(copy, file), now, now)
}

beforeAll(async () => {
  await copySources()
  const { sourcePages } = (await load('tools/dev.ts')) as typeof import('../../tools/dev.ts')
  const { startServer } = (await load('tools/server.ts')) as typeof import('../../tools/server.ts')
  server = await startServer({ pages: sourcePages, port: 0 })
  browser = await launchBrowser()
})
afterAll(async () => {
  await browser?.close()
  await server?.close()
  // Vite ends a little later, and Windows keeps what is still watched.
  await rm(copy, { recursive: true, force: true, maxRetries: 5 })
})

test('a change in the service starts it anew, and nobody is logged out', async () => {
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

  await touch('service/content/people.ts')
  await expect.poll(names).toEqual([first, '新来的'])
})

test('served from its sources, the app runs, and a page that has loaded a changed one loads anew alone', async () => {
  const phone = await PhoneDriver.open(browser, server.address)
  const home = await phone.page('main', 'home_frm')
  await phone.route('/login')
  const login = await phone.page('login_win', 'login_frm')
  const untouched = (page: typeof home) => page.evaluate(() => document.body.dataset.untouched)
  for (const page of [home, login]) await page.evaluate(() => (document.body.dataset.untouched = 'yes'))

  await touch('src/scripts/account/useVerifyCode.ts')
  await expect.poll(() => untouched(login).catch(() => 'yes')).toBeUndefined()
  await (await phone.page('login_win', 'login_frm')).getByText('获取验证码').waitFor()
  expect(await untouched(home)).toBe('yes')
  expect(phone.errors).toEqual([])
})
