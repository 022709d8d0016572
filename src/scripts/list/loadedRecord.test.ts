/*
 * Exercises `loadedRecord` where loads overlap, where `patch` falls into a load and where an
 * answer brings no data. The first two tests hold their answers back and release them by the index
 * of the request, which fixes the order in which they arrive; the last one takes its answers from
 * a queue, one for each refresh.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { toasts } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import type { Envelope } from '@/services/envelope'
import { loadedRecord } from './loadedRecord'

interface Live {
  title: string
  booked: number
}

/** A service whose answers come when the test says so. */
function slowService() {
  const waiting: ((answer: Envelope<Live>) => void)[] = []
  const request = vi.fn(() => new Promise<Envelope<Live>>((resolve) => waiting.push(resolve)))
  return { request, answer: (index: number, answer: Envelope<Live>) => waiting[index]!(answer) }
}

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart()
})

test('of two answers in the wrong order the newer request counts', async () => {
  const { request, answer } = slowService()
  const live = loadedRecord({ request })
  const first = live.refresh()
  const second = live.refresh()
  answer(1, { data: { title: '新', booked: 2 } })
  await second
  expect([live.value?.title, live.loading]).toEqual(['新', false])
  answer(0, { data: { title: '旧', booked: 1 } })
  // The outdated load resolves with the newest one, so by then its own answer has been dropped.
  await first
  expect(live.value?.title).toBe('新')

  live.patch(({ booked }) => ({ booked: booked + 1 }))
  expect(live.value).toEqual({ title: '新', booked: 3 })
})

test('what the user changes while the record is read anew is not undone', async () => {
  const { request, answer } = slowService()
  const heard: number[] = []
  const live = loadedRecord({
    request,
    onLoad({ booked }) {
      heard.push(booked)
      // By now the load has compared its patch count, so this patch causes no further request.
      live.patch({ title: '读过' })
    },
  })
  const first = live.refresh()
  answer(0, { data: { title: '一', booked: 0 } })
  await first
  const again = live.refresh()
  live.patch({ booked: 1 })
  // The count of patches has moved from 1 to 2 since this request, so its answer is dropped
  // unheard and the record is requested a third time.
  answer(1, { data: { title: '一', booked: 0 } })
  await vi.waitFor(() => expect(request).toHaveBeenCalledTimes(3))
  expect([live.value, live.loading]).toEqual([{ title: '读过', booked: 1 }, true])
  answer(2, { data: { title: '一', booked: 1 } })
  await again
  expect([live.value, live.loading]).toEqual([{ title: '读过', booked: 1 }, false])
  // `onLoad` heard the first and third answers; the second never reached it.
  expect([heard, request.mock.calls.length]).toEqual([[0, 1], 3])
})

test.each<[string, Envelope, string]>([
  ['an empty list in its place', { code: 404, message: '内容不存在', data: [] }, '内容不存在'],
  ['an empty record', { code: 500, data: {} }, '操作失败'],
  ['nothing', { code: 500, message: '服务繁忙' }, '服务繁忙'],
  ['nothing, though all went well', { code: 200, message: 'success', data: null }, '加载失败，请稍后重试'],
])('what is there outlives an answer with %s', async (_case, refusal, told) => {
  const answers: Envelope[] = [refusal, { data: { title: '一', booked: 0 } }, refusal]
  const live = loadedRecord({ request: async () => answers.shift() as Envelope<Live> })
  await live.refresh()
  expect([live.value, Boolean(live.failed)]).toEqual([undefined, true])
  await live.refresh()
  expect([live.value?.title, Boolean(live.failed)]).toEqual(['一', false])
  // The record from the second answer stays beside the failure, and that success adds no toast:
  // two in all.
  await live.refresh()
  expect([live.value?.title, Boolean(live.failed)]).toEqual(['一', true])
  expect(toasts()).toEqual([told, told])
})
