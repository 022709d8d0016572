import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { WindowEntry } from '@/router/entry'
import { popupRequest, windowRequest } from '@/router/request'
import { popupTables, windowTables } from '@/router/tables'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '#tests/support/phone_driver'

let browser: Browser

beforeAll(async () => {
  browser = await launchBrowser()
})
afterAll(() => browser.close())

async function start(): Promise<PhoneDriver> {
  // Without a carrier, the page of the one-key login would open another login page. Without a picture, the page that
  // cuts one out would close.
  const settings = { apps: 'carrier', 'FNImageClip.open': '{"result":{}}' }
  const phone = await PhoneDriver.open(browser, address, { login: true, settings })
  await phone.page('main', 'navigation_bar_frm')
  return phone
}

const soon = { interval: 10 }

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

async function checkWindow(phone: PhoneDriver, name: string, opened: (typeof windows)[number]) {
  const { key, page, title, request } = opened
  const header = await phone.page(name)
  expect(header.url(), key).toContain(`/pages/header/${page}.html`)
  if (title && pagesWithTitle.includes(page) && !renamed.includes(key)) {
    await expect.poll(() => header.locator('header').textContent(), soon).toContain(title)
  }
  const { frame, frameGroup } = request.pageParam
  const content = frameGroup ? frameGroup.frames[0] : frame
  await phone.host.waitForSelector(`iframe[name="${name}/${content?.name}"]`, { state: 'attached' })
}

/** Opens windows one over the other, and goes back through them. */
async function walk(opened: typeof windows) {
  const phone = await start()
  const stack = async () => (await phone.windows()).slice(2)
  for (const { key } of opened) await phone.route(`/${key}`)
  await expect.poll(stack, soon).toHaveLength(opened.length)

  const names = await stack()
  for (const one of opened) {
    const name = names.find((each) => each.replace(/_\d+$/, '') === one.request.name)
    await checkWindow(phone, name ?? one.request.name, one)
  }
  // The carrier's question would take the first press.
  await phone.host.evaluate(() => window.phone.dialogs.back())
  for (let left = names.length - 1; left >= 0; left--) {
    await phone.back()
    await expect.poll(stack, { ...soon, message: names[left] }).toEqual(names.slice(0, left))
  }
  await phone.close()
}

/** A hundred windows take a slow machine its time. */
const walkTime = { timeout: 600_000 }

test(
  'every window key opens its window under its header, and one back press closes it',
  walkTime,
  async () => {
    const phones = [0, 1, 2, 3]
    const shares = phones.map((phone) => walked.filter((_window, place) => place % phones.length === phone))
    await Promise.all(shares.map(walk))
  },
)

test('every popup key opens its frame in the top window', async () => {
  const phone = await start()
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
    // The tab bar is open already, and the chooser opens by its button alone: both belong to the main window. The loading
    // overlay opens for work that is under way.
    'inMain' in entry || 'overWork' in entry ? [] : [`user_info_win/${popupRequest(key, entry, {}).name}`],
  )
  for (const [key] of popups) await phone.route(`/${key}`)
  const seen = () => phone.host.evaluate(() => document.documentElement.dataset.seen?.split(' '))
  await expect.poll(seen, soon).toEqual(expect.arrayContaining(expected))
})
