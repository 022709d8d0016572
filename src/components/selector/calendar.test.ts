/*
 * Checks the date arithmetic against a fixed `today`, so the results do not depend on the day of
 * the run.
 */
import { expect, test } from 'vitest'
import { dateOf, daysOf, monthsOf, offered, timeOf } from './calendar'

const today = { year: 2026, month: 4, day: 20 }

// 1900 is no leap year although 4 divides it, while 2000 is one. The current month ends at today's
// 20.
test.each([
  [1900, 2, 28],
  [2000, 2, 29],
  [2023, 2, 28],
  [2024, 2, 29],
  [2025, 4, 30],
  [2026, 4, 20],
])('%i-%i offers %i days', (year, month, days) => {
  expect(daysOf(year, month, today)).toBe(days)
})

// The year is settled first, then the month, then the day: 2030-3-31 becomes 2026-3-31, since
// March is already over.
test.each([
  ['a date that there is', [2024, 12, 31], [2024, 12, 31]],
  ['a day that the month lacks', [2025, 2, 31], [2025, 2, 28]],
  ['a later day', [2026, 4, 30], [2026, 4, 20]],
  ['a later month', [2026, 12, 5], [2026, 4, 5]],
  ['a later year', [2030, 3, 31], [2026, 3, 31]],
  ['a time before the first year', [1899, 12, 31], [2026, 4, 20]],
])('%s gives the nearest one offered', (_name, [year, month, day], result) => {
  expect(Object.values(offered({ year: year!, month: month!, day: day! }, today))).toEqual(result)
  expect(monthsOf(today.year, today)).toBe(4)
})

test.each([
  [1990, 'seconds', 1],
  [2024, 'seconds', 1],
  [1990, 'milliseconds', 1000],
  [2024, 'milliseconds', 1000],
])('a day in %i is known by its %s', (year, _unit, perSecond) => {
  // Month 4 counts from zero and means May, hence the 5 expected below.
  const seconds = new Date(year, 4, 15).getTime() / 1000
  expect(dateOf(timeOf(String(seconds * perSecond)))).toEqual({ year, month: 5, day: 15 })
})
