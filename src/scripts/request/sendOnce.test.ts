/*
 * Checks that sendOnce does not repeat what the service already has, and that holdsWritten
 * recognises the user's own recent text. The answers and look-ups are scripted, and the counts of
 * calls show whether something was sent again.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { testShell } from '#tests/support/test_shell'
import { UserToken } from '@/globalData/UserToken'
import { holdsWritten, sendOnce } from './sendOnce'

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart({ fresh: true })
  UserToken.reset({ token: 'Bearer a', userId: '1' })
})

const done = async () => ({ code: 200 })
const refused = async () => ({ code: 400, message: '已使用' })
const lost = () => Promise.reject({ code: 0 })

// In "never done at first" the first send is lost and the look finds nothing, so it tells false.
// The second call looks again, still finds nothing, sends once more and tells true: two sends, two
// looks.
test.each([
  ['answered', [done], [], [true], 1],
  ['done without an answer', [lost], [true], [true], 1],
  ['done without an answer, as is seen once the connection is back', [lost], [false, true], [false, true], 1],
  ['never done at first', [lost, done], [false, false], [false, true], 2],
  ['refused', [refused, done], [], [false, true], 2],
])('what is %s is there once', async (content, answers, looks, told, sent) => {
  // A mock records a call before it runs, so the first call reads entry 0.
  const send = vi.fn(() => answers[send.mock.calls.length - 1]!())
  const isThere = vi.fn(async () => looks[isThere.mock.calls.length - 1]!)
  for (const isDone of told) expect(await sendOnce({ content }, send, isThere)).toBe(isDone)
  expect([send.mock.calls.length, isThere.mock.calls.length]).toEqual([sent, looks.length])
})

test('only what this user has just written is taken for it', async () => {
  const now = Date.now() / 1000
  const own = { content: '打卡', user_id: 1, created_time: now - 20 }
  const holds = (written: object) =>
    holdsWritten(Promise.resolve({ code: 200, data: { list: [{ content: '早' }, written] } }), '打卡 ')
  expect(await holds(own)).toBe(true)
  // Each variant breaks one condition alone: the text, the user, or the 300 seconds.
  for (const other of [{ content: '打卡！' }, { user_id: 2 }, { created_time: now - 86_400 }]) {
    expect(await holds({ ...own, ...other })).toBe(false)
  }
  expect(await holdsWritten(lost(), '打卡')).toBe(false)
})
