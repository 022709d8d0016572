/*
 * Checks that what a user removes or reads on one page also disappears from the pages beneath it:
 * collected items, followed diseases and unread messages. Every test logs in on a phone of its own
 * and goes back through windows that stayed open, so the counts there show whether they were
 * brought up to date. The swipes are real finger paths, aimed by the place of the first row on the
 * screen.
 */
import type { Browser, Frame } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '../support/phone_driver.ts'

let browser: Browser
beforeAll(async () => {
  browser = await launchBrowser()
})
afterAll(() => browser.close())

const firstRow = (page: Frame) => page.locator('.swipe-row').first()

/** Draws the finger along the page's first row. */
async function swipeRow(phone: PhoneDriver, page: Frame, from: number, to: number) {
  // The box is measured from the corner of the main view even for a row inside a frame, so its
  // numbers serve as finger positions. A row that is not visible has no box, and both values
  // become 0.
  const { y = 0, height = 0 } = (await firstRow(page).boundingBox()) ?? {}
  // Runs along the middle of the row with a slight slant: a row at 100 with a height of 80 is
  // crossed from 140 to 143.
  await phone.swipe({ x: from, y: y + height / 2 }, { x: to, y: y + height / 2 + 3 })
}

test('what is collected is found again, and a swipe takes it out', async () => {
  const phone = await PhoneDriver.open(browser, address, {
    login: true,
    settings: { system: 'ios' },
  })
  await phone.page('main')
  await phone.route('/drug_detail', { id: 23_010 })
  await phone.tap('button:has-text("收藏")')
  await expect.poll(() => phone.toasts()).toEqual(['收藏成功!'])
  await phone.back()

  await phone.route('/my_collect')
  const all = await phone.page('my_collect_win', 'my_collect_frm')
  const drug = all.locator('.swipe-row', { hasText: '氨溴索口服溶液' })
  await expect.poll(() => drug.count()).toBe(1)
  await phone.tap('nav button:text-is("药品")')
  const drugs = await phone.page('my_child_collect_win', 'my_child_collect_frm')
  await expect.poll(() => firstRow(drugs).textContent()).toContain('氨溴索口服溶液')
  // A move of 120 to the left opens the row, and only the opened row's button is tapped next.
  await swipeRow(phone, drugs, 190, 70)
  await phone.tap('.open [aria-label="删除"]')
  await expect.poll(() => firstRow(drugs).textContent()).not.toContain('氨溴索口服溶液')
  await phone.back()
  // The list of everything was open beneath the drugs and must have lost the item too.
  await expect.poll(() => drug.count()).toBe(0)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('a swipe over a followed disease opens its row, and one to the right the tab beside it', async () => {
  const phone = await PhoneDriver.open(browser, address, { login: true })
  await phone.page('main')
  await phone.route('/my_attented_list')
  const followed = await phone.page('my_attented_list_win', 'my_attented_quick_search_list_frm')
  await phone.tap('text=秒查')
  // The left edge of the page's own frame tells which tab is shown: 0 when it fills the screen,
  // 375 when it has moved one width to the right.
  const left = () => followed.evaluate(() => frameElement?.getBoundingClientRect().left)
  await expect.poll(left).toBe(0)
  const count = await followed.locator('.swipe-row').count()

  await swipeRow(phone, followed, 190, 130)
  // The swipe of 60 to the left belongs to the row, so the tabs must not have moved.
  expect(await left()).toBe(0)
  await phone.tap('.open [aria-label="删除"]')
  // Removing a followed disease asks first, and the row goes only after the answer.
  await phone.answerDialog('确定')
  await expect.poll(() => followed.locator('.swipe-row').count()).toBe(count - 1)
  // A long move of 300 to the right changes the tab instead.
  await swipeRow(phone, followed, 40, 340)
  await expect.poll(left).toBe(375)
  expect(phone.errors).toEqual([])
  await phone.close()
})

test('messages that were read leave the message centre, and at last the dot on the own tab', async () => {
  const phone = await PhoneDriver.open(browser, address, { login: true })
  await (await phone.page('main', 'navigation_bar_frm')).getByText('我的').tap()
  const own = await phone.page('main', 'mine_frm')
  const dot = own.locator('.messages i')
  await expect.poll(() => dot.count()).toBe(1)
  await own.getByLabel('消息').tap()
  const centre = await phone.page('message_win', 'message_frm')
  const badges = centre.locator('.category em')
  // Three categories have unread messages. Reading the one system message leaves two, and marking
  // all as read leaves none.
  await expect.poll(() => badges.count()).toBe(3)
  await centre.getByText('系统消息').tap()
  await phone.tap('text=健康测测上新')
  // Polls the name of the uppermost window, as opening and closing take time.
  const top = () => expect.poll(async () => (await phone.windows()).at(-1))
  await top().toContain('test_by_myself_win')
  await phone.back()
  await top().toBe('normal_message_win')
  await phone.back()
  await expect.poll(() => badges.count()).toBe(2)

  await phone.tap('text=一键已读')
  await expect.poll(() => badges.count()).toBe(0)
  // The dot is on the page beneath the message centre, which has not been closed, so it must
  // vanish without a return to it.
  await expect.poll(() => dot.count()).toBe(0)
  // One comparison holds both lists, so a failure shows the toasts and the errors together.
  expect([await phone.toasts(), phone.errors]).toEqual([['消息已读'], []])
  await phone.close()
})
