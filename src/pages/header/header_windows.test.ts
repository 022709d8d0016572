/*
 * These tests mount whole header windows in a browser and judge them by what reaches the shell,
 * the router and the shared stores. open gives a window its parameters and a frame group that
 * reports its index back. Popups and pages opened by a route are not mounted: applyCallback plays
 * their answer through the callback found in the recorded route. Events such as keyback and
 * viewappear are sent through the test shell.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Component } from 'vue'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { HistoryWordsInfo } from '@/globalData/HistoryWords'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import { ransactionRecordsTypeInfo } from '@/globalData/ransactionRecordsType'
import { ScanInfo } from '@/globalData/ScanInfo'
import { searchKeyWodsInfo } from '@/globalData/SearchWordInfo'
import { TagClasslyInfo } from '@/globalData/TagClasslyInfo'
import { startPage } from '@/packages/page-entry'
import { applyCallback, callGlobalFunc } from '@/packages/remote-callback'
import type { FrameGroupReport, PageParams } from '@/packages/shell'
import { useWindowPage } from '@/router/func/useWindowPage'
import ButtonHeaderWin from './button_header_win/index.vue'
import MyCourseHeaderWin from './my_course_header_win/index.vue'
import NormalHeaderWin from './normal_header_win/index.vue'
import SearchClasslyHeaderWin from './search_classly_header_win/index.vue'
import SearchHeaderWin from './search_header_win/index.vue'
import WebPageWin from './web_page_win/index.vue'

let shownFrame = 0
/**
 * Set when a window opens its frame group. A test calls it to play a swipe to another frame.
 */
let report: (change: FrameGroupReport) => void

beforeEach(() => {
  testShell().restart({ fresh: true })
  shownFrame = 0
})

/** Opens a window page whose frame group works as the phone's does. */
async function open(view: Component, windowName: string, params: PageParams) {
  testShell().use({
    windowName,
    frameName: '',
    pageParam: () => params,
    // The index is noted before the window hears of it, so shownFrame holds the frame on show
    // whoever moved it. The first report comes at once, with index 0.
    openFrameGroup: (_request, onChange) => {
      report = (change) => {
        shownFrame = change.index
        onChange?.(change)
      }
      report({ index: 0 })
    },
    // A frame chosen by the window is reported back just as a swipe is, so both ways run through
    // the same handler.
    setFrameGroupIndex: ({ index }) => report({ index }),
  })
  mount(view)
  // A window without a frame group must not have asked for one, and there the check can pass at
  // once.
  await vi.waitFor(() => expect(testShell().calls('openFrameGroup').length).toBe(params.frameGroup ? 1 : 0))
}

const button = (name: string) => page.getByRole('button', { name, exact: true })
const tab = (name: string) => page.getByRole('tab', { name, exact: true })
/**
 * Collects the selected tabs of all tab lists in document order, so a window with two rows gives
 * two names.
 */
const marked = () =>
  page
    .getByRole('tab', { selected: true })
    .elements()
    .map((each) => each.textContent.trim())
const frameGroup = (name: string) => ({ name, frames: [] })

// The code is all that follows the first "code=", further equals signs included. Text without an
// address is itself the code, and a web address gives none although it has a code parameter.
test.each([
  { content: 'lanwei://coupon?code=a=b', code: 'a=b' },
  { content: 'lanweiABC', code: 'lanweiABC' },
  { content: 'https://lanwei/?code=1', code: '' },
])('a scanned $content gives the code "$code"', async ({ content, code }) => {
  await open(NormalHeaderWin, 'coupon_redemption_code_win', {
    headerContent: { title: '优惠券兑换码', headerType: 'scan' },
  })
  await button('扫一扫').click()
  applyCallback(routes()[0]?.[1]?.callback, false, { content })
  await vi.waitFor(() =>
    expect(testShell().calls('closeWindow')[0]?.args).toEqual([{ name: 'qr_code_scan_control_win' }]),
  )
  expect(ScanInfo.val('data')).toBe(code)
  // Only the content without a code is answered with a toast.
  expect(testShell().calls('toast')).toHaveLength(code ? 0 : 1)
})

