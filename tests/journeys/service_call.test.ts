/*
 * Follows a doctor from one page and checks its button, fan count and toasts through a success, a
 * lost connection, a refusal and an ended login. The steps build on each other in one window: the
 * first tap sets the state that the failing ones must leave as it is.
 */
import type { Browser, Frame } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '../support/phone_driver.ts'

let browser: Browser
let phone: PhoneDriver

beforeAll(async () => {
  browser = await launchBrowser()
  phone = await PhoneDriver.open(browser, address, { login: true })
  await phone.page('main')
})
afterAll(() => browser?.close())

async function openDoctor(): Promise<Frame> {
  await phone.host.evaluate(() => {
    const url = 'widget://pages/fixtures/follow_doctor.html'
    window.phone.windows.open({ name: 'doctor_win', url, pageParam: { id: 5002 } })
  })
  return phone.page('doctor_win')
}

test('a page shows a change only when the service has made it, and says why when it has not', async () => {
  const page = await openDoctor()
  const fans = () => page.locator('.fans').textContent().then(Number)
  const button = page.getByRole('button')
  const before = await fans()
  /** Taps the button and gives the toast that follows. */
  const tapAndHear = async () => {
    // The phone gives all toasts so far, so the length before the tap tells a new one from an old
    // one, even with the same text.
    const heard = await phone.toasts()
    await button.tap()
    await expect.poll(() => phone.toasts()).toHaveLength(heard.length + 1)
    return (await phone.toasts()).at(-1)
  }
  const expectFollowed = async () =>
    expect([await button.textContent(), await fans()]).toEqual(['已关注', before + 1])

  expect(await tapAndHear()).toBe('关注成功')
  await expectFollowed()

  await phone.set({ connection: 'none' })
  expect(await tapAndHear()).toBe('连接错误')
  await expectFollowed()
  // Without this, the next tap would fail for the connection and never reach the prepared answer.
  await phone.set({ connection: 'wifi' })

  await phone.answerNext('doctor/un-sub', { code: 400, message: '操作过于频繁' })
  expect(await tapAndHear()).toBe('操作过于频繁')
  await expectFollowed()

  // The login has ended elsewhere: no message, but the app forgets it too.
  await phone.answerNext('doctor/un-sub', { status: 403 })
  await button.tap()
  const token = () => phone.host.evaluate(() => localStorage.getItem('credential:_gd$UserToken'))
  await expect.poll(token).toBe('{"token":"","userId":""}')
  await expectFollowed()
  // One toast for each of the first three taps, so the 403 has added none.
  expect(await phone.toasts()).toHaveLength(3)

  await button.tap()
  await expect.poll(async () => (await phone.windows()).at(-1)).toBe('login_win')
})
