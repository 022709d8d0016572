/*
 * Taps twice in quick succession and checks that the second tap does nothing to what the first has
 * brought about. The tests share one logged-in phone, opened in beforeAll, so each has to leave
 * the windows it opened: the next one starts from root and main. tapTwice and leave act on that
 * phone, and binOf uncovers the delete button of a row. The group runs once for each of two
 * pauses, and the tests after it turn to a swipe, a longer pause and a finger that stays down.
 */
import type { Browser, Frame, Locator } from 'playwright'
import { afterAll, beforeAll, describe, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '#tests/support/phone_driver'

let browser: Browser
let phone: PhoneDriver
let home: Frame

beforeAll(async () => {
  browser = await launchBrowser()
  phone = await PhoneDriver.open(browser, address, { login: true })
  home = await phone.page('main', 'home_frm')
})
afterAll(() => browser?.close())

/** Taps the same spot twice, whatever lies there by then, and waits for what comes of it. */
async function tapTwice(target: Locator, pause: number) {
  await target.evaluate((element) => element.scrollIntoView({ block: 'center' }))
  await phone.doubleTap(target, pause)
  // That nothing has happened gives no event to wait for. A full second lets an unwanted window or
  // toast appear before the caller looks once.
  await phone.host.waitForTimeout(1000)
}

/**
 * Presses back once and waits until the named frame has left the document, so that the next step
 * does not meet a window that is still closing. It takes the name of a window or of a popup's
 * frame, such as main/content_input_frm.
 */
async function leave(window: string) {
  await phone.back()
  await phone.host.waitForSelector(`iframe[name="${window}"]`, { state: 'detached' })
}

/** The button that a swipe over a page's first row reveals. */
async function binOf(page: Frame): Promise<Locator> {
  // The box is measured from the viewport of the main frame, even for a row inside an iframe, so
  // its numbers can go to the swipe as they are. A row at y 200 with a height of 80 is swiped
  // along y 240.
  const { y = 0, height = 0 } = (await page.locator('.swipe-row').first().boundingBox()) ?? {}
  await phone.swipe({ x: 190, y: y + height / 2 }, { x: 70, y: y + height / 2 })
  const bin = page.locator('.open').getByLabel('删除')
  // Waits until it lies still.
  await bin.tap({ trial: true })
  return bin
}

describe.each([150, 400])('the second of two taps, %i ms apart,', (pause) => {
  test('opens nothing on the page that the first has opened', async () => {
    await tapTwice(home.getByText('马上测测'), pause)
    expect(await phone.windows()).toEqual(['root', 'main', 'health_test_win'])
    await leave('health_test_win')
  })

  test('leaves the sheet alone that the first has opened', async () => {
    await phone.route('/my_balance')
    const wallet = await phone.page('my_balance_win', 'my_balance_frm')
    await wallet.getByRole('radio').first().tap()
    await tapTwice(wallet.getByText('确认充值'), pause)
    const sheet = 'my_balance_win/order_information_pop_frm'
    expect(await phone.host.frame({ name: sheet })?.getByText('确认支付').isVisible()).toBe(true)
    // The sheet goes before its window, as each press of the back key closes one layer.
    await leave(sheet)
    await leave('my_balance_win')
  })

  test('leaves open what the first has opened from the bar', async () => {
    const bar = await phone.page('main', 'navigation_bar_frm')
    await tapTwice(bar.getByText('发布'), pause)
    await phone.page('main', 'issue_type_pop_frm')
    // A single tap on the same button does close the popup, so the second of the quick taps would
    // have closed it too, had it counted.
    await bar.getByText('发布').tap()
    await phone.host.waitForSelector('iframe[name="main/issue_type_pop_frm"]', { state: 'detached' })
  })

  test('turns nothing back that the first has turned, and leaves the window open beneath the one that it has closed', async () => {
    await phone.route('/setting')
    const push = (await phone.page('setting_win', 'setting_frm')).getByRole('switch')
    // Read first instead of assumed: the phone is shared, so the run with the other pause finds
    // the switch as this one leaves it.
    const wasOn = await push.isChecked()
    await tapTwice(push, pause)
    expect(await push.isChecked()).toBe(!wasOn)
    await phone.route('/account_safety')
    await tapTwice((await phone.page('account_safety_win')).getByLabel('返回'), pause)
    // One window fewer, not two: account_safety_win has closed and setting_win is still there.
    expect(await phone.windows()).toEqual(['root', 'main', 'setting_win'])
    await leave('setting_win')
  })

  test('opens no neighbour of the row that the first has deleted', async () => {
    await phone.route('/my_collect')
    const collected = await phone.page('my_collect_win', 'my_collect_frm')
    // Counted anew in each run, since a deleted row stays deleted for the runs that follow.
    const count = await collected.locator('.swipe-row').count()
    await tapTwice(await binOf(collected), pause)
    expect(await collected.locator('.swipe-row').count()).toBe(count - 1)
    expect(await phone.windows()).toEqual(['root', 'main', 'my_collect_win'])
    await leave('my_collect_win')
  })

  test('opens nothing beneath the dialog that the first has answered', async () => {
    await phone.route('/my_attented_list')
    const followed = await phone.page('my_attented_list_win', 'my_attented_quick_search_list_frm')
    await phone.tap('text=秒查')
    // Waits until the frame of this tab stands at the left edge of the screen. binOf measures
    // where the row lies, and a swipe at a place measured while the frame still moves would miss
    // it.
    await expect.poll(() => followed.evaluate(() => frameElement?.getBoundingClientRect().left)).toBe(0)
    // This single tap only brings up the question. Its agreeing button is what gets tapped twice.
    await (await binOf(followed)).tap()
    await tapTwice(await phone.dialogButton('确定'), pause)
    expect(await phone.windows()).toEqual(['root', 'main', 'my_attented_list_win'])
    await leave('my_attented_list_win')
  })

  test('folds away none of the emoji that the first has unfolded', async () => {
    await phone.route('/content_input_pop')
    const box = await phone.page('main', 'content_input_frm')
    const emoji = box.getByLabel('表情', { exact: true })
    await tapTwice(emoji, pause)
    expect(await emoji.getAttribute('aria-expanded')).toBe('true')
    // The first press only folds them.
    await phone.back()
    await expect.poll(() => emoji.getAttribute('aria-expanded')).toBe('false')
    await leave('main/content_input_frm')
  })

  test('reaches nothing beneath the comment that the first has sent', async () => {
    await phone.route('/healthy_circle_detail', { healthyCircleId: 7001 })
    const name = 'healthy_circle_detail_win'
    await phone.page(name, 'healthy_circle_detail_frm')
    await phone.tap('button.field')
    const box = await phone.page(name, 'content_input_frm')
    await box.getByRole('textbox').fill('谢谢')
    await tapTwice(box.getByText('发送'), pause)
    const frames = await phone.host.evaluate(() => window.phone.windows.top?.frames.pages.length)
    // The one frame left is the page itself: the input has closed after sending, and the second
    // tap has opened it no second time.
    expect(frames).toBe(1)
    await leave(name)
  })

  test('takes back neither a booking nor its end', async () => {
    const live = home.locator('section', { hasText: '直播推荐' }).locator('article').first()
    // Each run turns the booking round, so the toast to expect depends on the state found here.
    const isBooked = await live.getByText('已预约', { exact: true }).isVisible()
    const toasts = (await phone.toasts()).length
    await tapTwice(live.getByRole('button'), pause)
    // Compares only the toasts that came after the count above. With 3 shown before, slice(3) must
    // hold exactly one; a second tap that counted would add the opposite message.
    expect((await phone.toasts()).slice(toasts)).toEqual([isBooked ? '已取消预约' : '预约成功'])
  })
})

test('a swipe is no tap: the button that it reveals takes the next one at once', async () => {
  await phone.route('/my_collect')
  const collected = await phone.page('my_collect_win', 'my_collect_frm')
  const rows = collected.locator('.swipe-row')
  const count = await rows.count()
  const { y = 0, height = 0 } = (await rows.first().boundingBox()) ?? {}
  // The finger goes down at x 345, leaves at 225, and the tap then falls at 345, where the bin has
  // come to lie. binOf is not used here, because it waits until the button is still and would hide
  // a delay.
  const edge = { x: 345, y: y + height / 2 }
  await phone.swipe(edge, { ...edge, x: 225 }, 3)
  await phone.host.touchscreen.tap(edge.x, edge.y)
  await expect.poll(() => rows.count()).toBe(count - 1)
  await leave('my_collect_win')
})

test('who taps a bin again as its question comes up has not answered it', async () => {
  await phone.route('/my_healthy_circle')
  const name = 'my_healthy_circle_win'
  const circle = await phone.page(name, 'my_healthy_circle_frm')
  const count = await circle.locator('article').count()
  // Scrolls the bin to where the dialog will have the button that agrees: the second tap falls on it.
  const bin = circle.getByRole('button', { name: '删除' }).last()
  // Scrolls by the distance between the bin and 410: with its top at 650, the page moves by 240.
  await bin.evaluate((element) => scrollBy(0, element.getBoundingClientRect().top - 410))
  await phone.doubleTap(bin, 800)
  const question = await phone.page(name, 'phone_relation_pop_frm')
  // Leaves time for a wrongly given answer to delete the article before they are counted.
  await phone.host.waitForTimeout(500)
  expect(await circle.locator('article').count()).toBe(count)
  await question.getByText('取消').tap()
  await leave(name)
})

test('a finger that is set down as a question comes has not answered it, however late it leaves', async () => {
  await phone.route('/setting')
  const setting = await phone.page('setting_win', 'setting_frm')
  const question = phone.host.getByRole('alertdialog')
  await setting.getByText('退出登录').tap()
  // The first round opens the dialog only to learn where its agreeing button lies, and cancels it.
  // In the second round the finger can then be set down there as soon as the dialog shows, without
  // a search for the button.
  const { x = 0, y = 0 } = (await (await phone.dialogButton('确定')).boundingBox()) ?? {}
  await phone.answerDialog('取消')
  const place = { x: x + 20, y: y + 20 }
  await setting.getByText('退出登录').tap()
  await question.waitFor()
  // A swipe that ends where it began is a finger held in place.
  await phone.swipe(place, place, 60)
  await phone.host.waitForTimeout(300)
  expect(await question.isVisible()).toBe(true)
  await phone.answerDialog('取消')
  await leave('setting_win')
})
