import {
  chromium,
  type Browser,
  type Frame,
  type Locator,
  type Page,
  type Request,
  type Route,
} from 'playwright'
import type { ModuleCall } from '../../phone/phone.ts'
import type { Settings } from '../../phone/settings.ts'
import { findBrowser } from '../../tools/setup.mjs'
import { patience } from './patience.ts'

export interface PhoneOptions {
  /** Settings for the phone's address, such as `{ system: 'ios', page: 'fixtures/lists_frm' }`. */
  settings?: Record<string, string>
  size?: { width: number; height: number }
  /** The very first run of the app: without it, the user has agreed to the terms in an earlier one. */
  firstRun?: boolean
  /** Logs in the service's demo account before the app starts. */
  login?: boolean
}

/** What earlier runs left on the phone, by key. */
async function earlierRuns(address: string, { firstRun, login }: PhoneOptions): Promise<[string, string][]> {
  const left: [string, string][] = []
  if (!firstRun) left.push(['preference:_gd$ConsentAgreementStatus', '{"consentType":"agree"}'])
  if (login) {
    const answer = await fetch(`${address}api/common/v1/auth/token`, {
      method: 'POST',
      body: new URLSearchParams({ account: '13800000000', password: 'health123', type: 'password' }),
    })
    const { data } = (await answer.json()) as { data: { token: string } }
    left.push(['credential:_gd$UserToken', JSON.stringify({ token: `Bearer ${data.token}` })])
  }
  return left
}

interface Point {
  x: number
  y: number
}

export const launchOptions = {
  executablePath: findBrowser(),
  // An app's pages may play before the first tap; a browser would wait for it.
  args: ['--autoplay-policy=no-user-gesture-required'],
}

export const launchBrowser = (): Promise<Browser> => chromium.launch(launchOptions)

/** So many milliseconds a page takes no tap once it has started, and once anything on it has come or gone at once. */
const pageRest = 500

/** Waits until a page that is there takes taps. */
const rested = (page: Frame) =>
  page.waitForFunction((rest) => {
    const began = performance.getEntriesByName('rest').pop()?.startTime ?? 0
    return performance.now() > began + rest
  }, pageRest)

/** The bar and the tabs of the main window come one after another. */
const mainFrames = ['navigation_bar_frm', 'home_frm', 'quick_search_frm', 'health_circle_frm', 'mine_frm']

/** A running phone in a browser, driven as a finger and a tester would. */
export class PhoneDriver {
  /** Uncaught errors and console errors of all pages. */
  readonly errors: string[] = []
  /** What the pages have asked the service for, and not heard of yet. */
  private readonly requests = new Set<Request>()

  private constructor(readonly host: Page) {
    host.on('pageerror', (error) => this.errors.push(error.stack ?? error.message))
    host.on('console', (message) => {
      if (message.type() === 'error') this.errors.push(`${message.text()} (${message.location().url})`)
    })
    host.on('request', (request) => request.url().includes('/api/') && this.requests.add(request))
    host.on('requestfinished', (request) => this.requests.delete(request))
    host.on('requestfailed', (request) => this.requests.delete(request))
  }

  /** Opens the app in a phone of its own: nothing is left of other runs. */
  static async open(browser: Browser, address: string, options: PhoneOptions = {}): Promise<PhoneDriver> {
    const { settings = {}, size = { width: 375, height: 812 } } = options
    const context = await browser.newContext({ viewport: size, hasTouch: true })
    // The test has a time limit of its own.
    context.setDefaultNavigationTimeout(0)
    const host = await context.newPage()
    const driver = new PhoneDriver(host)
    await host.addInitScript(
      (entries) => {
        if (window.parent !== window || sessionStorage.getItem('prepared')) return
        sessionStorage.setItem('prepared', 'yes')
        for (const [key, text] of entries) localStorage.setItem(key, text)
      },
      await earlierRuns(address, options),
    )
    await host.goto(
      `${address}?${new URLSearchParams({ motion: 'off', launch: 'off', apps: '', ...settings })}`,
    )
    return driver
  }

