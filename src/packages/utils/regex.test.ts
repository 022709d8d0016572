/*
 * Runs the three form checks over tables of accepted and refused texts.
 */
import { expect, test } from 'vitest'
import { Regex } from './regex'

test.each([
  ['13800000000', true],
  ['1380000000', false],
  ['23800000000', false],
])('%s is a phone number: %s', (text, verdict) => {
  expect(Regex.isPhoneNumber(text)).toBe(verdict)
})

// The last row is 100,002 characters long and matches nowhere: a pattern that backtracks heavily
// would stall on it instead of returning false.
test.each([
  ['ab@x.com', true],
  ['a.b-c+d@mail.some-where.com.cn', true],
  ['_1@163.com', true],
  ['a b@x.com', false],
  ['ab@x', false],
  ['ab@.com', false],
  ['ab@x.com.', false],
  ['ab@x.com\n', false],
  ['@x.com', false],
  ['a@' + 'a-'.repeat(50_000), false],
])('%s is an e-mail address: %s', (text, verdict) => {
  expect(Regex.isEmail(text)).toBe(verdict)
})

test.each([
  ['', true],
  ['   ', true],
  [undefined, true],
  ['0', false],
  [0, false],
])('%j is empty: %s', (value, verdict) => {
  expect(Regex.isEmpty(value)).toBe(verdict)
})
