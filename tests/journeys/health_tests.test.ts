/*
 * Takes the same branching health test twice on one logged-in phone and watches the stack of
 * windows as well as the answers. The first run ends in a result and is restarted in the window
 * already open; the second leads from its result to the list of tests. At the end the user's
 * records must hold both runs.
 */
import type { Browser, Frame } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '#tests/support/phone_driver'

let browser: Browser
let phone: PhoneDriver

beforeAll(async () => {
  browser = await launchBrowser()
  phone = await PhoneDriver.open(browser, address, { login: true })
})
afterAll(() => browser.close())

/**
 * Earlier questions stay on the page, and a question can come up again with the same options, so
 * the last matching button belongs to the current one.
 */
const answer = async (page: Frame, ...options: string[]) => {
  for (const option of options) await page.getByRole('button', { name: option }).last().tap()
}
/**
 * Cuts a closing number, so `test_by_myself_win_12` would read `test_by_myself_win`.
 */
const windowNames = async () => (await phone.windows()).map((name) => name.replace(/_\d+$/, ''))

test('a branching test leads to a result, is repeated in place, and leaves no result on the way back', async () => {
  const home = await phone.page('main', 'home_frm')
  await home.getByText('马上测测').tap()
  const list = await phone.page('health_test_win', 'health_test_frm')
  await list.getByText('头痛该怎么办').tap()
  await expect.poll(windowNames).toEqual(['root', 'main', 'health_test_win', 'test_by_myself_win'])
  // The page is looked up by the window's full name, number included, so the fourth entry is taken
  // uncut.
  const [, , , window = ''] = await phone.windows()
  const asking = await phone.page(window, 'test_by_myself_frm')
  const send = asking.getByRole('button', { name: '确认提交' })
  expect(await send.isDisabled()).toBe(true)
  // The last answer but one leads back to the second question.
  await answer(asking, '慢慢加重', '说不清楚', '能说清楚了', '一侧太阳穴', '有一点')
  await send.tap()
  // A second, hurried tap; the button may be gone by then, so its failure is ignored.
  await send.tap({ force: true }).catch(() => undefined)

  let result = await phone.page('test_result_win', 'test_result_frm')
  await result.getByText('头痛该怎么办：').waitFor()
  const taken = list.locator('article', { hasText: '头痛该怎么办' })
  await expect.poll(() => taken.getByText('已测', { exact: true }).count()).toBe(1)
  await result.getByText('重新测试').tap()
  await expect.poll(windowNames).toEqual(['root', 'main', 'health_test_win', 'test_by_myself_win'])
  expect(await asking.locator('li').count()).toBe(1)
  expect(await send.isDisabled()).toBe(true)

  await answer(asking, '几秒钟内突然')
  await send.tap()
  result = await phone.page('test_result_win', 'test_result_frm')
  await result.getByText('查看更多').tap()
  await expect
    .poll(windowNames)
    .toEqual(['root', 'main', 'health_test_win', 'test_by_myself_win', 'health_test_win'])
  // Five windows are open, and none is the result, so three steps back reach the main window.
  for (const left of [4, 3, 2]) {
    await phone.back()
    await expect.poll(async () => (await phone.windows()).length).toBe(left)
  }

  await (await phone.page('main', 'navigation_bar_frm')).getByText('我的').tap()
  await (await phone.page('main', 'mine_frm')).getByText('测测记录').tap()
  const records = await phone.page('evaluation_records_win', 'evaluation_records_frm')
  // One record for each run; a second sending by the double tap would make three.
  expect(await records.getByText('头痛该怎么办').count()).toBe(2)
  expect(phone.errors).toEqual([])
})
