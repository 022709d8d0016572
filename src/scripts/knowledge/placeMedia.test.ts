/*
 * Checks `placeMedia` with bindings whose index is their id: 2 is the first with two titles, 3
 * outdates 1, and 治疗 occurs only in a pair.
 */
import { expect, test } from 'vitest'
import { placeMedia } from './placeMedia'

test('a film of several sections plays at the top, one of a single section under its title', () => {
  const bindings = ['', '概述', '治疗,预防', '概述', '预防,概述', '症状要点']
  const media = bindings.map((bindFieldNames, id) => ({ id, bindFieldNames, fileUrl: '', videoUrl: [] }))
  const { top, under } = placeMedia(media)
  expect(top?.id).toBe(2)
  expect(['概述', '治疗', '症状', undefined].map((title) => under(title)?.id)).toEqual([
    3,
    undefined,
    undefined,
    undefined,
  ])
})
