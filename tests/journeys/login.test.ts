/*
 * Checks how a login begins, how the service or a notice ends it, and what stays open or is
 * cleared away at the next login. The first test works on the shared phone, which is opened
 * without the login option; the other two open a logged-in phone of their own and close it. After
 * a login is ended, the tests wait until its token is gone before they go on, since a step taken
 * earlier could still find the old login.
 */
import type { Browser, Frame } from 'playwright'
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
 * Gives the poll without its matcher; the caller adds one, as in openWindows().toEqual(...), and
 * has to await it.
 */
const openWindows = () => expect.poll(() => phone.windows())

/** Logs in on the login page that lies on top. */
async function logIn(driver: PhoneDriver, account: string): Promise<void> {
  const login = await driver.page('login_win', 'login_frm')
  await login.getByText('账号登录').tap()
  await login.getByLabel('手机号').fill(account)
  await login.getByLabel('密码', { exact: true }).fill('health123')
  await login.locator('.tick').tap()
  await login.getByRole('button', { name: '登录', exact: true }).tap()
}

/** Waits until the phone has forgotten who was logged in. */
const loggedOut = (driver: PhoneDriver) =>
  expect
    .poll(() => driver.host.evaluate(() => localStorage.getItem('credential:_gd$UserToken')))
    .toContain('""')

/** Taps 秒查, the one tab that asks for a login. */
async function tapQuickSearch(): Promise<Frame> {
  const bar = await phone.page('main', 'navigation_bar_frm')
  await bar.getByText('秒查').tap()
  return bar
}
const selectedTab = (bar: Frame) => expect.poll(() => bar.locator('.selected').textContent())

test('a login lasts until the service ends it', async () => {
  const bar = await tapQuickSearch()
  const login = await phone.page('login_win', 'login_frm')
  await selectedTab(bar).toContain('首页')

  await login.getByLabel('手机号').fill('13912345678')
  await login.getByText('获取验证码').tap()
  await login.getByLabel('验证码').fill('123456')
  await login.locator('.tick').tap()
  await login.getByRole('button', { name: '登录', exact: true }).tap()
  await openWindows().toEqual(['root', 'main'])
  await tapQuickSearch()
  await selectedTab(bar).toContain('秒查')

  await phone.host.reload()
  // The frame from before the reload is gone, so the bar is taken from the new tap. That the tab
  // opens shows the login was kept beyond the page.
  await selectedTab(await tapQuickSearch()).toContain('秒查')

  // The answer is set up before the tap that makes the app ask. That tap ends the login, and the
  // next one brings up the login page.
  await phone.answerNext('auth/user/message/unread', { status: 403 })
  await tapQuickSearch()
  await loggedOut(phone)
  await tapQuickSearch()
  await openWindows().toEqual(['root', 'main', 'login_win'])
})

test('what was written outlives its login, however often that ends, and is sent with the next one', async () => {
  const writing = await PhoneDriver.open(browser, address, { login: true })
  const endLogin = async () => {
    await writing.raise('noticeclicked', { value: { extra: { type: 'eliminate' } } })
    await loggedOut(writing)
  }
  await writing.route('/publish_healthy_circle_message', { publishType: 'text' })
  const window = 'publish_healthy_circle_message_win'
  const form = await writing.page(window, 'publish_healthy_circle_message_frm')
  await form.getByRole('textbox').fill('第 21 天')
  // Sending meets the 403 and leads to the login page; after logging in, the window of the form
  // must still be open.
  await writing.answerNext('dynamic', { status: 403 })
  const submit = form.getByRole('button', { name: '提交' })
  await submit.tap()
  await logIn(writing, '13800000000')
  await expect.poll(() => writing.windows()).toEqual(['root', 'main', window])

  // Once more, with another form open over that one, and a page that a visitor may read over both.
  await writing.route('/feedback')
  const feedback = await writing.page('feedback_win', 'feedback_frm')
  const advice = feedback.getByPlaceholder('描述您的建议')
  await advice.fill('字太小')
  await endLogin()
  await writing.route('/news_information')
  await writing.page('news_information_win', 'news_information_frm')
  await writing.route('/message')
  await logIn(writing, '13800000000')
  // The message page that asked for the login isn't among the windows expected after it; those
  // opened before are.
  const open = ['root', 'main', window, 'feedback_win', 'news_information_win']
  await expect.poll(() => writing.windows()).toEqual(open)
  // Closing the news uncovers the feedback form, and closing that one uncovers the first form,
  // which is sent without being filled in again.
  await writing.back()
  await expect.poll(() => advice.inputValue()).toBe('字太小')
  await writing.back()
  await submit.tap()
  await expect.poll(() => writing.toasts()).toContain('发布成功')
  await writing.close()
})

test('who logs in after another user finds nothing that was theirs', async () => {
  const shared = await PhoneDriver.open(browser, address, { login: true })
  await shared.page('main')
  await shared.route('/personal_info')
  await shared.route('/change_password')
  const form = await shared.page('change_password_win', 'change_password_frm')
  await form.getByLabel('验证码').fill('123456')
  // The login ends elsewhere, while both windows are open.
  await shared.raise('noticeclicked', { value: { extra: { type: 'eliminate' } } })
  await loggedOut(shared)
  // These are root, main and the two windows opened above: the end of the login closes none of
  // them, the login of another user does.
  expect(await shared.windows()).toHaveLength(4)

  await shared.route('/login')
  await logIn(shared, '13800000008')
  await expect.poll(() => shared.windows()).toEqual(['root', 'main'])
  expect(shared.errors).toEqual([])
  await shared.close()
})
