/*
 * Tests the main window: its tab bar, the publish chooser, and what opens from there, such as
 * forms, web pages and the scanner. One logged-in phone serves all the tests in turn, so each has
 * to leave the windows at root and main and the screen at its usual size. Quick taps are made
 * inside the page in one go, to reach states that lie between a tap and its answer. The outcome is
 * then polled, or looked at after a fixed wait where something must not happen.
 */
import type { Browser, Frame, Locator } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '#tests/support/phone_driver'

let browser: Browser
let phone: PhoneDriver
let bar: Frame

beforeAll(async () => {
  browser = await launchBrowser()
  phone = await PhoneDriver.open(browser, address, { login: true, settings: { top: '40' } })
  bar = await phone.page('main', 'navigation_bar_frm')
})
afterAll(() => browser?.close())

const soon = { interval: 20 }
const windows = () => expect.poll(() => phone.windows(), soon)

/** Taps so quickly that nothing can answer in between. */
const tapQuickly = (page: Frame, ...selectors: string[]) =>
  page.evaluate((all) => {
    // click() returns after its handlers have run, so the loop leaves no gap for a timer or a
    // message. A selector that finds nothing is skipped in silence.
    for (const selector of all) document.querySelector<HTMLElement>(selector)?.click()
  }, selectors)
const tapBar = (...types: string[]) => tapQuickly(bar, ...types.map((type) => `[data-type=${type}]`))

/** The frame of the tab that is really shown, and what the bar marks. */
const shown = () =>
  expect.poll(async () => {
    const frame = await phone.host.evaluate(() => {
      const slots = [...document.querySelectorAll('[data-name=main] .slot')]
      // The visible tab is the slot whose left edge is at 0; rounding lets 0.3 pass, but a slot
      // still sliding at 12 gives no match and the poll goes on.
      const slot = slots.find((each) => Math.round(each.getBoundingClientRect().x) === 0)
      return slot?.querySelector('iframe')?.name
    })
    const marked = await bar.locator('.selected').allTextContents()
    // The frame comes first and the marked entries follow: ['main/home_frm', '首页', '发布'] is home
    // with the chooser open.
    return [frame, ...marked.map((text) => text.trim())]
  }, soon)

const openChooser = async () => {
  await tapBar('issue')
  return phone.page('main', 'issue_type_pop_frm')
}
const chooserIsOpen = async () => phone.host.frame({ name: 'main/issue_type_pop_frm' }) !== null
/** By then popups have opened, which come half a second late, and late answers have arrived. */
const settled = () => phone.host.waitForTimeout(600)

test('no tab scrolls beneath the clock of the phone', async () => {
  for (const name of ['home_frm', 'quick_search_frm', 'health_circle_frm', 'mine_frm']) {
    const tab = await phone.page('main', name)
    const placesUnderClock = await tab.evaluate(() => {
      // Makes even a short page scroll by 300 pixels; it is taken back below, since later tests
      // use the same tabs.
      document.body.style.paddingBottom = '1000px'
      const found = [300, 200, 0].map((offset) => {
        window.scrollTo(0, offset)
        // The point lies within the top 40 pixels. What stays put there has its top at 0, while
        // content scrolled beneath the clock would give another value, such as -300.
        return document.elementFromPoint(180, 20)?.getBoundingClientRect().top
      })
      document.body.style.paddingBottom = ''
      return found
    })
    expect(placesUnderClock, name).toEqual([0, 0, 0])
  }
})

test('of several quick taps the last one counts, for the bar and for the tab', async () => {
  await tapBar('quickSearch', 'my')
  // A late popup or answer to the first tap could still change the tab, so the check waits for it.
  await settled()
  await shown().toEqual(['main/mine_frm', '我的'])
  await tapBar('my', 'healthy', 'quickSearch')
  await shown().toEqual(['main/quick_search_frm', '秒查'])
})

test('what moves on a tab rests while nobody sees it', async () => {
  const home = await phone.page('main', 'home_frm')
  const moves = () =>
    expect.poll(() =>
      home.evaluate(() => document.getAnimations().some((each) => each.playState === 'running')),
    )
  await moves().toBe(true)
  await phone.route('/setting')
  await moves().toBe(false)
  await phone.back()
  await moves().toBe(true)
  await phone.host.evaluate(() => window.phone.leaveApp())
  await moves().toBe(false)
  await phone.host.evaluate(() => window.phone.enterApp())
  await moves().toBe(true)
})

test('the publish chooser opens and closes without leaving the tabs stuck', async () => {
  await tapBar('issue', 'issue')
  // The popup would come late, so a check made at once would pass without proving anything.
  await settled()
  expect(await chooserIsOpen()).toBe(false)
  await tapBar('home')
  await shown().toEqual(['main/home_frm', '首页'])

  const chooser = await openChooser()
  // While the chooser is open the bar doesn't switch tabs: home stays shown and marked.
  await tapBar('my', 'quickSearch')
  await shown().toEqual(['main/home_frm', '首页', '发布'])
  await tapQuickly(chooser, '.veil', '.veil')
  await shown().toEqual(['main/home_frm', '首页'])
  await expect.poll(chooserIsOpen, soon).toBe(false)

  await openChooser()
  await phone.tap('button:text("视频")')
  await windows().toEqual(['root', 'main', 'publish_healthy_circle_message_win'])
  await phone.page('publish_healthy_circle_message_win')
  const params = () => phone.host.evaluate(() => window.phone.windows.top?.page.pageParam())
  expect(await params()).toMatchObject({ publishType: 'video' })
  await expect.poll(chooserIsOpen, soon).toBe(false)
  await phone.back()
  await tapBar('my')
  await shown().toEqual(['main/mine_frm', '我的'])
})