test('a test opened from the home page gives way to the list of tests', async () => {
  await open(NormalHeaderWin, 'test_by_myself_win_1700000000000', { comeFromHome: 'yes' })
  // With canBack false the back key is left to this window, which must lead to the list before it
  // closes.
  expect(KeyBackStatus.val('canBack')).toBe(false)
  // Pages that lay over this window may have given the back key to somebody else.
  KeyBackStatus.val('canBack', true)
  // Coming into view again, the window has to claim the back key anew.
  testShell().sendEvent('viewappear')
  await vi.waitFor(() => expect(KeyBackStatus.val('canBack')).toBe(false))
  testShell().sendEvent('keyback')
  await vi.waitFor(() => expect(routes()).toHaveLength(1))
  const [path, params] = routes()[0]!
  expect(path).toBe('/health_test')
  // The list now lies on top, so the key is free again, while this window stays open below to wait
  // for the callback.
  expect(KeyBackStatus.val('canBack')).toBe(true)
  expect(testShell().calls('closeWindow')).toHaveLength(0)
  applyCallback(params?.callback, false)
  await vi.waitFor(() => expect(testShell().calls('closeWindow')).toHaveLength(1))

  // The user may come back from the list before it has answered, and must not be led there again.
  testShell().sendEvent('keyback')
  // The count rises from 1 to 2 while the routes stay at one: this time back closes the window
  // directly.
  await vi.waitFor(() => expect(testShell().calls('closeWindow')).toHaveLength(2))
  expect(routes()).toHaveLength(1)
})

test.each([
  { applyStatus: 'success', closes: [{ name: 'main' }] },
  { applyStatus: 'fail', closes: [] },
])('from "$applyStatus" for a closed account, back leads past its forms to $closes', async (row) => {
  await open(NormalHeaderWin, 'finish_cancel_account_win', { applyStatus: row.applyStatus })
  testShell().sendEvent('keyback')
  // Both ways of closing are gathered, so that exactly one call is proved. For "fail" the empty
  // list below then means a plain closeWindow.
  const closings = () =>
    (['closeToWindow', 'closeWindow'] as const).flatMap((name) => testShell().calls(name))
  await vi.waitFor(() => expect(closings()).toHaveLength(1))
  expect(
    testShell()
      .calls('closeToWindow')
      .map(({ args }) => args[0]),
  ).toEqual(row.closes)
})

test('the transaction filters start afresh, and a month ends where the next begins', async () => {
  // A filter left over from an earlier visit. The button 全部 appears only if the window resets it.
  ransactionRecordsTypeInfo.val('baicslistTypeInfo', { id: '4', title: '购买课程' })
  await open(NormalHeaderWin, 'transaction_records_win', { headerContent: { title: '交易记录' } })
  await expect.element(button('全部')).toBeVisible()

  await button('选择日期').click()
  // Months count from 0, so 11 is December 2024, and its end is the first second of January 2025,
  // month 0 of the next year.
  const seconds = (year: number, month: number) => new Date(year, month, 1).getTime() / 1000
  applyCallback(routes()[0]?.[1]?.callback, false, { value: String(seconds(2024, 11)) })
  await expect.element(button('2024年12月')).toBeVisible()
  // The start is kept as the text that the picker gave, while the end is computed and therefore a
  // number.
  expect(ransactionRecordsTypeInfo.val('timeInfoData')).toEqual({
    fitterStartMonth: String(seconds(2024, 11)),
    fitterEndMonth: seconds(2025, 0),
  })
})

test('the switch over the orders shows their frame and their tabs, by tap and by swipe', async () => {
  const classType = () => TagClasslyInfo.val('classType_my_order_win')
  await open(ButtonHeaderWin, 'my_order_win', {
    headerContent: { headerType: 'order' },
    frameGroup: frameGroup('my_order_group'),
  })
  // The first name is the switch over the orders, the second the tab within the chosen side.
  expect(marked()).toEqual(['已购', '健康课堂'])

  await tab('赠送').click()
  expect(shownFrame).toBe(1)
  await tab('赠送中').click()
  expect(classType()).toEqual({ index: 1, classType: 'giving' })

  // A tap on the side already chosen sets its inner tabs back to the first, so giving becomes all.
  await tab('赠送').click()
  expect(marked()).toEqual(['赠送', '全部'])
  expect(classType()).toEqual({ index: 1, classType: 'all' })

  // A swipe changes the frame without any tap, and both rows of tabs have to follow it.
  report({ index: 0 })
  await vi.waitFor(() => expect(marked()).toEqual(['已购', '健康课堂']))
})

test('a filter of the own courses drops down once, and a second tap only closes it', async () => {
  await open(MyCourseHeaderWin, 'my_course_win', {
    headerContent: { headerType: 'sectionCourse' },
    frameGroup: frameGroup('my_course_group'),
  })
  await tab('直播').click()
  // The filter for progress is not offered for live courses.
  await expect.element(button('学习进度')).not.toBeInTheDocument()

  await button('价格筛选').click()
  await expect.element(button('价格筛选')).toHaveAttribute('aria-expanded', 'true')
  await button('价格筛选').click()
  await expect.element(button('价格筛选')).toHaveAttribute('aria-expanded', 'false')
  // Two taps left a single route, so the second only folded the filter. The popup starts right
  // below the header, hence y is the header's height.
  expect(routes()).toEqual([
    [
      '/course_classly_selected_pop',
      {
        rect: { x: 0, y: document.querySelector('header')!.offsetHeight, w: 'auto', h: 'auto' },
        classlyType: 'is_price',
        headerType: 'liveCourse',
        windowName: 'my_course_win',
      },
    ],
  ])
})

