/*
 * Walks through the app with keys in place of the finger, apart from a few jumps by route or
 * direct focus. After each step it asks which page holds the visible focus: closing a window must
 * give the focus back to what opened it, and covered pages must not receive it. `place` reads the
 * focus, and `tabTo` presses Tab until the wanted words are reached and reports the pages passed.
 * The steps build on one another, since each starts where the last one left the focus.
 */
import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '../support/phone_driver'

let browser: Browser

beforeAll(async () => {
  browser = await launchBrowser()
})
afterAll(() => browser.close())

/** More than any page of this journey has to reach. */
const longestWay = 100

test('the keyboard alone opens an article, comes back to it, changes tabs and pays, and never leaves what is seen', async () => {
  const phone = await PhoneDriver.open(browser, address, { login: true })
  await phone.page('main')

  /** The page that has the focus, and the words of what it is on there. */
  const place = () =>
    phone.host.evaluate(() => {
      // When the focus is inside a frame, the outer document names the frame itself as active, so
      // the element has to be sought within it.
      const page = document.activeElement
      const element =
        page instanceof HTMLIFrameElement && page.contentDocument?.querySelector(':focus-visible')
      // Drops the window's number, so `setting_win_4/setting_frm` would read
      // `setting_win/setting_frm`. A focus outside the frames, or one that is not visible, gives
      // an empty array.
      return element ? [page.name.replace(/_\d+\b/, ''), element.ariaLabel ?? element.textContent.trim()] : []
    })
  /** Walks on until something begins with these words. Answers in which pages it has been. */
  async function tabTo(words: string): Promise<string[]> {
    // A set keeps the order of first visits and no repeats, so the callers compare the way as well
    // as the pages.
    const pages = new Set<string>()
    // The focus may go round in circles, so the steps are limited.
    for (let step = 0; step < longestWay; step++) {
      await phone.host.keyboard.press('Tab')
      const [page, text] = await place()
      if (page) pages.add(page)
      if (text?.startsWith(words)) return [...pages]
    }
    throw new Error(`The keyboard has not come to ${words}, but to ${[...pages].join()}.`)
  }
  const press = (key: string) => phone.host.keyboard.press(key)

  expect(await tabTo('新家庭测血压')).toEqual(['main/home_frm'])
  expect(await tabTo('全部资讯')).toEqual(['main/home_frm'])
  await press('Enter')
  const news = await phone.page('news_information_win', 'news_information_frm')
  await press('PageDown')
  await expect.poll(() => news.evaluate(() => scrollY)).toBeGreaterThan(0)
  await tabTo('新家庭测血压')
  // Remembered to be compared after the article is closed.
  const article = await place()
  await press('Enter')
  const text = await phone.topPage('consultation_video_deatil_frm', 4)
  await text.locator('img[tabindex]').first().focus()
  const picture = await place()
  await press('Enter')
  await phone.topPage('preview_pop_frm', 4)
  await press('Escape')
  // The preview must be gone before the focus is looked at and the next Escape pressed.
  await phone.host.waitForSelector('iframe[name$="/preview_pop_frm"]', { state: 'detached' })
  await expect.poll(place).toEqual(picture)
  await press('Escape')
  await expect.poll(place).toEqual(article)
  await press('Escape')
  await expect.poll(place).toEqual(['main/home_frm', '全部资讯'])

  await tabTo('语音助手')
  await tabTo('发布')
  await press('Enter')
  await phone.page('main', 'issue_type_pop_frm')
  expect(await tabTo('文字')).toEqual(['main/navigation_bar_frm', 'main/issue_type_pop_frm'])
  await press('Enter')
  const form = await phone.page('publish_healthy_circle_message_win', 'publish_healthy_circle_message_frm')
  const words = form.getByRole('textbox')
  await words.focus()
  // Half of the text is typed before another window covers the form. The other half must follow it
  // without a new focus, which shows that the caret kept its place.
  await phone.host.keyboard.type('散步')
  await phone.route('/setting')
  await phone.page('setting_win', 'setting_frm')
  await phone.back()
  await expect
    .poll(place)
    .toEqual(['publish_healthy_circle_message_win/publish_healthy_circle_message_frm', ''])
  await phone.host.keyboard.type('半小时')
  expect(await words.inputValue()).toBe('散步半小时')
  await tabTo('提交')
  await press('Enter')
  await expect.poll(() => phone.windows()).toEqual(['root', 'main'])

  expect(await tabTo('健康圈')).toEqual(['main/home_frm', 'main/navigation_bar_frm'])
  await press('Enter')
  // An inert page cannot take the focus; before this, Tab could still enter the page that is being
  // left.
  await phone.host.waitForFunction(() => document.querySelector<HTMLElement>('.slot')?.inert)
  expect(await tabTo('心脑健康')).toEqual(['main/navigation_bar_frm', 'main/health_circle_frm'])

  await phone.route('/video_course_detail', { courseId: 3001 })
  await phone.topPage('video_course_detail_frm', 3)
  await tabTo('购买')
  await press('Enter')
  await phone.topPage('order_information_pop_frm', 3)
  // The course page beneath the order sheet must not appear on the way.
  expect(await tabTo('余额支付')).toEqual(['video_course_detail_win/order_information_pop_frm'])
  await press('Space')
  await tabTo('确认支付')
  await press('Enter')
  await phone.page('payment_result_win', 'payment_result_frm')

  // Four presses in a row must find no page with the focus, first while the app is left, then
  // while a dialog is open.
  const staysOut = async () => {
    for (let step = 0; step < 4; step++) {
      await press('Tab')
      expect(await place()).toEqual([])
    }
  }
  await phone.host.evaluate(() => window.phone.leaveApp())
  await staysOut()
  await phone.host.evaluate(() => window.phone.enterApp())
  // `void` drops the dialog's promise; otherwise `evaluate` would wait for an answer that nobody
  // gives.
  await phone.host.evaluate(() => void window.phone.dialogs.ask({ buttons: ['确定', '取消'] }))
  await phone.dialogButton('取消')
  await staysOut()
  await phone.close()
})