test('tabs, forms and the field that is written in follow a phone that is unfolded or shares its screen', async () => {
  const resize = (width: number, height: number) => phone.host.setViewportSize({ width, height })
  // Left edge, bottom edge and width, the values that tell whether an element follows the window.
  // An element without a box gives [0, 0, 0].
  const place = async (element: Locator) => {
    const { x = 0, y = 0, width = 0, height = 0 } = (await element.boundingBox()) ?? {}
    return [x, Math.round(y + height), width]
  }
  const barPlace = () => expect.poll(() => place(phone.host.locator('[name="main/navigation_bar_frm"]')))
  await tapBar('my')
  await shown().toEqual(['main/mine_frm', '我的'])
  // The chooser is still on its way, to a place in the smaller window.
  await tapBar('issue')
  await resize(700, 812)
  await barPlace().toEqual([0, 812, 700])
  const chooser = phone.host.locator('[name="main/issue_type_pop_frm"]')
  await expect.poll(async () => (await place(chooser))[2]).toBe(700)
  await tapBar('issue')
  await expect.poll(chooserIsOpen).toBe(false)
  await shown().toEqual(['main/mine_frm', '我的'])

  await phone.route('/personal_info')
  const form = await phone.topPage('personal_info_frm', 3)
  const text = form.locator('textarea')
  await text.tap()
  // The lower screen stands for an open keyboard; the field that is written in must end up above
  // the save button, and that button within the 480 pixels.
  await resize(375, 480)
  const button = form.getByRole('button', { name: '保存' })
  await expect.poll(async () => (await place(button))[1]).toBeLessThan(480)
  const top = (await button.boundingBox())?.y
  await expect.poll(async () => (await place(text))[1]).toBeLessThan(top ?? 0)
  // Who scrolls on stays there when the keyboard gets lower.
  const height = await form.evaluate(() => (scrollTo(0, 0), innerHeight))
  await resize(375, 500)
  // scrollY is read after the frame has grown, as before that it would still be the 0 set above.
  await form.waitForFunction((before) => innerHeight > before, height)
  expect(await form.evaluate(() => scrollY)).toBe(0)
  await resize(375, 480)
  // At the end of its page, a field can't come up that far: the window must not be drawn along.
  await text.evaluate((field) => field.scrollIntoView())
  expect(await place(phone.host.locator('[name="personal_info_win"]'))).toEqual([0, 480, 375])

  await phone.back()
  await barPlace().toEqual([0, 480, 375])
  await resize(375, 812)
  await barPlace().toEqual([0, 812, 375])
})

test('a web page shows its title, and the arrow goes back in it before it closes', async () => {
  const live = (id: number) => `${address}service/live/${id}`
  await phone.route(live(4001))
  const header = await phone.page('web_page_win')
  await header.getByText('换季护心').waitFor()

  // The frame object outlasts navigation inside it, so it serves for the second page and for the
  // way back.
  const web = phone.host.frame({ name: 'web_page_win/web_page_frm' })
  await web?.evaluate((next) => void (location.href = next), live(4002))
  await web?.getByRole('heading', { name: '肩颈放松' }).waitFor()
  await header.getByLabel('返回').tap()
  await web?.getByRole('heading', { name: '换季护心' }).waitFor()
  // The first arrow used up a step in the frame's history and closed nothing; with none left, the
  // second closes the window.
  expect(await phone.windows()).toEqual(['root', 'main', 'web_page_win'])
  await header.getByLabel('返回').tap()
  await windows().toEqual(['root', 'main'])
})

test('the scanner reads a picture of the album, and goes away without a camera', async () => {
  await tapBar('home')
  const home = await phone.page('main', 'home_frm')
  await home.getByRole('button', { name: '扫一扫' }).tap()
  await phone.page('qr_code_scan_control_win', 'qr_code_scan_control_frm')
  await phone.tap('text=从相册选择')
  await phone.answerDialog('取消')
  await phone.host.getByText('图片识别失败，请检查图片是否正确').waitFor()
  await phone.answerDialog('确定')
  await phone.tap('text=从相册选择')
  // What is typed into the dialog stands for the content of the chosen picture. The scanner
  // follows it to health_test_win and is itself gone from the windows.
  await phone.host.getByRole('alertdialog').getByRole('textbox').fill('lanwei://health_test')
  await phone.answerDialog('确定')
  await windows().toEqual(['root', 'main', 'health_test_win'])
  await phone.back()

  await phone.set({ permissions: { camera: 'ask' } })
  await home.getByRole('button', { name: '扫一扫' }).tap()
  // With the camera set to ask, opening the scanner brings up a question; a refusal must close its
  // window again.
  await phone.answerDialog('拒绝')
  await windows().toEqual(['root', 'main'])
})
