/*
 * Starts the built app under many conditions and checks which windows end up open: a first run,
 * full storage, links, notifications, old engines. The tests share one browser, while `start` puts
 * a new phone with storage of its own into `phone`, which is closed after the test. Most checks
 * poll the window names from bottom to top, since windows open and close some time after what
 * causes them. The last test needs no phone and reads the built scripts instead.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Browser } from 'playwright'
import { afterAll, afterEach, beforeAll, expect, inject, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver, type PhoneOptions } from '#tests/support/phone_driver'

let browser: Browser
let phone: PhoneDriver

beforeAll(async () => {
  browser = await launchBrowser()
})
afterEach(() => phone.close())
afterAll(() => browser.close())

const start = async (options: PhoneOptions = {}) => {
  phone = await PhoneDriver.open(browser, address, options)
}
/**
 * Gives a polling matcher, not the names: what follows it is tried again until it holds, and must
 * be awaited.
 */
const openWindows = () => expect.poll(() => phone.windows())

test('the app asks for consent until the user agrees, and never again', async () => {
  const consent = ['root', 'start_consent_agreement_win']
  await start({ firstRun: true })
  await phone.page('start_consent_agreement_win', 'start_consent_agreement_frm')
  await phone.tap('button:text("不同意")')
  // Refusing closes even the root window. The reload then stands for the next start, which has to
  // ask again, as nothing has been agreed to.
  await openWindows().toEqual([])

  await phone.host.reload()
  await openWindows().toEqual(consent)
  await phone.page('start_consent_agreement_win', 'start_consent_agreement_frm')
  await phone.tap('a')
  await openWindows().toEqual([...consent, 'document_protocol_win'])
  await (await phone.page('document_protocol_win')).getByText('隐私政策和用户协议').waitFor()
  await (
    await phone.page('document_protocol_win', 'document_protocol_frm')
  )
    .getByText('我们收集的信息')
    .waitFor()
  await phone.back()
  await openWindows().toEqual(consent)
  await phone.tap('button.agree')
  await openWindows().toEqual([...consent, 'main'])

  // The phone's storage outlives a reload, so the consent window must be missing this time.
  await phone.host.reload()
  await openWindows().toEqual(['root', 'main'])
})

test('the main window comes back when the back key closes it while it loads', async () => {
  await start()
  await phone.page('main')
  // As the back key does while no page of the window listens to it.
  await phone.host.evaluate(() => window.phone.windows.close('main'))
  await openWindows().toEqual(['root', 'main'])
})

test('a browser without room to keep anything keeps nobody from agreeing and logging in', async () => {
  await start({ firstRun: true, settings: { apps: 'carrier' } })
  // Fills the storage with pieces of 4194304 characters, then half of that, down to 1, and keeps
  // each that fits. Leaving the keys aside, room for 10 characters would take the pieces of 8 and
  // 2, and refuse those of 4 and 1.
  await phone.host.evaluate(() => {
    localStorage.clear()
    for (let size = 2 ** 22; size >= 1; size /= 2) {
      try {
        localStorage.setItem(`${size}`, 'x'.repeat(size))
      } catch {
        // A smaller piece may still fit.
      }
    }
  })
  await phone.host.reload()
  await phone.page('start_consent_agreement_win', 'start_consent_agreement_frm')
  await phone.tap('button.agree')
  await phone.page('main', 'navigation_bar_frm')
  await phone.tap('text=秒查')
  await phone.answerDialog('登录')
  // The login is read from the tracked events, because a full storage may hold no token to look
  // for.
  const isLoggedIn = async () => (await phone.analytics()).some(({ event }) => event === 'login')
  await expect.poll(isLoggedIn).toBe(true)
  expect(phone.errors).toEqual([])
})

test('a notification that opens the app opens what it is about', async () => {
  await start({ login: true })
  // An event reaches only pages that already listen. The root page having its "offline" listener
  // is the sign that it is ready to be told of the notification.
  await phone.host.waitForFunction(() => window.phone.windows.pages[0]?.listeners.has('offline'))
  const value = { extra: { type: 'href', param: { href: 'lanwei://about_us' } } }
  await phone.raise('noticeclicked', { value })
  await openWindows().toEqual(['root', 'main', 'about_us_win'])
})

test('a link from the clipboard waits for the login', async () => {
  await start({ settings: { apps: 'carrier' } })
  await phone.page('main', 'navigation_bar_frm')
  await phone.host.evaluate(() => window.phone.openLink('lanwei://video_detail?videoId=3'))
  await phone.tap('text=秒查')
  await phone.answerDialog('登录')
  // The film's window bears a number in its name, so only the pattern can be compared. It must not
  // open before the login is done.
  await openWindows().toEqual(['root', 'main', expect.stringMatching(/^video_detail_win_\d+$/)])
  expect(await phone.analytics()).toContainEqual({
    event: 'login',
    properties: { login_id: expect.any(Number), login_type: 'oneKey' },
  })
})

