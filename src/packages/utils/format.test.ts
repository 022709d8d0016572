/*
 * Checks how durations are split, how calendar days compare under a faked clock, and what form
 * random codes have.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { formatSeconds, getFixedRandomCode, isToday } from './format'

// Without this the faked clock would outlast the test that sets it.
afterEach(() => vi.useRealTimers())

test.each([
  [0, { m: '00', s: '00' }],
  [59, { m: '00', s: '59' }],
  [59.6, { m: '01', s: '00' }],
  [3600, { h: '01', m: '00', s: '00' }],
  ['3725', { h: '01', m: '02', s: '05' }],
  [360000, { h: '100', m: '00', s: '00' }],
  [undefined, { m: '00', s: '00' }],
])('%s seconds are split into hours, minutes and seconds', (seconds, parts) => {
  expect(formatSeconds(seconds)).toEqual(parts)
})

test('a duration can be had in plain numbers', () => {
  expect(formatSeconds(3725, true)).toEqual({ h: '1', m: '2', s: '5' })
  // Zero minutes keep their two digits even here.
  expect(formatSeconds(5, true)).toEqual({ m: '00', s: '5' })
})

test('a time is of today only when year, month and day agree', () => {
  // Months count from 0, so this is November 1.
  vi.useFakeTimers({ now: new Date(2026, 10, 1, 0, 30) })
  expect(isToday(new Date(2026, 10, 1, 23, 59).getTime())).toBe(true)
  expect(isToday(new Date(2026, 9, 31, 23, 59).getTime())).toBe(false)
  // January 11 and November 1 both give 111 when month and day are run together.
  expect(isToday(new Date(2026, 0, 11).getTime())).toBe(false)
  expect(isToday(new Date(2025, 10, 1).getTime())).toBe(false)
  // 0 counts as missing, so the present moment is taken.
  expect(isToday(0)).toBe(true)
})

test('a random code has the length asked for, in letters and digits', () => {
  expect(getFixedRandomCode(200)).toMatch(/^[0-9A-Za-z]{200}$/)
})
