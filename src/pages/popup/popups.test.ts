/*
 * Tests popups in a real browser, mounted on a shell double that records what they ask of the
 * phone. A popup gets its parameters either written out by the test or from the route that its
 * opener recorded. Its answer arrives at one shared mock and its closing shows as a recorded
 * closeFrame call, so both are read from outside the component. Both are counted per test, which
 * is why they start afresh before each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { nextTick, type Component } from 'vue'
import { drag, flick, tapAt } from '#tests/support/finger'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import { UserToken } from '@/globalData/UserToken'
import { defineCallback } from '@/packages/remote-callback'
import type { PageParams } from '@/packages/shell'
import LoadingModel from '@/pages/common/loading_model_frm/index.vue'
import Selector from '@/pages/tool/selector_frm/index.vue'
import { chooseArea, chooseOption, confirmAction, openPreview } from '@/scripts/popup/openers'
import { messagePop } from '@/scripts/tool/messagePop'
import ChooseGender from './choose_gender_pop_frm/index.vue'
import CourseDetail from './course_detail_pop_frm/index.vue'
import PhoneRelation from './phone_relation_pop_frm/index.vue'
import Preview from './preview_pop_frm/index.vue'
import SharePopup from './share_pop_frm/index.vue'

const answered = vi.fn()

beforeEach(() => {
  testShell().restart({ fresh: true })
  answered.mockClear()
})
afterEach(() => vi.useRealTimers())

/**
 * Mounts a popup with the given page parameters. With waits they also carry a callback that ends
 * in answered; without it, the popup has the callback that params brought along, or none.
 */
function open(popup: Component, params: PageParams = {}, waits = true) {
  const pageParam = { ...params, ...(waits && { callback: defineCallback(answered) }) }
  testShell().use({ pageParam: () => pageParam })
  return { place: mount(popup), callback: pageParam.callback }
}

/** Opens a popup with what its opener passes through the router. */
function openBy(opener: () => void, popup: Component) {
  opener()
  // The opener has put its own callback into the route's parameters, so no other may be laid over
  // it. The first route is read, so the opener has to be the first to route in its test.
  return open(popup, routes()[0]?.[1], false)
}

const button = (name: string) => page.getByRole('button', { name, exact: true })
const closings = () => testShell().calls('closeFrame').length
/**
 * Exactly one: a second closing before the check makes it fail. Under fake timers waitFor moves
 * the clock on by itself, so this works there too.
 */
const closed = () => vi.waitFor(() => expect(closings()).toBe(1))
/**
 * A click on the element itself happens at once and without checks, so several taps can fall
 * within one tick, before Vue has rendered anything.
 */
const tap = (name: string) => (button(name).element() as HTMLElement).click()

const sources = [
  { type: 'camera', title: '拍照' },
  { type: 'album', title: '相册' },
]

test('a double tap answers once, with the whole option', async () => {
  openBy(() => chooseOption(sources, answered), ChooseGender)
  tap('相册')
  tap('相册')
  tap('拍照')
  await closed()
  expect(answered.mock.calls).toEqual([[sources[1]]])
})

test.each([
  ['', '确定删除吗?'],
  ['确定注销吗?', '确定注销吗?'],
])('who declines the question "%s" is not heard of, not even by a late tap', async (question, shown) => {
  openBy(() => confirmAction(question, answered), PhoneRelation)
  await expect.element(page.getByText(shown)).toBeVisible()
  tap('取消')
  tap('确定')
  await closed()
  expect(answered).not.toHaveBeenCalled()
})

test('a choice that nobody waits for leaves the sheet open', async () => {
  vi.useFakeTimers()
  open(ChooseGender, { selectData: sources }, false)
  tap('相册')
  await nextTick()
  expect(getComputedStyle(button('相册').element()).color).toBe('rgb(134, 199, 48)')
  vi.advanceTimersByTime(400)
  expect(closings()).toBe(0)
  tap('关闭')
  await closed()
})

// The token changes in both rows, so the user's id alone decides: from 1 to 1 nothing closes, from
// 1 to 2 the sheet closes once.
test.each([
  ['stays open for its user', '1', 0],
  ['closes before another user', '2', 1],
])('a sheet of the main window %s', async (_ending, userId, closes) => {
  vi.useFakeTimers()
  UserToken.reset({ token: 'Bearer a', userId: '1' })
  open(ChooseGender)
  UserToken.reset({ token: 'Bearer b', userId })
  await vi.advanceTimersByTimeAsync(400)
  expect(closings()).toBe(closes)
})

test('a sheet that is closed while it rises sinks from where it is', async () => {
  const { place } = open(CourseDetail, { content: '内容' })
  place.querySelector<HTMLElement>('.popup')!.click()
  await nextTick()
  expect(place.querySelector('section')!.getBoundingClientRect().top).toBeGreaterThan(600)
  await closed()
})

const channels = ['微信', '朋友圈', 'QQ好友']
const offered = () =>
  page
    .getByRole('button')
    .elements()
    .map((each) => each.textContent.trim())