test('links from outside open the web and the app, and run nothing', async () => {
  await start({ login: true })
  await phone.page('main', 'navigation_bar_frm')
  // URL parsers strip the space before "data:", so that link still counts as one and must be
  // refused like the others.
  for (const link of ['javascript:alert(1)', ' data:text/html,lanwei', 'file:///etc/passwd']) {
    await phone.route(link)
  }
  // Routed last, the app's own link shows that the earlier ones have had their turn. Once its
  // window is gone again, only the first two remain: none of the three has opened anything.
  await phone.route('lanwei://start_consent_agreement')
  await phone.tap('button.agree')
  await openWindows().toEqual(['root', 'main'])

  // The same server under another host name is another origin, so the app has to treat this
  // address as a foreign site.
  const site = address.replace('localhost', '127.0.0.1')
  await phone.route(`${site}#/live/5`)
  await openWindows().toEqual(['root', 'main', 'web_page_win'])
  await phone.host.waitForSelector(`iframe[src="${site}#/live/5"]`, { state: 'attached' })
})

test('a profile opened from a profile leaves the first one where it was', async () => {
  await start({ login: true })
  await phone.page('main', 'navigation_bar_frm')
  await phone.route('/user_info', { userId: 1 })
  // The same user again must not open a second window: the list below holds `user_info_win` once.
  // Only user 2, further down, gets another one, with a number in its name.
  await phone.route('/user_info', { userId: 1 })
  await phone.route('/my_fans_list', { userId: 1 })
  const fans = ['root', 'main', 'user_info_win', 'my_fans_list_win']
  await openWindows().toEqual(fans)
  await phone.route('/user_info', { userId: 2 })
  await openWindows().toEqual([...fans, expect.stringMatching(/^user_info_win_\d+$/)])

  const users = () =>
    phone.host.evaluate(() =>
      window.phone.windows.pages.flatMap((page) =>
        page.frameName === 'user_info_frm' ? [page.pageParam().userId] : [],
      ),
    )
  await expect.poll(users).toEqual([1, 2])
  // Five windows are open here. Each step back closes the top one, so 4, 3 and then 2 names are
  // left.
  for (const left of [4, 3, 2]) {
    await phone.back()
    await openWindows().toEqual(fans.slice(0, left))
  }
})

/** What Chromium 88 and iOS 15 lack. */
const newerBuiltIns = {
  'Array.prototype': ['at', 'findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced', 'with'],
  'String.prototype': ['at', 'isWellFormed', 'toWellFormed'],
  'Uint8Array.prototype.__proto__': ['at', 'findLast', 'findLastIndex', 'toReversed', 'toSorted', 'with'],
  Object: ['hasOwn', 'groupBy'],
  Map: ['groupBy'],
  Promise: ['try', 'withResolvers'],
  URL: ['canParse', 'parse'],
  AbortSignal: ['any', 'timeout'],
  'Crypto.prototype': ['randomUUID'],
  window: ['structuredClone', 'reportError'],
}

test('the app starts, logs in, plays a film and opens a web page in the oldest engines', async () => {
  await start({ settings: { apps: 'carrier' } })
  // An init script runs only in documents loaded after it was added, hence the reload below. It
  // runs in each frame before the page's own scripts, so these never see the removed functions.
  await phone.host.addInitScript((all) => {
    // The phone around the pages may use them.
    if (window.parent === window) return
    for (const [path, names] of Object.entries(all)) {
      // Walks the path from `window`: "Array.prototype" leads to `window.Array` and then to its
      // `prototype`. Deleting a name that the browser lacks does no harm.
      const holder = path.split('.').reduce<object>((value, name) => Reflect.get(value, name), window)
      for (const name of names) Reflect.deleteProperty(holder, name)
    }
  }, newerBuiltIns)
  await phone.host.reload()
  await phone.page('main', 'home_frm')
  await phone.tap('text=秒查')
  await phone.answerDialog('登录')
  await openWindows().toEqual(['root', 'main'])

  await phone.route('/selfSave_emergency_home', { videoType: 'emergency' })
  const film = (await phone.topPage('selfSave_emergency_home_frm', 3)).locator('video').first()
  const isPaused = () => film.evaluate((video) => (video as HTMLVideoElement).paused)
  await expect.poll(isPaused).toBe(false)

  await phone.route(`${address.replace('localhost', '127.0.0.1')}#/live/5`)
  await openWindows().toHaveLength(4)
  expect(phone.errors).toEqual([])
})

test('no pattern looks behind, which throws in iOS 15', () => {
  const folder = join(inject('folder'), 'app/assets')
  const scripts = readdirSync(folder).filter((name) => name.endsWith('.js'))
  // With no scripts found, the next check would pass without having read anything.
  expect(scripts).not.toEqual([])
  // Finds "(?<=" and "(?<!", but not named groups such as "(?<year>".
  expect(scripts.filter((name) => /\(\?<[=!]/.test(readFileSync(join(folder, name), 'utf8')))).toEqual([])
})
