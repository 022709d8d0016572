/*
 * Checks that changing one element leaves the others and the given list as they were, and that a
 * count steps by one, stops at 0 or stays.
 */
import { expect, test } from 'vitest'
import { patchById, stepCount } from './patch'

test('one element is replaced by a changed copy, whether its id is a number or text', () => {
  const list = [
    { id: 4, count: 0 },
    { id: 5, count: 1 },
    { id: 5, count: 7 },
  ]
  const counts = (changed: typeof list) => changed.map(({ count }) => count)
  // The text '5' finds the number 5, and only the first of the two matches grows, from 1 to 2.
  expect(counts(patchById(list, '5', ({ count }) => ({ count: count + 1 })))).toEqual([0, 2, 7])
  expect(counts(patchById(list, 6, { count: 9 }))).toEqual([0, 1, 7])
  expect(counts(patchById(list, undefined, { count: 9 }))).toEqual([0, 1, 7])
  expect(counts(list)).toEqual([0, 1, 7])
})

test.each([
  [3, 1, 4],
  [0, -1, 0],
  ['9', 1, '10'],
  ['1.2k', 1, '1.2k'],
  ['3万+', -1, '3万+'],
] as const)('%s stepped by %s gives %s', (count, by, result) => {
  expect(stepCount<number | string>(count, by)).toBe(result)
})