  /** The document of a window, or of one of its frames, as soon as its page is revealed and takes taps. */
  async page(window: string, frame = ''): Promise<Frame> {
    const found = await this.revealed(frame ? `${window}/${frame}` : window)
    await this.settled()
    return found
  }

  private async revealed(name: string): Promise<Frame> {
    const element = await this.host.waitForSelector(`iframe[name="${name}"]`, { state: 'attached' })
    const found = await element.contentFrame()
    if (!found) throw new Error(`The page ${name} closed while it was opening.`)
    await found.waitForFunction(
      () => document.body?.firstElementChild && !document.querySelector('.page-stage, .popup:empty'),
    )
    await rested(found)
    return found
  }

  /** Waits once for each main window until it is whole: its bar and tabs are there, with what they load. */
  private async settled(): Promise<void> {
    const main = await this.host.$('iframe[name="main"]:not([data-settled])')
    if (!main) return
    for (const frame of mainFrames) await this.revealed(`main/${frame}`)
    while (this.requests.size > 0) await this.host.waitForTimeout(20)
    await main.evaluate((element) => element.setAttribute('data-settled', ''))
  }

  /** The page in the top one of so many windows: those of which several may be open bear a time in their names. */
  async topPage(frame: string, windows: number): Promise<Frame> {
    await this.host.waitForFunction((count) => window.phone.windows.names.length === count, windows)
    return this.page((await this.windows()).at(-1) ?? '', frame)
  }

  /** Opens what a route key or a link leads to, as any page of the app would. */
  async route(path: string, params: Record<string, unknown> = {}): Promise<void> {
    const call = 'root__func$route'
    await this.host.waitForFunction((name) => window.phone.windows.pages[0]?.listeners.has(name), call)
    await this.raise(call, { args: [path, params], timestamp: Date.now() })
  }

  /**
   * Opens a page by its path below "pages/" in the running app: as a window, if it is one, else as the frame of a
   * window in which popups open too.
   */
  async openPage(path: string, params: Record<string, unknown> = {}): Promise<Frame> {
    await this.page('main')
    const name = path.split('/').at(-1) ?? path
    const url = `widget://pages/${path}.html`
    const isWindow = name.endsWith('_win')
    const request = isWindow
      ? { name, url, pageParam: params }
      : {
          name: 'opened_win',
          url: 'widget://pages/header/empty_header_win.html',
          pageParam: { frame: { name, url, pageParam: params } },
        }
    await this.host.evaluate((wanted) => window.phone.windows.open(wanted), request)
    return this.page(request.name, isWindow ? '' : name)
  }

  /**
   * Taps the first match in the top window, looking through its frames from the front to its own page, but for the
   * tabs beside the one shown. Waits for one, since windows and popups take their time to open.
   */
  async tap(selector: string): Promise<void> {
    for (const start = Date.now(); Date.now() - start < patience; await this.host.waitForTimeout(50)) {
      const names = await this.host.evaluate(() =>
        window.phone.windows.pagesOf(window.phone.windows.top).flatMap(({ element }) => {
          const { left, right } = element.getBoundingClientRect()
          return right > 0 && left < innerWidth ? [element.name] : []
        }),
      )
      // Whatever is beneath the loading overlay can't be reached.
      if (names.some((name) => name.endsWith('/loading_model_frm'))) continue
      for (const name of names.toReversed()) {
        const frame = this.host.frame({ name })
        const found = frame?.locator(selector).first()
        // A popup that is just closing may take its frame away meanwhile.
        if (!frame || !found || !(await found.isVisible().catch(() => false))) continue
        await rested(frame)
        return found.tap()
      }
    }
    throw new Error(`Nothing in the top window matches ${selector}.`)
  }

