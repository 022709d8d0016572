import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { testShell } from '#tests/support/test_shell'
import { defineRecord, defineSignal, GlobalData, onSignal, signal, watchRecord } from '.'

beforeEach(() => testShell().restart({ fresh: true }))

const delivered = () => new Promise((resolve) => setTimeout(resolve, 5))

interface Fields {
  a?: unknown
  b?: unknown
  list?: { name: string }[]
}
const recordOf = (defaults: Fields) => defineRecord<Fields>('Sample', defaults)

test('a saved record lies over the defaults, and only the first page of a run reads either', () => {
  defineRecord('Saved', { a: 0 }, { persistent: true }).val('a', 1)
  testShell().restart()
  expect(defineRecord('Saved', { a: 0, b: 2 }, { persistent: true }).val()).toEqual({ a: 1, b: 2 })
  expect(defineRecord('Saved', { a: 5, b: 5, c: 5 }, { persistent: true }).val()).toEqual({ a: 1, b: 2 })
})

test.each(['{"a": ', '"a"', '{"list": {}, "map": []}', '{"list": null, "map": 5}', '{"list": [null, 1]}'])(
  'the damaged entry %j gives the defaults until the next write',
  (entry) => {
    testShell().setPreference('_gd$Damaged', entry)
    const defaults = { a: 0, list: [1], map: { b: 1 } }
    const record = defineRecord<Partial<typeof defaults>>('Damaged', defaults, { persistent: true })
    expect(record.val()).toEqual(defaults)
    record.reset({ a: 2 })
    expect(testShell().getPreference('_gd$Damaged')).toBe('{"a":2}')
  },
)

test('a credential is kept in protected storage and nowhere else', () => {
  defineRecord('Secret', { token: '' }, { persistent: true, credential: true }).val('token', 'abc')
  expect(testShell().getCredential('_gd$Secret')).toBe('{"token":"abc"}')
  expect(testShell().getPreference('_gd$Secret')).toBe('')
  testShell().restart()
  expect(defineRecord('Secret', { token: '' }, { persistent: true, credential: true }).val('token')).toBe(
    'abc',
  )
})

test('paths read, write and delete what they name', () => {
  const record = recordOf({ a: { b: 'text' }, list: [{ name: 'x' }, { name: 'y' }] })
  record.val('list[1].name', 'z')
  expect(record.val('list.1.name')).toBe('z')
  expect(record.val('a..b')).toBe('text')
  expect(record.val('a.b.length')).toBeUndefined()
  record.val('a', null)
  expect(record.val()).toEqual({ list: [{ name: 'x' }, { name: 'z' }] })
  expect(Reflect.apply(record.val, record, ['constructor'])).toBeUndefined()
})

test.each([
  [['a.b'], ReferenceError, "'a.b' is not defined."],
  [['a.b', 1], ReferenceError, "'a.b' is not defined."],
  [['text.b', 1], ReferenceError, "'text.b' is not in an object."],
  [['text.b.c'], TypeError, 'not an object'],
  [['a-b'], SyntaxError, "Invalid path segment: 'a-b'."],
  [['x.y[z].w'], SyntaxError, "Invalid path segment: 'y[z]'."],
  [[5], TypeError, 'No path string.'],
  [['', 5], TypeError, 'Root value must be an object.'],
])('val(%j) is refused and changes nothing', (args, kind, message) => {
  const record = recordOf({ b: 1, text: 'text' } as Fields)
  const use = () => Reflect.apply(record.val, record, args)
  expect(use).toThrow(kind)
  expect(use).toThrow(message)
  expect(record.val()).toEqual({ b: 1, text: 'text' })
  expect(testShell().calls('sendEvent')).toEqual([])
})

test('the base itself makes no record', () => {
  expect(() => Reflect.construct(GlobalData, ['Base'])).toThrow(
    "'GlobalData' cannot be initialized directly.",
  )
})

test('every write tells every watcher its path, also when the value stays', async () => {
  const record = defineRecord<Fields>('Watched', { list: [] })
  const [own, other] = [vi.fn(), vi.fn()]
  record.watch(own)
  defineRecord('Watched', {}).watch(other)
  record.val('a', 1)
  record.val('a', 1)
  record.reset()
  await delivered()
  expect(own.mock.calls).toEqual([['a'], ['a'], ['']])
  expect(other.mock.calls).toEqual(own.mock.calls)
  expect(record.val()).toEqual({})
})

test('a watch made in a view ends with the view', async () => {
  const record = recordOf({})
  const listener = vi.fn()
  const view = effectScope()
  view.run(() => watchRecord(record, listener))
  record.val('a', 1)
  await delivered()
  view.stop()
  record.val('a', 2)
  await delivered()
  expect(listener).toHaveBeenCalledOnce()
})

test('a signal reloads at every time stamp, and not when it is emptied', async () => {
  const record = defineSignal('Changed')
  const reload = vi.fn()
  onSignal(record, reload)
  signal(record)
  await delivered()
  signal(record)
  await delivered()
  record.val('timestamp', '')
  await delivered()
  expect(reload).toHaveBeenCalledTimes(2)
})
