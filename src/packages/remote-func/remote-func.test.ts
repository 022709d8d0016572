/*
 * Sends remote calls from a page to itself: the test page is the frame `test_frm` of `test_win`,
 * so `callHere` reaches what the same test has defined. Call and answer both cross the test shell
 * as events, whose names carry window, frame and function, and for answers the call's stamp too.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { testShell } from '#tests/support/test_shell'
import {
  CallFrameFunction,
  CallRemoteFunction,
  CallWindowFunction,
  DefineRemoteFunction,
  type Reply,
} from '.'

/**
 * Merged in for the types alone. `no-name` is a legal key, so it compiles and only the check at
 * run time can refuse it.
 */
declare module '.' {
  interface FrameFunctions {
    test_frm: { work(...numbers: number[]): unknown; 'no-name'(): void }
  }
}

beforeEach(() => testShell().restart())

const callHere = (...numbers: number[]) => CallFrameFunction('test_frm', 'work', ...numbers)

test('calls made in one millisecond each get their own answer', async () => {
  // With the clock standing still, only `nextStamp` keeps the stamps apart. Equal ones would have
  // both calls listen for the same answer event.
  vi.spyOn(Date, 'now').mockReturnValue(1_700_000_000_000)
  DefineRemoteFunction('work', (reply, number = 0) => reply.success(number * 2))
  expect(await Promise.all([callHere(1), callHere(2)])).toEqual([2, 4])
  vi.restoreAllMocks()
})

// Nobody answers these calls, so their promises stay open and are not awaited. An empty frame name
// leaves two underscores in a row.
test('calls go to the start page, to the own window and to a frame of it', () => {
  void CallRemoteFunction('loginToContinue')
  void CallWindowFunction('changeNormalHeaderTitle', { title: '标题' })
  void callHere()
  const sent = testShell().calls('sendEvent')
  expect(sent.map(({ args }) => args[0])).toEqual([
    'root__func$loginToContinue',
    'test_win__func$changeNormalHeaderTitle',
    'test_win_test_frm_func$work',
  ])
  const { args, timestamp } = sent[0]!.args[1] as { args: unknown[]; timestamp: number }
  expect(args).toEqual([])
  expect(testShell().calls('addEventListener')[0]!.args[0]).toBe(`root__resp$loginToContinue$${timestamp}`)
})

test('the first answer counts', async () => {
  DefineRemoteFunction('work', (reply) => {
    reply.success('first')
    reply.failure()
  })
  expect(await callHere()).toBe('first')
})

test('a refusal without a reason rejects with none', async () => {
  DefineRemoteFunction('work', (reply) => reply.failure())
  await expect(callHere()).rejects.toBeUndefined()
})

const fail = () => {
  throw new TypeError('No data.')
}

// The third case fails while the answer is being sent, before it counts as given, so the error can
// still go out as a failure.
test.each<[string, (reply: Reply<unknown>) => unknown, string]>([
  ['throws', () => fail(), 'No data.'],
  ['rejects', async () => fail(), 'No data.'],
  ['answers what cannot cross', (reply) => reply.success(1n), 'BigInt'],
])('a function that %s answers with its error', async (_case, func, message) => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  DefineRemoteFunction('work', func)
  const error = await callHere().catch((reason: unknown) => reason)
  expect(error).toMatchObject({ name: 'TypeError', message: expect.stringContaining(message) })
  log.mockRestore()
})

// The name is checked before the promise is made: the call throws at once instead of rejecting,
// and no listener is left behind.
test('a bad name is refused before anything is sent', () => {
  expect(() => CallFrameFunction('test_frm', 'no-name')).toThrow("Invalid function name: 'no-name'.")
  expect(() => DefineRemoteFunction('no-name', () => {})).toThrow("Invalid function name: 'no-name'.")
  expect(testShell().calls()).toEqual([])
})
