/*
 * Walks through the disease and drug texts of 秒查 as a logged-in user and checks that reading,
 * following and going back leave the tab as expected. One phone and the frame of that tab are
 * opened before the tests and shared by both. The first test leaves the windows at root and main,
 * which the second needs, since it taps a drug in the same tab.
 */
import type { Browser, Frame } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '../support/phone_driver.ts'

let browser: Browser
let phone: PhoneDriver
let tab: Frame

beforeAll(async () => {
  browser = await launchBrowser()
  phone = await PhoneDriver.open(browser, address, { login: true, settings: { system: 'ios' } })
  await phone.page('main', 'home_frm')
  await phone.tap('button[data-type="quickSearch"]')
  tab = await phone.page('main', 'quick_search_frm')
})
afterAll(() => browser?.close())

/**
 * Without exact, Playwright also takes a button whose name merely contains the text.
 */
const button = (page: Frame, name: string) => page.getByRole('button', { name, exact: true })

test('a disease is found, read to its last section and followed, and 秒查 knows of it', async () => {
  const names = () => tab.locator('article h3').allTextContents()
  const firstPage = (await names()).slice(0, 6)
  await button(tab, '换一换').tap()
  await expect.poll(async () => (await names())[0]).not.toBe(firstPage[0])

  const name = '偏头痛'
  await expect.poll(names).toContain(name)
  await tab.getByText(name, { exact: true }).first().tap()
  // The number is the count of open windows: root, main and the disease make 3, the related
  // disease below makes 4, so two steps back end at the main window.
  const disease = await phone.topPage('disease_detail_frm', 3)
  for (const section of ['症状', '治疗', '预防', '常见并发症']) {
    await disease.getByRole('button', { name: /^(继续阅读|下一篇)：/ }).tap()
    expect(await disease.getByRole('tab', { selected: true }).textContent()).toContain(section)
    // The button moves with the length of the text: at once, another tap would be the second of a double one.
    await phone.host.waitForTimeout(500)
  }
  await button(disease, '关注').tap()
  await expect.poll(() => phone.toasts()).toContain('关注成功')

  await disease.locator('section', { hasText: '相关疾病' }).locator('button').nth(1).tap()
  const related = await phone.topPage('disease_detail_frm', 4)
  expect(await related.locator('header h1').textContent()).not.toBe(name)
  await phone.back()
  await phone.back()
  await expect.poll(() => phone.windows()).toEqual(['root', 'main'])

  // The grid is back at its beginning.
  await expect.poll(async () => (await names()).slice(0, 6)).toEqual(firstPage)
  await tab.getByRole('tab', { name: '关注' }).tap()
  await button(tab, name).tap()
  expect(await tab.locator('article', { hasText: name }).count()).toBe(1)
})

test('the tags of a drug lead through its texts', async () => {
  await button(tab, '布洛芬缓释胶囊').tap()
  const drug = await phone.topPage('drug_detail_frm', 3)
  // A locator is looked up anew at each use, so the poll below sees the tab as it is after the
  // tap.
  const last = drug.getByRole('tab').last()
  await last.tap()
  await expect.poll(() => last.getAttribute('aria-selected')).toBe('true')
  await expect.poll(() => drug.getByRole('heading', { name: '禁忌' }).isVisible()).toBe(true)
  await phone.back()
})
