/*
 * Checks that an age is told in the largest unit that fits, rounded down.
 */
import { expect, test } from 'vitest'
import { formateTimeDtail } from './filter'

const minute = 60
const day = 24 * 60 * minute
/**
 * Flooring can only lengthen the age, so an exact day still counts as one.
 */
const ago = (seconds: number) => Math.floor(Date.now() / 1000) - seconds

test.each([
  [ago(45), '刚刚'],
  [ago(5 * minute), '5分钟前'],
  [ago(day - minute), '23小时前'],
  [ago(day), '1天前'],
  [ago(8 * day), '1周前'],
  [String(ago(61 * day)), '2月前'],
  [ago(-minute), ''],
  [0, ''],
  [undefined, ''],
])('a Unix time reads as its age (%s: %s)', (time, text) => {
  expect(formateTimeDtail(time)).toBe(text)
})
