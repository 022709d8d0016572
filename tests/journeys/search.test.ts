/*
 * Follows a user from a typed, suggested or spoken word to the results, through their tabs and
 * pages, and from a module to films that play in place. Each test opens its own phone in the
 * shared browser, acts in the frames that the phone finds for it, and ends by checking that no
 * error was recorded. The phones are not closed one by one but go with the browser in afterAll.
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

test('a user acts on what a search has found, pages to its end, and finds every tab on the next word', async () => {
  const phone = await PhoneDriver.open(browser, address, { login: true })
  await phone.page('main')
  await phone.route('/search_result', { searchWord: '健康' })
  const results = await phone.page('search_result_win')
  const open = async (tab: string, frame: string) => {
    await results.getByRole('tab', { name: tab, exact: true }).tap()
    return phone.page('search_result_win', frame)
  }

  const lives = await open('直播', 'living_search_frm')
  await lives.getByRole('button', { name: '价格' }).tap()
  const count = () => lives.locator('article').count()
  // Each round waits for its count before it scrolls to the bottom and swipes up from 700 to 450.
  // The first finds 10 articles and brings the next ten; the second finds 20 and reaches the end,
  // where the closing line shows.
  for (const loaded of [10, 20]) {
    await expect.poll(count).toBe(loaded)
    await lives.evaluate(() => window.scrollTo(0, document.documentElement.scrollHeight))
    await phone.swipe({ x: 180, y: 700 }, { x: 180, y: 450 })
  }
  await lives.getByText('暂无更多内容').waitFor()

  const symptoms = await open('症状', 'symptom_search_frm')
  await symptoms.locator('article').first().tap()
  await phone.topPage('disease_detail_frm', 4)
  await phone.back()

  await results.getByRole('searchbox').fill('失眠')
  await results.getByRole('button', { name: '搜索' }).tap()
  await symptoms.getByText('失眠多梦').waitFor()
  // The tab of the lives is not the open one now, yet its list must follow the new word too. It
  // held 20 articles for the old word, so fewer than 10 cannot be left over from that.
  await expect.poll(count).toBeLessThan(10)
  const diseases = await open('疾病', 'sickness_search_frm')
  await diseases.getByRole('heading', { name: '失眠', exact: true }).waitFor()
  expect(phone.errors).toEqual([])
})

test('half a typed word leads to its results, and a spoken one to those that the page below is about', async () => {
  const phone = await PhoneDriver.open(browser, address, { settings: { system: 'ios' } })
  await phone.page('main')
  await phone.route('/search_sickness')
  await phone.tap('[role=button]:has-text("搜疾病")')
  const typing = await phone.page('recommend_search_win')
  // Types only the first of two characters. The results must then show the whole word of the
  // tapped suggestion in their box, not the typed half.
  await typing.getByRole('searchbox').pressSequentially('失')
  await phone.tap('button:has-text("失眠"):has(em)')
  const found = await phone.page('search_disease_result_win')
  expect(await found.getByRole('searchbox').inputValue()).toBe('失眠')
  // Five windows are open here, and each press closes one. Waiting for each length keeps a press
  // from falling into a window that is still closing.
  for (const left of [4, 3, 2]) {
    await phone.back()
    await expect.poll(() => phone.windows()).toHaveLength(left)
  }

  await phone.route('/news_information')
  await phone.tap('[aria-label="语音助手"]')
  const sheet = await phone.page('news_information_win', 'voice_search_frm')
  // Hovering only puts the mouse in place. Press and release are separate steps, because the sheet
  // has to show 松开结束 while the button is held.
  await sheet.getByRole('button', { name: '长按开始' }).hover()
  await phone.host.mouse.down()
  await sheet.getByText('松开结束').waitFor()
  await phone.host.mouse.up()
  // Speech is given as text: the host page asks for the words, and confirming passes them on.
  await phone.host.getByPlaceholder('说的话').fill('饮食')
  await phone.answerDialog('确定')
  const results = await phone.page('search_result_win')
  await results.getByRole('tab', { name: '资讯', selected: true }).waitFor()
  expect(await results.getByRole('searchbox').inputValue()).toBe('饮食')
  expect(phone.errors).toEqual([])
})

test('a module about rescue alone plays its films in place', async () => {
  const phone = await PhoneDriver.open(browser, address, { settings: { connection: '4g' } })
  await phone.page('main', 'home_frm')
  await phone.tap('button:has-text("家庭急救")')
  const module = await phone.page('parenting_book_win', 'parenting_book_frm')
  const header = await phone.page('parenting_book_win')
  await header.getByText('家庭急救').waitFor()
  const play = module.getByRole('button', { name: '播放' })
  await play.nth(1).tap()
  // One entry for each video in the module, in document order, true while it plays. The first tap
  // leaves a single playing film; the last adds a second and pauses the first, which stays in the
  // page.
  const playing = () =>
    module.evaluate(() => [...document.querySelectorAll('video')].map((film) => !film.paused))
  await expect.poll(playing).toEqual([true])
  // A film of the other kind takes the sound from it.
  await play.last().tap()
  await expect.poll(playing).toEqual([false, true])
  expect(phone.errors).toEqual([])
})