test('a search over the results reaches all of them, and the history once', async () => {
  await open(SearchClasslyHeaderWin, 'search_result_win', {
    headerContent: { classlyNavList: ['发现', '急救', '自救'].map((title) => ({ title, type: title })) },
    frameGroup: frameGroup('search_result_group'),
    searchWord: '感冒',
    quicklySearchIndex: 2,
  })
  // The index 2 in the parameters has to move both the tabs and the frame, although the group
  // first reports 0.
  await vi.waitFor(() => expect(marked()).toEqual(['自救']))
  expect(shownFrame).toBe(2)

  await page.getByRole('searchbox').fill('头痛')
  await button('搜索').click()
  // The same word is searched twice on purpose: the history must still hold it once.
  await button('搜索').click()
  expect(searchKeyWodsInfo.val('keyWords')).toBe('头痛')
  expect(HistoryWordsInfo.val('historyWordsList')).toEqual([{ word: '头痛' }])

  await page.getByRole('searchbox').fill('')
  // An empty search adds no empty entry to the history.
  await userEvent.keyboard('{Enter}')
  expect(HistoryWordsInfo.val('historyWordsList')).toEqual([{ word: '头痛' }])
  await button('取消').click()
  expect(testShell().calls('closeWindow')).toHaveLength(1)
})

test('the page below a search hears of every letter as it is typed', async () => {
  await open(SearchHeaderWin, 'recommend_search_win', {})
  await userEvent.type(page.getByRole('searchbox'), 'abc')
  // Remote calls to the frame leave the window as sendEvent, with window, frame and function
  // joined in the event's name. The first argument of the call is what the frame receives.
  const heard = testShell()
    .calls('sendEvent')
    .filter(({ args }) => args[0] === 'recommend_search_win_recommend_search_frm_func$InputSearchInfo')
    .map(({ args }) => (args[1] as { args: object[] }).args[0])
  expect(heard).toEqual(['a', 'ab', 'abc'].map((content) => ({ content, type: 'input' })))
})

test('a search takes what the keyboard still composes, and suggestions wait for the word', async () => {
  await open(SearchHeaderWin, 'recommend_search_win', {})
  const field = page.getByRole('searchbox').element() as HTMLInputElement
  // Plays an input method at work: the field already holds the text, but no compositionend has
  // come.
  field.dispatchEvent(new CompositionEvent('compositionstart'))
  field.value = '头痛'
  field.dispatchEvent(new InputEvent('input', { isComposing: true }))
  await button('搜索').click()
  const heard = testShell()
    .calls('sendEvent')
    .filter(({ args }) => args[0] === 'recommend_search_win_recommend_search_frm_func$InputSearchInfo')
    .map(({ args }) => (args[1] as { args: object[] }).args[0])
  // The unfinished input was not passed on as typing, so the search is the only call, and it
  // carries the text read from the field.
  expect(heard).toEqual([{ content: '头痛', type: 'search' }])
})

test('a popup that comes late finds a web page in place of its window, and stays away', async () => {
  await open(WebPageWin, 'web_page_win', {})
  callGlobalFunc({ name: 'web_page_win' }, 'openPopFrame', { name: 'share_pop_frm' })
  // Nothing is expected to happen, so a popup gets 20 ms in which it could wrongly open.
  await new Promise((done) => setTimeout(done, 20))
  expect(testShell().calls('openFrame')).toHaveLength(0)
})

// Comes last: the page that it starts goes on judging taps.
test('a window that an error has left empty opens no content over its way back', async () => {
  // Keeps the expected error out of the output and counts it, since one report is part of the
  // result.
  const told = vi.spyOn(console, 'error').mockReturnValue()
  document.body.innerHTML = '<div class="page-stage"><div id="page"></div></div>'
  testShell().use({ frameName: '', pageParam: () => ({ frame: { name: 'a_frm', url: 'a.html' } }) })
  // The page fails only after useWindowPage has run, so the content frame was already asked for
  // and has to be held back.
  startPage({
    setup() {
      useWindowPage()
      throw new Error('broken')
    },
    render: () => null,
  })
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect([told.mock.calls.length, testShell().calls('openFrame')]).toEqual([1, []])
})