  /**
   * Taps the same place twice, as users do who are used to a mouse, or in a hurry: so many milliseconds apart, however
   * busy the machine is.
   */
  async doubleTap(target: Locator, gap = 250): Promise<void> {
    const box = await target.boundingBox()
    if (!box) throw new Error('What is to be tapped twice is not in sight.')
    const place = { x: box.x + box.width / 2, y: box.y + box.height / 2 }
    const fingers = await this.host.context().newCDPSession(this.host)
    const began = Date.now()
    for (const time of [began, began + gap]) {
      await this.host.waitForTimeout(Math.max(0, time - Date.now()))
      const timestamp = time / 1000
      await fingers.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [place], timestamp })
      await fingers.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp })
    }
    await fingers.detach()
  }

  /** Draws a finger over the screen, the quicker the fewer steps it takes. */
  async swipe(from: Point, to: Point, steps = 10): Promise<void> {
    const fingers = await this.host.context().newCDPSession(this.host)
    const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: Point[]) =>
      fingers.send('Input.dispatchTouchEvent', { type, touchPoints })
    await send('touchStart', [from])
    for (let step = 1; step <= steps; step++) {
      const between = (start: number, end: number) => start + ((end - start) * step) / steps
      await send('touchMove', [{ x: between(from.x, to.x), y: between(from.y, to.y) }])
      await this.host.waitForTimeout(16)
    }
    await send('touchEnd', [])
    await fingers.detach()
  }

  /** Names of the open windows, from bottom to top. */
  windows(): Promise<string[]> {
    return this.host.evaluate(() => window.phone.windows.names)
  }

  /** Holds the phone the other way: upright or sideways. */
  async turn(): Promise<void> {
    const { width = 0, height = 0 } = this.host.viewportSize() ?? {}
    await this.host.setViewportSize({ width: height, height: width })
  }

  back(): Promise<void> {
    return this.host.evaluate(() => window.phone.back())
  }

  /** Has the service answer this phone's next request to the path so, or never. */
  answerNext(path: string, answer?: { status?: number; code?: number; message?: string }): Promise<unknown> {
    const isMeant = ({ pathname }: URL) => pathname.endsWith(`/${path}`)
    const reply = async (request: Route) => {
      const { status = 200, code = status, message = '' } = answer ?? {}
      if (answer) await request.fulfill({ status, json: { code, message, data: null } })
    }
    return this.host.route(isMeant, reply, { times: 1 })
  }

  /** Changes facts, permissions, fixed module answers … of the running phone. */
  set(settings: Partial<Settings>): Promise<void> {
    return this.host.evaluate((changes) => window.phone.set(changes), settings)
  }

  /** Raises an event of the phone, such as "appintent". */
  raise(name: string, payload?: unknown): Promise<void> {
    return this.host.evaluate(([event, value]) => window.phone.raise(event, value), [name, payload] as const)
  }

  /** Texts of all toasts so far. */
  toasts(): Promise<string[]> {
    return this.host.evaluate(() => window.phone.dialogs.toasts)
  }

  /** A button of the phone's own dialog, as soon as that takes taps. */
  async dialogButton(name: string): Promise<Locator> {
    const button = this.host.getByRole('alertdialog').getByRole('button', { name, exact: true })
    await button.waitFor()
    await this.host.waitForTimeout(pageRest)
    return button
  }

  /** Taps a button of the phone's own dialog, and waits until the page beneath takes taps again. */
  async answerDialog(name: string): Promise<void> {
    await (await this.dialogButton(name)).tap()
    // The page hears of the answer a little later, and rests from then on.
    await this.host.waitForTimeout(pageRest + 100)
  }

  /** Chooses in the phone's album, by names such as "照片 2" or "视频 1". */
  async choose(...media: string[]): Promise<void> {
    const tap = (name: string) => this.host.getByRole('button', { name, exact: true }).tap()
    for (const name of media) await tap(name)
    await tap(`完成(${media.length})`)
  }

  moduleCalls(module: string): Promise<ModuleCall[]> {
    return this.host.evaluate(
      (name) => window.phone.moduleCalls.filter((call) => call.module === name),
      module,
    )
  }

  /** Tracked events with their properties. */
  async analytics(): Promise<Record<string, unknown>[]> {
    const calls = await this.moduleCalls('sensorsAnalytics')
    return calls.filter((call) => call.operation === 'track').map((call) => call.params)
  }

  async screenshot(path: string): Promise<void> {
    await this.host.locator('#screen').screenshot({ path })
  }

  close(): Promise<void> {
    return this.host.context().close()
  }
}
