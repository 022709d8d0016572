/*
 * Writes with the app's form fields and comment bar, on a fixture page shown inside the profile
 * window. Each test opens and closes its own phone in a shared browser. The comment bar is a frame
 * of its own in the same window, so both frames are driven in turn.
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

/**
 * Passed as a parameter of the profile route, this has the window show the fixture in place of its
 * usual frame.
 */
const frame = { name: 'writing_frm', url: 'widget://pages/fixtures/writing_frm.html' }

test('a form gets a picture and a video from an iPhone, and a comment its emoji', async () => {
  const phone = await PhoneDriver.open(browser, address, {
    login: true,
    settings: { system: 'ios' },
  })
  await phone.route('/user_info', { userId: 1, frame })
  const page = await phone.page('user_info_win', 'writing_frm')
  for (const [name, medium] of [
    ['帖子图片', '照片 1'],
    ['帖子视频', '视频 1'],
  ] as const) {
    const form = page.getByRole('region', { name })
    await form.getByRole('button', { name: '上传' }).tap()
    await phone.tap('text=相册')
    await phone.choose(medium)
    // Matches a list of exactly one text that is not empty: ["a"] passes, while [] and ["a","b"]
    // do not.
    await expect.poll(() => form.locator('output').textContent()).toMatch(/^\["[^"]+"\]$/)
  }

  await page.getByRole('button', { name: '写评论' }).tap()
  const bar = await phone.page('user_info_win', 'content_input_frm')
  await bar.getByRole('textbox').fill('谢谢')
  // Without `exact`, the name would also match each single emoji, such as "表情3".
  await bar.getByRole('button', { name: '表情', exact: true }).tap()
  await bar.getByRole('button', { name: '表情3', exact: true }).tap()
  await bar.getByRole('button', { name: '发送' }).tap()
  const shown = page.locator('.comment').first().getByAltText('表情')
  // An image that is broken or still loading has a natural width of 0.
  await expect.poll(() => shown.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0)
  await phone.close()
})

test('the back key folds the emoji beside a half-written comment, and whoever closes that with them open can leave', async () => {
  const phone = await PhoneDriver.open(browser, address, { login: true })
  await phone.route('/user_info', { userId: 1, frame })
  const page = await phone.page('user_info_win', 'writing_frm')
  await page.getByRole('button', { name: '写评论' }).tap()
  const bar = await phone.page('user_info_win', 'content_input_frm')
  const text = bar.getByRole('textbox')
  await text.fill('谢谢')
  // The button's expanded state is part of the search, so waiting for `emoji(true)` waits until
  // the emoji are open.
  const emoji = (isOpen: boolean) => bar.getByRole('button', { name: '表情', exact: true, expanded: isOpen })
  await emoji(false).tap()
  await emoji(true).waitFor()
  await phone.back()
  await emoji(false).waitFor()
  expect(await text.innerText()).toBe('谢谢')

  // Sooner after the first tap, the page would take this one for the second of a double tap.
  await phone.host.waitForTimeout(600)
  await emoji(false).tap()
  await emoji(true).waitFor()
  await bar.locator('.popup').tap({ position: { x: 180, y: 100 } })
  await expect.poll(() => bar.isDetached()).toBe(true)
  // One press has to be enough: if the open emoji still claimed the back key after their frame had
  // gone, the window would stay.
  await phone.back()
  await expect.poll(() => phone.windows()).toEqual(['root', 'main'])
  await phone.close()
})
