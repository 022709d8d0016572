/*
 * Plays first-aid films and sends an enrolment, each in a logged-in phone that `open` starts and
 * the test closes itself. Both tests follow state across windows: which film plays while another
 * page lies above it, and whether a form and its code outlast a refusal and a return.
 */
import type { Browser } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver, type PhoneOptions } from '#tests/support/phone_driver'

let browser: Browser

beforeAll(async () => {
  browser = await launchBrowser()
})
afterAll(() => browser.close())

async function open(settings: PhoneOptions['settings']) {
  const phone = await PhoneDriver.open(browser, address, { login: true, settings })
  await phone.page('main', 'home_frm')
  return phone
}

test('first-aid films play one after another while scrolling, and rest below the page of one that is shared', async () => {
  const phone = await open({ apps: 'wx' })
  await phone.route('/selfSave_emergency_home', { videoType: 'emergency' })
  const channel = await phone.topPage('selfSave_emergency_home_frm', 3)
  const cards = channel.locator('article')
  // Gives the places of all cards whose film is running, so that a second film playing at once
  // would show as well: [0, 1] instead of [1]. A card without a video counts as resting.
  const playing = () =>
    cards.evaluateAll((all) =>
      all.flatMap((card, place) => (card.querySelector('video')?.paused === false ? [place] : [])),
    )
  const plays = (...places: number[]) => expect.poll(playing).toEqual(places)
  await plays(0)
  // Not by a finger: a busy machine makes a flick of it, which runs on.
  await cards.first().evaluate((card) => scrollBy(0, card.clientHeight))
  await plays(1)

  const praise = cards.nth(1).getByRole('button', { name: '点赞' })
  const isPraised = () => praise.evaluate((button) => button.classList.contains('done'))
  // The film may be praised already, so the test asks only for the opposite of what it finds.
  const before = await isPraised()
  await praise.tap()
  await expect.poll(isPraised).toBe(!before)
  await plays(1)

  await cards.nth(2).getByRole('button', { name: '分享' }).tap()
  const film = await phone.topPage('video_detail_frm', 4)
  await phone.tap('text=朋友圈')
  await phone.answerDialog('允许')
  await expect.poll(() => phone.toasts()).toContain('分享成功')
  // Without places, this expects that no film of the list plays, while the one in the window above
  // does.
  await plays()
  expect(await film.locator('video').evaluate((video) => (video as HTMLVideoElement).paused)).toBe(false)
  await phone.back()
  await expect.poll(() => phone.windows()).toHaveLength(3)
  await phone.close()
})

test('an enrolment keeps its photo when it is refused, and its code is found again later', async () => {
  const phone = await open({ system: 'ios', connection: '4g' })
  await phone.route('/enroll_activity_info', { activityId: 9001 })
  const form = await phone.page('enroll_activity_info_win', 'enroll_activity_info_frm')
  await form.getByLabel('姓名').fill('王小禾')
  await form.getByLabel('手机号').fill('13800000000')
  await form.getByRole('button', { name: '上传', exact: true }).tap()
  await phone.tap('text=相册')
  await phone.choose('照片 1')
  await form.getByRole('button', { name: '删除' }).waitFor()

  // Holds for one request only: HTTP status 200 with code 500 in the body. The second tap on the
  // same button therefore reaches the real service.
  await phone.answerNext('activity/apply', { code: 500, message: '报名人数已满' })
  const submit = form.getByRole('button', { name: '提交信息' })
  await submit.tap()
  await expect.poll(() => phone.toasts()).toContain('报名人数已满')
  // The delete button stands for the photo: it came with the upload and must outlast the refusal.
  expect(await form.getByRole('button', { name: '删除' }).count()).toBe(1)

  await submit.tap()
  const codeOf = async () => {
    const page = await phone.page('enroll_success_win', 'enroll_success_frm')
    return page.locator('main').innerText()
  }
  const code = await codeOf()
  expect(code).toMatch(/^\d+$/)
  // The form's window must be gone, so that going back leads to the main window and not to a form
  // already sent.
  await expect.poll(() => phone.windows()).toEqual(['root', 'main', 'enroll_success_win'])
  await phone.back()
  await phone.route('/my_activity')
  await phone.tap('text=活动编码')
  expect(await codeOf()).toBe(code)
  await phone.close()
})
