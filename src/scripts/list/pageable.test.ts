/*
 * Feeds pages of given lengths to `Pageable`, with its default page size of 10, and reads `noMore`
 * and the list afterwards.
 */
import { expect, test } from 'vitest'
import { Pageable } from './pageable'

const page = (length: number) => Array.from({ length }, (_, index) => index)

test('with a total, the last page is the one that reaches it', () => {
  const paging = new Pageable<number>()
  const ends = [10, 10, 5].map((length, index) => {
    paging.append(page(length), index === 0, 25)
    return paging.noMore
  })
  expect(ends).toEqual([false, false, true])
  // A refresh replaces the 25 rows, so the list is at 10 of 25 and `noMore` falls back to false.
  paging.append(page(10), true, 25)
  expect([paging.list.length, paging.noMore]).toEqual([10, false])
})

test.each([
  [page(10), false],
  [page(7), true],
  [[], true],
  [null, true],
])('without a total, only a full page promises another (%#)', (loaded, noMore) => {
  const paging = new Pageable<number>()
  paging.append(loaded, false)
  expect(paging.noMore).toBe(noMore)
  expect(paging.list).toHaveLength(loaded?.length ?? 0)
})
