/*
 * Exercises the small helpers of the utils index and the debouncing AsyncFunc through their
 * results alone. The synchronous helpers are compared with plain values. The promise wrapper is
 * driven by a hand-made module whose callback answers at once, and the debouncer by a fake clock,
 * which the last test has to hand back at its end.
 */
import { expect, test, vi } from 'vitest'
import { AsyncFunc } from '@/packages/async-func'
import {
  assign,
  copy,
  curry,
  deserializeError,
  inflatePath,
  isValidFuncName,
  nextStamp,
  promisifyApi,
  serializeError,
  uid,
} from '.'

// Later records win, and null or undefined ones are passed over; copy takes just the named fields.
test('records merge and copy field by field', () => {
  expect(assign({ a: 0 }, undefined, { a: 1, b: 1 }, null, { b: 2 })).toEqual({ a: 1, b: 2 })
  expect(copy({ a: 1, b: 2, c: 3 }, ['c', 'a'])).toEqual({ a: 1, c: 3 })
})

// The 1 is bound beforehand, so add(2) still lacks a parameter and returns a function; more(3)
// completes 1 + 2 + 3 = 6.
test('a curried function runs once its declared parameters are gathered', () => {
  const add = curry(undefined, (a: number, b: number, c: number) => a + b + c, 1)
  const more = add(2)
  expect(typeof more === 'function' && more(3)).toBe(6)
})

test.each([
  ['_cb$1700000000000', true],
  ['$x', true],
  ['openPopFrame', true],
  ['1st', false],
  ['a-b', false],
  ['a.b', false],
  ['a b', false],
  ['名', false],
  ['a\n', false],
  ['', false],
])('as a function name %j is %s', (name, valid) => expect(isValidFuncName(name)).toBe(valid))

// A plain object has none of the three kept fields, so it becomes "{}", while undefined stays
// undefined.
test('an error keeps its name, message and stack on its way', () => {
  const error = new TypeError('x')
  const received = deserializeError(serializeError(error)!)
  expect([received.name, received.message, received.stack]).toEqual(['TypeError', 'x', error.stack])
  expect(serializeError(undefined)).toBeUndefined()
  expect(serializeError({ code: 1 })).toBe('{}')
})

test.each([
  ['widget:///image/a.png', '/widget/image/a.png'],
  ['fs://clip/a.png', '/fs/clip/a.png'],
  ['file:///data/a.png', '/data/a.png'],
  ['../../assets/a.png', '../../assets/a.png'],
  ['https://host/fs://a.png', 'https://host/fs://a.png'],
])('the path %s lies at %s', (path, place) => expect(inflatePath(path)).toBe(place))

// A result whose status is true or absent wins even over an error given beside it; a false status
// or no result rejects with the error as it came, which may be undefined.
test.each([
  [{ status: true, id: 1 }, { code: 1 }, 'fulfilled'],
  [{ id: 1 }, undefined, 'fulfilled'],
  [{ status: false }, { code: 1 }, 'rejected'],
  [undefined, undefined, 'rejected'],
])('the answer %j with the error %j is %s', async (result, error, outcome) => {
  const module = {
    fixed: 'receiver',
    operation(params: object, callback: (result?: object, error?: object) => void) {
      // Fixed and later parameters are merged, the later b: 2 replacing b: 1, and the method keeps
      // its receiver.
      expect([this.fixed, params]).toEqual(['receiver', { a: 1, b: 2 }])
      callback(result, error)
    },
  }
  const call = promisifyApi<object>(module.operation, module, { a: 1, b: 1 })
  const [settled] = await Promise.allSettled([call({ b: 2 })])
  expect(settled).toEqual(
    outcome === 'fulfilled' ? { status: outcome, value: result } : { status: outcome, reason: error },
  )
})

test('identifiers have the length asked for, and no two time stamps are alike', () => {
  expect(uid(5)).toMatch(/^[A-Za-z0-9]{5}$/)
  // Many of these calls can fall into one millisecond, so the clock alone would not keep the
  // stamps apart.
  const stamps = Array.from({ length: 50 }, nextStamp)
  expect(new Set(stamps).size).toBe(50)
})

test('a burst of calls runs once, with the last arguments, one delay after the last call', () => {
  vi.useFakeTimers()
  const func = vi.fn()
  const caller = AsyncFunc(func, 100)
  // The calls come at 0, 50 and 100 ms and the clock stops at 150, so the last delay of 100 ms
  // still has 50 to go.
  for (const number of [1, 2, 3]) {
    caller(number)
    vi.advanceTimersByTime(50)
  }
  expect(func).not.toHaveBeenCalled()
  vi.advanceTimersByTime(50)
  expect(func.mock.calls).toEqual([[3]])

  caller(4)
  // The call with its own delay replaces the waiting one, so 4 is dropped and just 5 runs.
  caller.delay(10)(5)
  vi.advanceTimersByTime(200)
  expect(func.mock.calls).toEqual([[3], [5]])
  caller(6)
  caller.cancel()
  vi.advanceTimersByTime(200)
  expect(func).toHaveBeenCalledTimes(2)
  vi.useRealTimers()
})
