import type { WindowEntry } from '@/router/entry'
import { popupRequest, windowRequest } from '@/router/request'
import { popupTables, windowTables } from '@/router/tables'
import { launchBrowser, PhoneDriver } from '#tests/support/phone_driver'
import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, inject, test } from 'vitest'

let browser: Browser
let phone: PhoneDriver

beforeAll(async () => {
  browser = await launchBrowser()
  // With a carrier, the one-key login stays on its own page.
  phone = await PhoneDriver.open(browser, inject('address'), { login: true, settings: { apps: 'carrier' } })
  await phone.page('main', 'navigation_bar_frm')
})
afterAll(() => browser.close())

const soon = { timeout: 5000, interval: 10 }

const windows = Object.entries<Record<string, WindowEntry>>(windowTables).flatMap(([page, table]) =>
  Object.entries(table).map(([key, entry]) => ({
    key,
    page,
    title: entry.title,
    request: windowRequest(page, key, entry, {}),
  })),
)
/** The start page asks for consent by itself, and its window closes with the app alone. */
const walked = windows.filter(({ key }) => key !== 'start_consent_agreement')
const pagesWithTitle = ['normal_header_win', 'top_nav_header_win']
/** Its frame names the topic in place of the table's title. */
const renamed = ['course_topic_list']

/** So many windows load side by side. */
const atOnce = 20

async function checkWindow(name: string, { key, page, title, request }: (typeof windows)[number]) {
  const header = await phone.page(name)
  expect(header.url(), key).toContain(`/pages/header/${page}.html`)
  if (title && pagesWithTitle.includes(page) && !renamed.includes(key)) {
    await expect.poll(() => header.locator('header').textContent(), soon).toContain(title)
  }
  const { frame, frameGroup } = request.pageParam
  const content = frameGroup ? frameGroup.frames[0] : frame
  await phone.host.waitForSelector(`iframe[name="${name}/${content?.name}"]`, { state: 'attached' })
}

test('every window key opens its window under its header, and one back press closes it', async () => {
  for (let first = 0; first < walked.length; first += atOnce) {
    const opened = walked.slice(first, first + atOnce)
    for (const { key } of opened) await phone.route(`/${key}`)
    const stack = async () => (await phone.windows()).slice(2)
    await expect.poll(stack, soon).toHaveLength(opened.length)

    const names = await stack()
    const nameOf = ({ request }: (typeof opened)[number]) =>
      names.find((name) => name.replace(/_\d+$/, '') === request.name) ?? request.name
    await Promise.all(opened.map((one) => checkWindow(nameOf(one), one)))

    for (const name of names.toReversed()) {
      await phone.back()
      await expect.poll(stack, { ...soon, message: name }).toEqual(names.slice(0, names.indexOf(name)))
    }
  }
})

test('every popup key opens its frame in the top window', async () => {
  // Some popups close themselves when their opener tells them nothing.
  await phone.host.evaluate(() => {
    const seen = new Set<string>()
    new MutationObserver((changes) => {
      for (const node of changes.flatMap((change) => [...change.addedNodes])) {
        if (node instanceof HTMLElement)
          for (const page of node.querySelectorAll('iframe')) seen.add(page.name)
      }
      document.documentElement.dataset.seen = [...seen].join(' ')
    }).observe(document.body, { childList: true, subtree: true })
  })
  await phone.route('/user_info')
  await phone.page('user_info_win')

  const popups = Object.values(popupTables).flatMap((table) => Object.entries(table))
  const expected = popups.flatMap(([key, entry]) =>
    // The tab bar is open already, and the chooser opens by its button alone: both belong to the main window.
    'inMain' in entry ? [] : [`user_info_win/${popupRequest(key, entry, {}).name}`],
  )
  for (const [key] of popups) await phone.route(`/${key}`)
  const seen = () => phone.host.evaluate(() => document.documentElement.dataset.seen?.split(' '))
  await expect.poll(seen, soon).toEqual(expect.arrayContaining(expected))
})