test('the share sheet answers with one channel', async () => {
  open(SharePopup)
  expect(offered()).toEqual([...channels, '关闭'])
  tap('朋友圈')
  tap('QQ好友')
  await closed()
  expect(answered.mock.calls).toEqual([[{ shareType: 'wp' }]])
})

test('with data for a poster the sheet offers one, whose page answers in its place', async () => {
  const sourceData = { id: 7 }
  const { callback } = open(SharePopup, { sourceData })
  expect(offered()).toEqual(['海报分享', ...channels, '关闭'])
  tap('海报分享')
  tap('微信')
  await closed()
  // The sheet hands its callback on to the poster page, so the answer is still to come from there.
  // Answering here as well would answer the opener twice.
  expect(answered).not.toHaveBeenCalled()
  const routes = testShell()
    .calls('sendEvent')
    .filter(({ args }) => args[0] === 'root__func$route')
  expect(routes.map(({ args }) => (args[1] as { args: unknown }).args)).toEqual([
    ['/share_poster', { sourceData, callback }],
  ])
})

test('the loading overlay closes when the work ends, also when that was before it opened', async () => {
  messagePop.closeLoading()
  messagePop.openLoading()
  open(LoadingModel, { title: '上传中', showStatus: 'always' })
  await expect.element(page.getByText('上传中')).toBeVisible()
  expect(closings()).toBe(0)
  messagePop.closeLoading()
  await closed()

  // No openLoading came since the work ended, so this overlay finds nothing to wait for. Its
  // closing is the second of the test, which closed would not accept.
  open(LoadingModel, { showStatus: 'always' })
  await vi.waitFor(() => expect(closings()).toBe(2))
})

test('a link cannot cover the app with the loading overlay', async () => {
  // No openLoading comes before this in the test: the parameters alone, even always, must not keep
  // the overlay open.
  open(LoadingModel, { showStatus: 'always' })
  await closed()
})

test.each([
  ['loading overlay', LoadingModel, false],
  ['question', PhoneRelation, true],
])('a %s covers no other window when its page is left before it opens', async (_name, popup, waits) => {
  // Without work under way the overlay would close for that reason, and its row would prove
  // nothing about the windows.
  messagePop.openLoading()
  testShell().use({ windows: () => [{ name: 'root' }, { name: 'main' }] })
  open(popup, { showStatus: 'always' }, waits)
  await closed()
})

// The second number is when the overlay must have closed, 300 ms beyond the limit in the first
// row: 100 gives 400. The checks fall 1 ms before that time and 9 ms after it, here at 399 and 409
// ms. For always, ten minutes have to do: the checks fall at 599,999 and 600,009 ms.
test.each([
  [100, 400],
  [undefined, 60_300],
  ['always', Infinity],
])('the loading overlay told %j gives up after %s ms', (showStatus, time) => {
  vi.useFakeTimers()
  openBy(() => messagePop.openLoading('', '', true, showStatus), LoadingModel)
  vi.advanceTimersByTime(Math.min(time, 600_000) - 1)
  expect(closings()).toBe(0)
  vi.advanceTimersByTime(10)
  expect(closings()).toBe(time === Infinity ? 0 : 1)
})

test('pictures open at the chosen one, change by a swipe and close by a tap', async () => {
  // Named colours keep the address whole: a # as in a hex colour would start its fragment and cut
  // the picture off.
  const picture = (color: string) =>
    `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="30" height="20"><rect width="30" height="20" fill="${color}"/></svg>`
  const list = ['red', 'green', 'blue'].map((color) => ({ type: 'image' as const, url: picture(color) }))
  openBy(() => openPreview(list, 1), Preview)
  await expect.element(page.getByText('2 / 3')).toBeVisible()
  expect(KeyBackStatus.val('closeFrameName')).toBe('test_frm')

  await drag({ x: 300, y: 400 }, { x: -160 })
  await expect.element(page.getByText('3 / 3')).toBeVisible()
  await flick({ x: 100, y: 400 }, { x: 160, y: 0 })
  await expect.element(page.getByText('2 / 3')).toBeVisible()
  // A tap on a picture that still moves only stops it.
  await new Promise((resolve) => setTimeout(resolve, 500))
  await tapAt({ x: 180, y: 400 })
  await closed()
  expect(KeyBackStatus.val('closeFrameName')).toBe('')
})

test("a film of the phone's own plays in the preview until its picture is tapped", async () => {
  const { place } = openBy(() => openPreview([{ type: 'video', url: 'fs://clip.mp4' }]), Preview)
  await vi.waitFor(() => expect(place.querySelector('video')?.src).toMatch(/\/fs\/clip\.mp4$/))
  // A tap on the slider must not count as a tap on the picture, which would start the leaving.
  place.querySelector<HTMLElement>('[role=slider]')!.click()
  await nextTick()
  expect(place.querySelector('.leaving')).toBeNull()
  place.querySelector<HTMLElement>('.middle')!.click()
  await new Promise((resolve) => setTimeout(resolve, 150))
  // The second tap of a doubled one must not reach the page beneath.
  expect(closings()).toBe(0)
  place.querySelector<HTMLElement>('.middle')!.click()
  await closed()
})

