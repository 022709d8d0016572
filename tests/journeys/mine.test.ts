/*
 * Takes one phone through a whole visit in a single test: login, a new name and picture, a reload,
 * a look at customer service and the closing of the account. The steps build on each other, since
 * the profile needs the login and the last check needs the account to be gone. Browser and phone
 * are opened once before the test, and the browser is closed after it.
 */
import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '#tests/support/phone_driver'

let browser: Browser
let phone: PhoneDriver

beforeAll(async () => {
  browser = await launchBrowser()
  phone = await PhoneDriver.open(browser, address)
})
afterAll(() => browser.close())

/**
 * Taps the tab in the navigation bar and returns the frame with its content. A reload replaces the
 * frames, so the journey calls this again afterwards rather than using the old one.
 */
async function openTab() {
  await (await phone.page('main', 'navigation_bar_frm')).getByText('我的').tap()
  return phone.page('main', 'mine_frm')
}

test('a visitor logs in from the tab 我的, gets a face and a name that last, and closes the account', async () => {
  let tab = await openTab()
  await tab.getByText('请登录').tap()
  const login = await phone.page('login_win', 'login_frm')
  await login.getByLabel('手机号').fill('13912345670')
  await login.getByLabel('验证码').fill('123456')
  await login.locator('.tick').tap()
  await login.getByRole('button', { name: '登录', exact: true }).tap()

  await tab.getByText('健康用户').tap()
  const profile = await phone.page('personal_info_win', 'personal_info_frm')
  await profile.getByLabel('昵称').fill('小禾')
  await profile.getByText('头像').tap()
  await phone.choose('照片 2')
  await phone.page('image_clip_win', 'image_clip_frm')
  await phone.host.locator('cropper-image').waitFor()
  await phone.tap('text=确定')
  // Saving waits until the picture shown comes from the uploads, so that the check after the
  // reload looks at a stored one.
  await expect.poll(() => profile.locator('.avatar').getAttribute('src')).toContain('/service/uploads/')
  await phone.tap('text=保存')
  await expect.poll(() => phone.windows()).toEqual(['root', 'main'])

  await phone.host.reload()
  tab = await openTab()
  await tab.getByText('小禾').waitFor()
  expect(await tab.locator('.avatar').getAttribute('src')).toContain('/service/uploads/')
  await tab.getByText('联系客服').tap()
  await phone.host.getByText('小禾，您好').waitFor()
  await phone.back()

  await tab.getByText('账户安全').tap()
  await phone.tap('text=注销服务')
  await phone.tap('.tick')
  await phone.tap('text=确认申请')
  const center = await phone.page('verify_phone_center_win', 'verify_phone_center_frm')
  await center.getByLabel('验证码').fill('123456')
  await center.getByRole('button', { name: '验证', exact: true }).tap()
  await phone.page('finish_cancel_account_win', 'finish_cancel_account_frm')
  await phone.tap('text=确定')
  await tab.getByText('请登录').waitFor()
})
