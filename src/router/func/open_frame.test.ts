/*
 * Checks where OpenFrame places a window's content and what a back press does. `opener` names the
 * window in the simulated shell before it builds an OpenFrame, `press` sends the back key, and
 * `happened` lists the close and toast calls in order. The shell is restarted before each test and
 * the document emptied after it, since a header left behind would shift the next window's content.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { GroupInfo } from '@/globalData/GroupInfo'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import type { FrameGroupReport } from '@/packages/shell'
import { testShell } from '#tests/support/test_shell'
import { OpenFrame, type BackKeyRule } from './open_frame'

const shell = testShell()
const happened = () =>
  shell
    .calls()
    .flatMap(({ operation, args }) => (/^(close|toast)/.test(operation) ? [[operation, args[0]]] : []))

function press() {
  shell.sendEvent('keyback')
  vi.advanceTimersByTime(0)
}

function opener(windowName: string, rule?: BackKeyRule) {
  shell.use({ windowName, frameName: '' })
  return new OpenFrame(rule)
}

beforeEach(() => {
  shell.restart()
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
  document.body.replaceChildren()
})

test('the content lies under the header, and fills a window without one', () => {
  expect(opener('a_win').pageRect).toEqual({ x: 0, y: 0, w: 'auto', h: 812 })
  document.body.innerHTML = '<header style="height: 40px; padding: 2px; border-bottom: 1px solid"></header>'
  // With content-box the sizes add up: 40, twice 2 of padding and 1 of border make 45, which
  // leaves 767 of 812.
  document.querySelector('header')!.style.boxSizing = 'content-box'
  expect(opener('a_win').pageRect).toEqual({ x: 0, y: 45, w: 'auto', h: 767 })
})

test('the main window closes the app at a second press within two seconds', () => {
  const warning = ['toast', { msg: '再次返回退出程序', duration: 2000, location: 'bottom', global: true }]
  opener('main')
  press()
  // 3000 ms is past the limit of 2000, so the count has started over and the next press only warns
  // again. The 1500 ms further down are within it.
  vi.advanceTimersByTime(3000)
  press()
  expect(happened()).toEqual([warning, warning])
  vi.advanceTimersByTime(1500)
  press()
  expect(happened()).toEqual([warning, warning, ['closeApp', { silent: true }]])
})

test('a press closes the frame that asked for it, and the next one the window', () => {
  opener('a_win')
  KeyBackStatus.val('closeFrameName', 'preview_pop_frm')
  press()
  expect(happened()).toEqual([['closeFrame', { name: 'preview_pop_frm' }]])
  // The first press has emptied closeFrameName, so this one reaches the window.
  press()
  expect(happened().at(-1)).toEqual(['closeWindow', undefined])
})

test('a press leaves the window alone while a page has taken the key', () => {
  const onBack = vi.fn()
  let keyTaken = false
  opener('a_win', { onBack, keyTaken: () => keyTaken })
  KeyBackStatus.val('canBack', false)
  press()
  // The time is written even while the key is taken, so that the page holding it can notice the
  // press.
  expect(KeyBackStatus.val('clickTime')).toBe(Date.now())
  expect(onBack).not.toHaveBeenCalled()

  // When the window itself has taken the key, it answers.
  keyTaken = true
  press()
  expect(onBack).toHaveBeenCalledTimes(1)
  expect(happened()).toEqual([])
})

test("the group's reports go into the entry of the window", () => {
  let report: ((report: FrameGroupReport) => void) | undefined
  shell.use({ openFrameGroup: (_request, onChange) => void (report = onChange) })
  opener('a_win_1').openChildPage({ frameGroup: { name: 'a_group', frames: [] } })
  report?.({ index: 1 })
  expect(GroupInfo.val('framegroupChange_a_win_1')).toEqual({ index: 1, frameGroupName: 'a_group' })
})
