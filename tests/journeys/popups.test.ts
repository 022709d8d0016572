/*
 * Opens popups over pages and checks that a popup's answer reaches the page beneath, that the back
 * key takes away the topmost layer alone, and that a wheel settles on the row that was tapped.
 * Each test opens its own phone in the shared browser. A popup is a frame named after its window
 * and itself, as in opened_win/share_pop_frm, so its closing shows in the absence of that frame
 * while the list of windows stays as it was.
 */
import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '../support/phone_driver.ts'

let browser: Browser

beforeAll(async () => {
  browser = await launchBrowser()
})
afterAll(() => browser.close())

const win = 'opened_win'

test('popups open over the page that asks, answer it and leave it as it was', async () => {
  const phone = await PhoneDriver.open(browser, address, { login: true, settings: { apps: 'wx' } })
  const opener = await phone.openPage('fixtures/popups_frm')
  const open = (name: string) => opener.getByRole('button', { name, exact: true }).tap()
  // Polls, since a popup takes time to close. The next step may open one of the same name, as
  // share_pop_frm is opened twice, and must not find the old frame.
  const gone = (popup: string) =>
    vi.waitFor(() => expect(phone.host.frame({ name: `${win}/${popup}` })).toBeNull())

  await open('图片来源')
  await (await phone.page(win, 'choose_gender_pop_frm')).getByRole('button', { name: '相册' }).tap()
  await vi.waitFor(async () => expect(await opener.textContent('p')).toBe('"album"'))
  await gone('choose_gender_pop_frm')

  await open('分享')
  await (await phone.page(win, 'share_pop_frm')).getByRole('button', { name: '微信' }).tap()
  await phone.answerDialog('允许')
  await vi.waitFor(async () => expect(await phone.toasts()).toEqual(['分享成功']))
  await gone('share_pop_frm')

  await open('课程海报')
  await (await phone.page(win, 'share_pop_frm')).getByRole('button', { name: '海报分享' }).tap()
  const poster = await phone.page('share_poster_win', 'share_poster_frm')
  await poster.getByRole('button', { name: '朋友圈' }).tap()
  await phone.answerDialog('允许')
  // The last call to the module names the file that was to be shared. Its path is resolved against
  // the address of the host page, and bytes 1 to 3 of the content must read PNG, as they do in the
  // signature of every PNG file.
  const file = String((await phone.moduleCalls('wxPlus')).at(-1)?.params.contentUrl)
  const kept = await phone.host.request.get(new URL(file, phone.host.url()).href)
  expect([kept.status(), (await kept.body()).subarray(1, 4).toString()]).toEqual([200, 'PNG'])
  await vi.waitFor(async () => expect(await phone.windows()).not.toContain('share_poster_win'))

  await open('图片')
  await phone.page(win, 'preview_pop_frm')
  await phone.back()
  await gone('preview_pop_frm')
  expect(await phone.windows()).toEqual(['root', 'main', win])
  await phone.close()
})

test('the back key closes a sheet over a filled form, and the form only with the next press', async () => {
  const phone = await PhoneDriver.open(browser, address, { login: true })
  const form = 'complete_personal_data_win'
  await phone.route('/complete_personal_data')
  const page = await phone.page(form, 'complete_personal_data_frm')
  await page.getByLabel('昵称').fill('岚')
  // Looks the frame up anew at each call, as the sheet is closed and opened again in between.
  const openSheet = async () => {
    await page.getByRole('button', { name: '年龄' }).tap()
    return phone.page(form, 'selector_frm')
  }
  const gone = () => vi.waitFor(() => expect(phone.host.frame({ name: `${form}/selector_frm` })).toBeNull())

  await openSheet()
  await phone.back()
  await gone()
  // An untouched sheet has chosen nothing, however soon it is confirmed.
  await (await openSheet()).getByRole('button', { name: '确定' }).tap()
  await gone()
  expect(await page.getByRole('button', { name: '年龄' }).textContent()).toContain('0')
  // The name was typed before the first sheet opened, so finding it here shows that the form has
  // outlived both sheets.
  expect(await page.getByLabel('昵称').inputValue()).toBe('岚')

  await phone.back()
  await vi.waitFor(async () => expect(await phone.windows()).toEqual(['root', 'main']))
  await phone.close()
})

test('of popups that lie over one another, the back key closes the top one first', async () => {
  const phone = await PhoneDriver.open(browser, address, { login: true })
  await phone.openPage('fixtures/popups_frm')
  const popups = ['choose_gender_pop', 'phone_relation_pop', 'course_detail_pop']
  for (const popup of popups) {
    await phone.route(`/${popup}`)
    // Waits for each popup before it asks for the next, so that they lie in the order of the list.
    await phone.page(win, `${popup}_frm`)
  }
  // The filter keeps the order of opening, so the result can be compared with the start of the
  // list: after the first press, slice(0, 2) leaves choose_gender_pop and phone_relation_pop.
  const open = () => popups.filter((popup) => phone.host.frame({ name: `${win}/${popup}_frm` }))
  for (const left of [2, 1, 0]) {
    await phone.back()
    await vi.waitFor(() => expect(open()).toEqual(popups.slice(0, left)))
  }
  expect(await phone.windows()).toEqual(['root', 'main', win])
  await phone.close()
})

test('a wheel turns to the tapped row also on a busy phone, which tells late that it turns', async () => {
  const phone = await PhoneDriver.open(browser, address)
  // Only on the fine screen of a phone does Chromium turn the wheel while the page is busy.
  const screen = await phone.host.context().newCDPSession(phone.host)
  const size = { width: 375, height: 812, deviceScaleFactor: 3, mobile: false }
  await screen.send('Emulation.setDeviceMetricsOverride', size)
  await phone.page('main')
  const list = Array.from({ length: 9 }, (_row, index) => ({ content: `第${index}项` }))
  await phone.route('/selector_pop', { selectorType: 'customRadio', customInfo: { list, defaultIndex: 4 } })
  const sheet = await phone.page('main', 'selector_frm')
  // Makes the page hear late of its scrolling: a capturing listener on the window stops scroll
  // events on their way to the wheel, until 200 ms after the click. The removal has to pass true
  // as well, or it would not match the capturing listener.
  await sheet.evaluate(() => {
    const hush = (event: Event) => event.stopImmediatePropagation()
    addEventListener('scroll', hush, true)
    addEventListener('click', () => setTimeout(() => removeEventListener('scroll', hush, true), 200), true)
  })
  await sheet.getByText('第6项').tap()
  // A fixed wait, because a poll could pass while the wheel is on the right row only for a moment.
  await phone.host.waitForTimeout(1000)
  // The scrolled distance divided by the height of a row gives the index of the chosen row. The
  // rows count from 0 and the wheel starts at 4, so 第6项 must end at exactly 6, not between two
  // rows.
  const place = await sheet
    .getByRole('listbox')
    .evaluate((wheel) => wheel.scrollTop / wheel.children[0]!.clientHeight)
  expect([place, await sheet.locator('[aria-selected=true]').textContent()]).toEqual([6, '第6项'])
  await phone.close()
})
