import { expect, test } from 'vitest'
import { patchById, stepCount } from './patch'

test('one element is replaced by a changed copy, whether its id is a number or text', () => {
  const first = { id: 5, count: 1 }
  const list = [{ id: 4, count: 0 }, first, { id: 5, count: 7 }]
  patchById(list, '5', ({ count }) => ({ count: count + 1 }))
  expect(list.map(({ count }) => count)).toEqual([0, 2, 7])
  expect(first.count).toBe(1)

  patchById(list, 6, { count: 9 })
  patchById(list, undefined, { count: 9 })
  expect(list.map(({ count }) => count)).toEqual([0, 2, 7])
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
