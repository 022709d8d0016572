/*
 * The window is opened on fake timers, and the names of the frames it asks the shell for are
 * compared. The event made by shownEvent plays the frame's report that it shows. Whether it comes
 * before or after the further second decides if back_arrow_frm is opened.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { shownEvent } from '@/packages/page-entry'
import { mount } from '#tests/support/mount'
import { testShell } from '#tests/support/test_shell'
import EmptyHeaderWin from './index.vue'

const shell = testShell()
const frames = () => shell.calls('openFrame').map(({ args }) => (args[0] as { name: string }).name)

beforeEach(() => {
  shell.restart()
  // Must come before the window is mounted, so that its timers are the fake ones.
  vi.useFakeTimers()
})
afterEach(() => vi.useRealTimers())

async function open(windowName: string) {
  shell.use({ windowName, frameName: '', pageParam: () => ({ frame: { name: 'a_frm', url: '' } }) })
  mount(EmptyHeaderWin)
  await vi.advanceTimersByTimeAsync(100)
}

test('a frame that is slow to show gets a back arrow over it, until it shows', async () => {
  await open('a_win')
  expect(frames()).toEqual(['a_frm'])
  await vi.advanceTimersByTimeAsync(1000)
  expect(frames()).toEqual(['a_frm', 'back_arrow_frm'])
  shell.sendEvent(shownEvent('a_frm'))
  await vi.advanceTimersByTimeAsync(10)
  expect(shell.calls('closeFrame')[0]?.args).toEqual([{ name: 'back_arrow_frm' }])
})

test('a frame that shows at once gets none, and neither does the consent', async () => {
  await open('b_win')
  shell.sendEvent(shownEvent('a_frm'))
  await vi.advanceTimersByTimeAsync(1000)
  await open('start_consent_agreement_win')
  await vi.advanceTimersByTimeAsync(1000)
  // One a_frm belongs to each of the two windows. The consent window gets no arrow although its
  // frame never reported.
  expect(frames()).toEqual(['a_frm', 'a_frm'])
})