test('a preview without pictures can be left by a tap', async () => {
  const { place } = open(Preview, { resourseObj: { list: [] } })
  place.querySelector<HTMLElement>('.preview')!.click()
  await closed()
})

test.each([
  ['of no kind', {}],
  ['that is touched away before it rises', { selectorType: 'date' }],
])('a selector %s closes without showing a sheet', async (_case, params: { selectorType?: string }) => {
  const { place } = open(Selector, params)
  if (params.selectorType) place.querySelector('.popup')!.dispatchEvent(new PointerEvent('pointerdown'))
  await closed()
  expect(place.querySelector('section')).toBeNull()
  expect(answered).not.toHaveBeenCalled()
})

test('the month picker answers with the first day of the month in the middle', async () => {
  const march2024 = new Date(2024, 2, 15).getTime()
  const params = { selectorType: 'date', dateOption: { day: false }, defaultDate: { timestamp: march2024 } }
  const { place } = open(Selector, { ...params, title: '选择月份' })
  await expect.element(page.getByRole('option', { name: '2024年' })).toHaveAttribute('aria-selected', 'true')
  expect(place.querySelectorAll('[role=listbox]')).toHaveLength(2)

  page.getByRole('option', { name: '5月', exact: true }).element().dispatchEvent(new MouseEvent('click'))
  await expect
    .element(page.getByRole('option', { name: '5月', exact: true }))
    .toHaveAttribute('aria-selected', 'true')
  await button('确定').click()
  await closed()
  // Months count from 0, so 4 is May. The day 15 of the start is dropped, and the answer is local
  // midnight on 1 May 2024, in seconds, though the start was given in milliseconds.
  const value = String(new Date(2024, 4, 1).getTime() / 1000)
  expect(answered.mock.calls).toEqual([[{ dataType: 'date', valueType: 'timeStamp', value }]])
})

const wheels = (place: HTMLElement) => [...place.querySelectorAll<HTMLElement>('[role=listbox]')]
/**
 * The text of the row in the middle of each wheel, undefined where there is none. A row counts
 * when its centre is less than half its height from the wheel's centre: with rows of 40 and the
 * wheel's centre at 100, a row from 90 to 130 is 10 off and counts, while its neighbours are 30
 * and 50 off.
 */
const inMiddle = (place: HTMLElement) =>
  wheels(place).map((wheel) => {
    const { top, height } = wheel.getBoundingClientRect()
    const rows = [...wheel.children].map((row) => ({
      text: row.textContent,
      box: row.getBoundingClientRect(),
    }))
    return rows.find(({ box }) => Math.abs(box.top + box.height / 2 - top - height / 2) < box.height / 2)
      ?.text
  })
/**
 * Rows count from 0 and are taken to be of one height. The jump is instant, so the wheel does not
 * roll through the rows between.
 */
const turn = (wheel: HTMLElement | undefined, row: number) =>
  wheel?.scrollTo({ top: row * wheel.firstElementChild!.clientHeight, behavior: 'instant' })

test('a province takes its first city and county along, and the wheels choose nothing on their way there', async () => {
  const { place } = openBy(() => chooseArea(({ city }) => answered(city)), Selector)
  // The areas of the country are loaded on their own, which takes a while.
  await vi.waitFor(() => expect(inMiddle(place)).toEqual(['北京市', '北京市', '东城区']))
  turn(wheels(place)[0], 2)
  await vi.waitFor(() => expect(inMiddle(place)).toEqual(['河北省', '石家庄市', '长安区']))
  turn(wheels(place)[1], 5)
  await vi.waitFor(() => expect(inMiddle(place)).toEqual(['河北省', '保定市', '竞秀区']))
  turn(wheels(place)[2], 8)
  // Both turns come in one tick: the county of the old province must not survive in the answer,
  // which takes the first city and county of the new one.
  turn(wheels(place)[0], 18)
  // While the wheels of city and county still turn.
  await vi.waitFor(() => expect(place.textContent).toContain('广州市'))
  // Confirmed before the lower wheels rest, so the answer must follow the choice and not the rows
  // that happen to be in the middle. The last check sees the wheels arrive at the same place.
  button('确定').element().dispatchEvent(new PointerEvent('pointerdown'))
  await vi.waitFor(() => expect(answered).toHaveBeenCalled())
  expect(answered.mock.calls).toEqual([[{ province: '广东省', city: '广州市', county: '荔湾区' }]])
  await vi.waitFor(() => expect(inMiddle(place)).toEqual(['广东省', '广州市', '荔湾区']))
})

test('an entry of a list comes back whole, from where the opener let it start', async () => {
  const list = ['每天', '每周', '每月'].map((content, id) => ({ content, id }))
  open(Selector, { selectorType: 'customRadio', customInfo: { list, defaultIndex: 2 } })
  await button('确定').click()
  await closed()
  // Nothing was turned, so the answer is the entry at index 2, whose id the map above made equal
  // to its index.
  expect(answered.mock.calls[0]).toMatchObject([{ showText: '每月', value: { id: 2 } }])
})
