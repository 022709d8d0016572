import { beforeEach, expect, test, vi } from 'vitest'
import { testShell } from '#tests/support/test_shell'
import {
  CallFrameFunction,
  CallRemoteFunction,
  CallWindowFunction,
  DefineRemoteFunction,
  type Reply,
} from '.'

beforeEach(() => testShell().restart())

const callHere = (name: string, ...args: unknown[]) => CallFrameFunction('test_frm', name, ...args)

test('calls made in one millisecond each get their own answer', async () => {
  vi.spyOn(Date, 'now').mockReturnValue(1_700_000_000_000)
  DefineRemoteFunction('double', (reply, number: number) => reply.success(number * 2))
  expect(await Promise.all([callHere('double', 1), callHere('double', 2)])).toEqual([2, 4])
  vi.restoreAllMocks()
})

test('calls go to the start page, to the own window and to a frame of it', () => {
  void CallRemoteFunction('loginToContinue')
  void CallWindowFunction('changeTitle', { title: '标题' })
  void callHere('refresh')
  const sent = testShell().calls('sendEvent')
  expect(sent.map(({ args }) => args[0])).toEqual([
    'root__func$loginToContinue',
    'test_win__func$changeTitle',
    'test_win_test_frm_func$refresh',
  ])
  const { args, timestamp } = sent[0]!.args[1] as { args: unknown[]; timestamp: number }
  expect(args).toEqual([])
  expect(testShell().calls('addEventListener')[0]!.args[0]).toBe(`root__resp$loginToContinue$${timestamp}`)
})

test('the first answer counts', async () => {
  DefineRemoteFunction('twice', (reply) => {
    reply.success('first')
    reply.failure()
  })
  expect(await callHere('twice')).toBe('first')
})

test('a refusal without a reason rejects with none', async () => {
  DefineRemoteFunction('refuse', (reply) => reply.failure())
  await expect(callHere('refuse')).rejects.toBeUndefined()
})

const fail = () => {
  throw new TypeError('No data.')
}

test.each<[string, (reply: Reply) => unknown, string]>([
  ['throws', () => fail(), 'No data.'],
  ['rejects', async () => fail(), 'No data.'],
  ['answersWhatCannotCross', (reply) => reply.success(1n), 'BigInt'],
])('a function that %s answers with its error', async (name, func, message) => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  DefineRemoteFunction(name, func)
  const error = await callHere(name).catch((reason: unknown) => reason)
  expect(error).toMatchObject({ name: 'TypeError', message: expect.stringContaining(message) })
  log.mockRestore()
})

test('a bad name is refused before anything is sent', () => {
  expect(() => callHere('no-name')).toThrow("Invalid function name: 'no-name'.")
  expect(() => DefineRemoteFunction('1st', () => {})).toThrow("Invalid function name: '1st'.")
  expect(testShell().calls()).toEqual([])
})
