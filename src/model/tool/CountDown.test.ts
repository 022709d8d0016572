/*
 * Checks on fake timers that the count follows the clock, not the number of ticks.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { CountDown } from './CountDown'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

// 0 and unreadable values fall back to 60; -5 is kept, and the first report is cut off at 0.
test.for([
  ['30', 30],
  [59.9, 59],
  [0, 60],
  ['x', 60],
  [undefined, 60],
  [-5, 0],
] as const)('%s counts from %s', ([given, first]) => {
  const report = vi.fn()
  new CountDown(given, report).start()
  expect(report.mock.calls).toEqual([[first]])
})

test('a late tick skips seconds, a second start changes nothing, and 0 comes once', () => {
  const reports: number[] = []
  const countDown = new CountDown(10, (left) => reports.push(left))
  countDown.start()
  vi.advanceTimersByTime(1000)
  countDown.start()
  // Moves the clock without firing timers: the next tick finds 7 seconds gone, so 3 follows 9.
  vi.setSystemTime(Date.now() + 5000)
  vi.advanceTimersByTime(60_000)
  expect(reports).toEqual([10, 9, 3, 2, 1, 0])

  countDown.start()
  vi.advanceTimersByTime(2000)
  countDown.cancel()
  vi.advanceTimersByTime(60_000)
  countDown.start()
  expect(reports.slice(6)).toEqual([10, 9, 8, 10])
})

test('a clock that is set back ends the count', () => {
  const reports: number[] = []
  new CountDown(10, (left) => reports.push(left)).start()
  // The next tick sees negative elapsed time, reports 0 and sets no further timer.
  vi.setSystemTime(Date.now() - 3_600_000)
  vi.advanceTimersByTime(60_000)
  expect(reports).toEqual([10, 0])
})
