/*
 * Drives the paging object with pages of plain numbers, since it looks at lengths and not at
 * contents. Covered are lists with a reported total, without one, and merged ones.
 */
import { expect, test } from 'vitest'
import { Pageable } from './pageable'

const page = (length: number) => Array.from({ length }, (_, index) => index)

test('with a total, the last page is the one that reaches it', () => {
  const list = new Pageable<number>()
  const steps = [10, 10, 5].map((length, index) => {
    list.append(page(length), index === 0, 25)
    return [list.noMore, list.nextPageIndex()]
  })
  // With ten to a page, 25 items give ceil(25 / 10) + 1 = 4, even though noMore is already true.
  expect(steps).toEqual([
    [false, 2],
    [false, 3],
    [true, 4],
  ])
  list.append(page(10), true, 25)
  expect([list.list.length, list.noMore, list.nextPageIndex()]).toEqual([10, false, 2])
})

test.each([
  [page(10), false],
  [page(7), true],
  [[], true],
  [null, true],
])('without a total, only a full page promises another', (loaded, noMore) => {
  const list = new Pageable<number>()
  list.append(loaded, false)
  expect(list.noMore).toBe(noMore)
  expect(list.list).toHaveLength(loaded?.length ?? 0)
})

test('a merged list counts its pages itself, until it holds the total', () => {
  const list = new Pageable<number>()
  expect(list.nextPageIndexByTotal(true)).toBe(1)
  list.append(page(10), true, 20)
  expect(list.nextPageIndexByTotal(false)).toBe(2)
  list.append(page(10), false, 20)
  // 20 items are no longer fewer than the total of 20, so the page stays at 2.
  expect(list.nextPageIndexByTotal(false)).toBe(2)
})
