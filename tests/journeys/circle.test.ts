/*
 * Drives one logged-in phone with the iOS setting through the health circle: a post is read page
 * by page, a late comment answered in its thread, and then the author's and a fan's pages are
 * opened on top. The steps form one chain, since each window is opened from the one before it, and
 * the way back has to close them singly. The locators on the post are reused after the thread has
 * closed, so they read what the post shows then.
 */
import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '../support/phone_driver.ts'

let browser: Browser
beforeAll(async () => {
  browser = await launchBrowser()
})
afterAll(() => browser?.close())

test('a user reads a post to its last comment, answers one, and goes from its author to a fan and all the way back', async () => {
  const settings = { system: 'ios' }
  const phone = await PhoneDriver.open(browser, address, { login: true, settings })
  const openWindows = () => expect.poll(async () => (await phone.windows()).length)

  const tab = await phone.page('main', 'health_circle_frm')
  await phone.tap('button:has-text("健康圈")')
  await tab.getByRole('tab', { name: '睡眠情绪' }).tap()
  await tab.locator('article', { hasText: '呼吸练习' }).locator('.content').tap()

  const post = await phone.page('healthy_circle_detail_win', 'healthy_circle_detail_frm')
  const comments = post.locator('.comment')
  // Comments come in tens: 10, then 20 after one tap, then 25 with the closing text after the
  // second. Waiting for the count before each tap keeps a tap from falling into a load.
  for (const count of [10, 20]) {
    await expect.poll(() => comments.count()).toBe(count)
    await post.getByText('更多评论').tap()
  }
  await post.getByText('没有更多了').waitFor()
  expect(await comments.count()).toBe(25)

  await comments.nth(21).locator('.text').tap()
  const thread = await phone.page('check_more_comment_win', 'check_more_comment_frm')
  await thread.getByText('回复评论').tap()
  const box = await phone.page('check_more_comment_win', 'content_input_frm')
  await box.locator('[contenteditable]').fill('今晚也试试')
  await box.getByText('发送').tap()
  await thread.getByText('今晚也试试').waitFor()
  await phone.back()
  await comments.nth(21).getByText('今晚也试试').waitFor()

  await post.locator('.author img').tap()
  const author = await phone.page('user_info_win', 'user_info_frm')
  await author.getByRole('button', { name: '粉丝' }).tap()
  const fans = await phone.page('my_fans_list_win', 'my_fans_list_frm')
  await fans.locator('.person img').first().tap()
  // Root, main, post, author, fans and the fan make six; the thread was closed before.
  await openWindows().toBe(6)
  for (const left of [5, 4, 3, 2]) {
    await phone.back()
    await openWindows().toBe(left)
  }
  expect(phone.errors).toEqual([])
})
