/*
 * Each table row lists the loose forms that must read alike, and every one of them is checked
 * against readsAs for 0 and 1 and against isSet.
 */
import { expect, test } from 'vitest'
import { isSet, readsAs } from './readsAs'

test.each([
  [[0, '0', '0.00', '', false], { zero: true, one: false, set: false }],
  [[1, '1', true], { zero: false, one: true, set: true }],
  [[2, '9.9'], { zero: false, one: false, set: true }],
  [[null, undefined], { zero: false, one: false, set: false }],
])('the service may mean the same by each of %j', (values, expected) => {
  for (const value of values) {
    expect({ zero: readsAs(value, 0), one: readsAs(value, 1), set: isSet(value) }).toEqual(expected)
  }
})
