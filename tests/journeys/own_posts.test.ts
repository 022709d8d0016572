/*
 * Follows one post from the choice of its pictures to its deletion, on a phone set up as iOS with
 * room taken at the bottom. The text of the post is what finds it again in the writer's own list,
 * so it is filled in last, after a long one has tried the layout. The journey ends with a look at
 * the errors the phone has gathered.
 */
import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '../support/phone_driver.ts'

let browser: Browser
beforeAll(async () => {
  browser = await launchBrowser()
})
afterAll(() => browser.close())

test('a post goes out with the pictures that were kept, and its writer can delete it', async () => {
  const phone = await PhoneDriver.open(browser, address, {
    login: true,
    settings: { system: 'ios', bottom: '34' },
  })
  const words = '只留两张'
  await phone.page('main')
  await phone.tap('text="发布"')
  await phone.tap('text="图片"')
  const form = await phone.page('publish_healthy_circle_message_win', 'publish_healthy_circle_message_frm')
  await phone.tap('text=上传')
  await phone.tap('text=相册')
  await phone.choose('照片 4', '照片 1', '照片 2')
  const shown = () =>
    form.locator('.grid img[src]').evaluateAll((all) => all.map((image) => image.getAttribute('src')))
  await expect.poll(shown).toHaveLength(3)
  // The second is left out because nth(1) removes just that one; the other two must stay in their
  // order.
  const [first, , third] = await shown()
  await form.getByRole('button', { name: '删除' }).nth(1).tap()
  expect(await shown()).toEqual([first, third])

  // However long the text, its last line stays above the button while the keyboard is up, also over the phone's own bar.
  const text = form.getByRole('textbox')
  const button = form.getByRole('button', { name: '提交' })
  await phone.host.setViewportSize({ width: 375, height: 480 })
  await text.fill('一行\n'.repeat(14))
  // A key press types at the caret, as a user would, where fill sets the whole text at once.
  await text.press('a')
  const [written, sender] = [await text.boundingBox(), await button.boundingBox()]
  expect(written!.y + written!.height).toBeLessThan(sender!.y)

  await text.fill(words)
  await button.tap()
  await expect.poll(async () => (await phone.windows()).at(-1)).toBe('main')

  await phone.route('/my_healthy_circle')
  const circle = await phone.page('my_healthy_circle_win', 'my_healthy_circle_frm')
  const post = circle.locator('article', { hasText: words })
  expect(await post.locator('.square').count()).toBe(2)
  await post.getByRole('button', { name: '删除' }).tap()
  await phone.tap('button:text-is("确定")')
  // The locator is evaluated anew at each poll, so zero means that the post has left the list.
  await expect.poll(() => post.count()).toBe(0)
  expect(phone.errors).toEqual([])
  await phone.close()
})
