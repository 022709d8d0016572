/*
 * Plays both sides of a callback in one page, on a test shell that records each call. Handles made
 * here name this very page, so the scripts sent to them run here and reach the listeners. The
 * tests then look at both ends: what the listener got, and which script text left for the shell.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { testShell } from '#tests/support/test_shell'
import { answerOpener, applyCallback, callTopWinFunc, defineCallback, openForAnswer } from '.'

beforeEach(() => testShell().restart())

/**
 * Five milliseconds outlast the 2 ms after which the answering page below closes its window.
 */
const answered = () => new Promise((resolve) => setTimeout(resolve, 5))
const scripts = () =>
  testShell()
    .calls('runScript')
    .map(({ args }) => args[0])

test('an answer arrives as it was written, and as often as it is given', async () => {
  const listener = vi.fn()
  const handle = defineCallback(listener)
  expect(handle).toMatchObject({ name: 'test_win', frameName: 'test_frm' })
  expect(handle.callback).toMatch(/^_cb\$\d{13}$/)
  // Quotes and the backslash would end or bend a string literal. The two separators pass through
  // `JSON.stringify` unescaped, so the check on the scripts below would find them if they were
  // left raw.
  const text = 'a"b\'c\\\u2028\u2029</script>'
  applyCallback(handle, false, { text })
  applyCallback(handle, false)
  await answered()
  expect(listener.mock.calls).toEqual([[{ text }], []])
  expect(JSON.stringify(scripts())).not.toMatch(/[\u2028\u2029]/)
})

test('handles made in one step are told apart', async () => {
  const [first, second] = [vi.fn(), vi.fn()]
  const handles = [defineCallback(first), defineCallback(second)]
  applyCallback(handles[0], true, 1)
  applyCallback(handles[1], false, 2)
  await answered()
  expect([first.mock.calls, second.mock.calls]).toEqual([[[1]], [[2]]])
  // Only the first call asked for removal, so its script also deletes the global function. The
  // second name must outlive that.
  expect(handles.map(({ callback }) => callback in globalThis)).toEqual([false, true])
})

test.each([
  'alert(1)',
  undefined,
  { name: 'main', frameName: '', callback: 'alert(1);f' },
  { name: 'main', frameName: '' },
])('what a link can put in place of a handle never becomes a script: %j', (callback) => {
  testShell().use({ pageParam: () => ({ callback }) })
  answerOpener({ id: 1 })
  expect(scripts()).toEqual([])
})

test('a page answers its opener and closes after that, also when it is tapped twice', async () => {
  const listener = vi.fn()
  openForAnswer('/user_info', { userId: 7 }, listener)
  const [, call] = testShell().calls('sendEvent')[0]!.args as [
    string,
    { args: [string, { callback: unknown }] },
  ]
  const [path, pageParam] = call.args
  expect(path).toBe('/user_info')
  expect(pageParam).toMatchObject({ userId: 7, callback: { name: 'test_win' } })

  // The page now takes the part of the one it opened: its parameters hold the handle it has just
  // sent.
  testShell().use({ pageParam: () => pageParam })
  // The first answer notes its callback before the timer starts, so the second returns false and
  // listener 1 hears only `{ id: 1 }`.
  expect([1, 2].map((id) => answerOpener({ id }, { window: 2 }))).toEqual([true, false])
  expect(testShell().calls('closeWindow')).toHaveLength(0)
  await answered()
  expect(listener.mock.calls).toEqual([[{ id: 1 }]])
  expect(testShell().calls('closeWindow')).toHaveLength(1)
})

test('the top window is the last one opened', () => {
  // No `openPopFrame` exists here, so the script is recorded but not run.
  testShell().use({ windows: () => [{ name: 'main' }, { name: 'detail_win' }], runScript: () => {} })
  callTopWinFunc('openPopFrame', { name: 'share_pop_frm' })
  expect(scripts()).toEqual([
    { name: 'detail_win', frameName: undefined, script: 'openPopFrame({"name":"share_pop_frm"});' },
  ])
})
