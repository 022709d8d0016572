/*
 * Checks what pages rely on to run together: a record that they share and that outlives a reload,
 * calls and answers between them, and a way out of a page whose script fails as it starts. The
 * tests with a phone open their own and look at the errors it has gathered before they close it.
 * The last test needs no browser, as it only reads the documents that the server sends.
 */
import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '../support/phone_driver.ts'

let browser: Browser

beforeAll(async () => {
  browser = await launchBrowser()
})
afterAll(() => browser.close())

test('pages share a record, call and answer each other, and find the record again', async () => {
  const phone = await PhoneDriver.open(browser, address, {
    settings: { page: 'fixtures/sharing_win' },
  })
  const opener = await phone.page('page')
  const count = () => opener.textContent('.count')
  expect(await count()).toBe('来访 0 次')

  const frame = await phone.page('page', 'asking_frm')
  expect(await frame.textContent('p')).toBe('你好，小岚')

  await opener.getByRole('button', { name: '选择' }).tap()
  const answering = await phone.page('answering_win')
  await answering.getByRole('button', { name: '来访' }).tap()
  await answering.getByRole('button', { name: '来访' }).tap()
  await vi.waitFor(async () => expect(await count()).toBe('来访 2 次'))

  await answering.getByRole('button', { name: '急救' }).tap()
  await vi.waitFor(async () => {
    // The answer holds U+2028, which older JavaScript takes for a line end inside a string
    // literal, so this also shows that the character arrives whole.
    expect(await opener.textContent('.chosen')).toBe('“急救”\u2028第二行')
    expect(await phone.windows()).toEqual(['page'])
  })

  // A reload drops what the pages hold in memory, so the 2 visits must come from the kept record.
  await phone.host.reload()
  expect(await (await phone.page('page')).textContent('.count')).toBe('来访 2 次')
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('pages into whose start an error has got can be left without a back key', async () => {
  const phone = await PhoneDriver.open(browser, address, { settings: { system: 'ios' }, login: true })
  // Puts a throw in front of the page's own script, for one request only: the next load gets the
  // script whole. The error carries the name of the page, which the check at the end reads back.
  const breakOnce = (page: string) =>
    phone.host.route(
      new RegExp(`/${page}-[^/]*\\.js`),
      async (route) => {
        const response = await route.fetch()
        // Keeps the broken script out of the browser's cache, from which a second load could
        // otherwise take it again.
        const headers = { ...response.headers(), 'cache-control': 'no-store' }
        await route.fulfill({
          response,
          headers,
          body: `throw new Error('${page}');${await response.text()}`,
        })
      },
      { times: 1 },
    )
  const pages = () => phone.host.evaluate(() => window.phone.windows.pages.map(({ element }) => element.name))
  // Has to come before the page is opened, since a route catches only requests made after it is
  // set.
  await breakOnce('mine_frm')
  const mine = await phone.page('main', 'mine_frm')
  const before = await pages()

  await breakOnce('setting_frm')
  await phone.route('/setting')
  await (await phone.page('setting_win', 'setting_frm')).getByText('返回').tap()
  await breakOnce('purchase_type_pop_frm')
  await phone.route('/purchase_type_pop')
  await (await phone.page('main', 'purchase_type_pop_frm')).getByText('返回').tap()
  await expect.poll(pages).toEqual(before)

  await phone.tap('[data-type=my]')
  await mine.getByText('重新加载').tap()
  await mine.getByText('我的').first().waitFor()
  // Exactly one error for each broken page, in the order of opening: the second load of mine_frm
  // has added none.
  expect(phone.errors.map((error) => /Error: (\w+)/.exec(error)?.[1])).toEqual([
    'mine_frm',
    'setting_frm',
    'purchase_type_pop_frm',
  ])
  await phone.close()
})

test.each([
  ['index.html', false],
  ['popup/choose_gender_pop_frm.html', false],
  ['common/document_protocol_frm.html', true],
])('only a page with texts loads what cleans them: %s, %s', async (page, hasTexts) => {
  const document = await (await fetch(`${address}widget/pages/${page}`)).text()
  expect(document.includes('/markup-')).toBe(hasTexts)
})
