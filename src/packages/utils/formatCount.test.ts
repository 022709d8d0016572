/*
 * Checks both short forms of a count, which cut digits off instead of rounding: 9999 gives 9.9k,
 * and 99999999 stays at 9999万+.
 */
import { expect, test } from 'vitest'
import { formatNumber, formatNumber2 } from './formatCount'

test.each([
  [99, 99, '99'],
  ['250', '0.2k', '250'],
  [1000, '1.0k', '1000'],
  [9999, '9.9k', '9999'],
  [12345, '12.3k', '1万+'],
  [99_999_999, '99999.9k', '9999万+'],
  [100_000_000, '100000.0k', '1亿+'],
  [null, 0, '0'],
  ['many', 0, '0'],
])('%s is shortened', (count, thousands, myriads) => {
  expect(formatNumber(count)).toBe(thousands)
  expect(formatNumber2(count)).toBe(myriads)
})
