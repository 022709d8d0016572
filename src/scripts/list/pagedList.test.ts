/*
 * Runs `pagedList` mostly against two kinds of mock service. One cuts its pages from a live array
 * of rows, so a test that deletes or inserts there shifts the pages that follow; the other holds
 * its answers until the test releases them by index, which lets loads, patches and removals
 * overlap in a chosen order. The tests compare the rows held with those expected, and several also
 * check which pages were asked for or how many requests it took.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick, ref } from 'vue'
import { testShell } from '#tests/support/test_shell'
import type { Envelope } from '@/services/envelope'
import { pagedList } from './pagedList'

type Row = { id: number; kind?: string; praised?: boolean }
type Params = Record<string, unknown>
const mapper = { map: (data: unknown) => data as Row }

/** A service that pages truly through the rows that it has at the moment. */
function serviceOf(count: number) {
  const rows: Row[] = Array.from({ length: count }, (_row, index) => ({ id: index + 1 }))
  // The page is cut as soon as the request is called, not when its answer is awaited, so rows
  // deleted or replaced right after a call are still in that answer.
  const request = vi.fn(async ({ limit, page }: Params): Promise<Envelope | undefined> => {
    const start = (Number(page) - 1) * Number(limit)
    return { code: 200, data: { list: rows.slice(start, start + Number(limit)), total: rows.length } }
  })
  return { rows, request, asked: () => request.mock.calls.map(([params]) => params.page) }
}

/** A service whose answers come when the test says so. */
function slowService() {
  const waiting: ((answer: Envelope) => void)[] = []
  const request = vi.fn((_params: Params) => new Promise<Envelope>((resolve) => waiting.push(resolve)))
  const answer = (index: number, ...ids: number[]) =>
    waiting[index]!({ data: { list: ids.map((id) => ({ id })), total: 25 } })
  return { request, answer }
}

const ids = (list: { items: readonly Row[] }) => list.items.map(({ id }) => id)
const upTo = (count: number) => Array.from({ length: count }, (_id, index) => index + 1)

beforeEach(() => testShell().restart())

test('pages follow one another until the list is whole', async () => {
  const service = serviceOf(25)
  const list = pagedList({ ...service, mapper, query: () => ({ type: 'news' }) })
  await list.refresh()
  expect(service.request).toHaveBeenLastCalledWith({ type: 'news', limit: 10, page: 1 })
  // The second call finds a load under way and gets its promise, so both together ask for page 2
  // once.
  await Promise.all([list.more(), list.more()])
  await list.more()
  await list.more()
  expect(service.asked()).toEqual([1, 2, 3])
  expect(ids(list)).toEqual(upTo(25))
  expect(list.noMore).toBe(true)
})

test('a refresh, or another user, outdates the page that was on its way', async () => {
  const { request, answer } = slowService()
  const list = pagedList({ request, mapper })
  const first = list.refresh()
  answer(0, 1, 2)
  await first
  const late = list.more()
  const fresh = list.refresh()
  // These rows belong to the outdated second page: they are dropped, and the refresh stays the
  // load that is shown.
  answer(1, 3, 4)
  await nextTick()
  expect([ids(list), list.loading]).toEqual([[1, 2], 'refresh'])
  answer(2, 7, 8)
  await Promise.all([late, fresh])
  expect([ids(list), list.loading]).toEqual([[7, 8], undefined])

  // Its user has logged out.
  const last = list.refresh()
  list.clear()
  answer(3, 9)
  await last
  expect([ids(list), list.started]).toEqual([[], false])
})

test('a failed load leaves the list as it was, and the next one asks for the same page', async () => {
  const service = serviceOf(15)
  const list = pagedList({ ...service, mapper })
  service.request.mockRejectedValueOnce({ code: 0 })
  await list.refresh()
  expect([Boolean(list.failed), list.loading, list.noMore]).toEqual([true, undefined, false])
  // Nothing was held yet, so `more` asks for page 1 again; after the undefined answer below, page
  // 2 is repeated likewise.
  await list.more()
  service.request.mockResolvedValueOnce(undefined)
  await list.more()
  expect([ids(list), Boolean(list.failed)]).toEqual([upTo(10), true])
  await list.more()
  expect([ids(list), Boolean(list.failed)]).toEqual([upTo(15), false])
  expect(service.asked()).toEqual([1, 1, 2, 2])
})

test.each([[[]], [{}], [undefined]])('a refusal with %j ends no list and takes no rows', async (data) => {
  const service = serviceOf(15)
  const list = pagedList({ ...service, mapper })
  // An empty list that counted as an answer would be a short last page and set `noMore`, and a
  // refresh would wipe the ten rows held.
  const refuse = () => service.request.mockResolvedValueOnce({ code: 500, message: '服务繁忙', data })
  refuse()
  await list.refresh()
  expect([Boolean(list.failed), list.noMore]).toEqual([true, false])
  await list.refresh()
  for (const load of [list.more, list.refresh]) {
    refuse()
    await load()
    expect([ids(list), Boolean(list.failed), list.noMore]).toEqual([upTo(10), true, false])
  }
  await list.more()
  expect([ids(list), list.noMore]).toEqual([upTo(15), true])
})

test('no row is lost or shown twice after rows were deleted', async () => {
  const service = serviceOf(45)
  const list = pagedList({ ...service, mapper })
  const remove = (id: number) => {
    service.rows.splice(ids({ items: service.rows }).indexOf(id), 1)
    list.remove(String(id))
  }
  await list.refresh()
  const second = list.more()
  remove(3)
  // Page 2 was cut before row 3 went, so it brings 11 to 20 and leaves the list one row short of
  // two full pages. The next load therefore asks for page 2 again, which now holds 12 to 21; rows
  // already in the list are replaced, not doubled.
  await second
  await list.more()
  remove(12)
  remove(14)
  while (!list.noMore && service.asked().length < 9) await list.more()
  expect(ids(list)).toEqual(ids({ items: service.rows }))
  expect(service.asked()).toEqual([1, 2, 2, 2, 3, 4, 5])
})

test('a row that is deleted while the list is read anew does not come back', async () => {
  const { request, answer } = slowService()
  const list = pagedList({ request, mapper })
  const first = list.refresh()
  answer(0, 1, 2, 3)
  await first
  const again = list.refresh()
  list.remove(2)
  // The answer still holds row 2; the load filters it out by its key and needs no further request.
  answer(1, 1, 2, 3)
  await again
  expect(ids(list)).toEqual([1, 3])
})

test('what the user does to a row while the list is read anew is not undone', async () => {
  const { request, answer } = slowService()
  const list = pagedList<Row>({ request, mapper })
  const first = list.refresh()
  answer(0, 1, 2)
  await first
  // A load starts with an empty set of patched keys, so this earlier patch causes no repeat; that
  // of row 2 below does.
  list.patch(1, { praised: true })
  const again = list.refresh()
  list.patch(2, { praised: true })
  answer(1, 1, 2)
  await vi.waitFor(() => expect(request).toHaveBeenCalledTimes(3))
  expect([list.items[1], list.loading]).toEqual([{ id: 2, praised: true }, 'refresh'])
  // It is loaded once more, but not again for a row that is not in the answer.
  list.patch(9, { praised: true })
  answer(2, 1, 2)
  await again
  expect([request.mock.calls.length, list.loading]).toEqual([3, undefined])
})

test.each([true, false])(
  'deletions beside a load cost no other row (load begun first: %s)',
  async (isFirst) => {
    const service = serviceOf(22)
    let gate = Promise.resolve()
    const request = async (params: Params) => gate.then(() => service.request(params))
    const list = pagedList({ request, mapper })
    await list.refresh()

    let openGate = () => {}
    gate = new Promise((resolve) => (openGate = resolve))
    // Begun first, the page is requested before the deletions, and once they are answered it is
    // requested again. Begun last, the load waits for the deletions before it asks at all.
    const early = isFirst && list.more()
    const answers: (() => void)[] = []
    const remove = (id: number) =>
      list.delete(id, () => {
        service.rows.splice(ids({ items: service.rows }).indexOf(id), 1)
        return new Promise((resolve) => answers.push(() => resolve(true)))
      })
    // The third deletion resolves to undefined, which counts as not deleted, so row 7 stays.
    const deletions = [remove(3), remove(5), list.delete(7, async () => undefined)]
    const load = early || list.more()
    // The service leaves the deleted rows out of this page, while the list still has them.
    openGate()
    // The pause lets a page that was already requested arrive while two deletions are still open.
    await new Promise((resolve) => setTimeout(resolve, 5))
    answers.forEach((answer) => answer())
    expect(await Promise.all(deletions)).toEqual([true, true, false])
    await load
    while (!list.noMore && service.asked().length < 9) await list.more()
    expect(ids(list)).toEqual(ids({ items: service.rows }))
  },
)

test('a list whose rows were all deleted goes on with what the service has left', async () => {
  const service = serviceOf(15)
  const list = pagedList({ ...service, mapper })
  await list.refresh()
  // `remove` starts a refresh when the last held row goes while `noMore` is false, but it hands
  // back no promise, hence the wait below.
  for (const { id } of service.rows.splice(0, 10)) list.remove(id)
  await vi.waitFor(() => expect(ids(list)).toEqual([11, 12, 13, 14, 15]))
})

test('a changed query starts the list anew, and rows of the old one do not stay behind a failure', async () => {
  const service = serviceOf(25)
  const type = ref('course')
  const list = pagedList({ ...service, mapper, query: () => ({ type: type.value }) })
  type.value = 'live'
  await nextTick()
  expect(service.request).not.toHaveBeenCalled()
  await list.refresh()
  await list.more()

  type.value = 'news'
  await nextTick()
  expect(list.outdated).toBe(true)
  // The watcher's refresh is still running, so `more` returns its promise instead of asking for a
  // page.
  await list.more()
  expect(list.outdated).toBe(false)
  expect(service.request).toHaveBeenLastCalledWith({ type: 'news', limit: 10, page: 1 })
  expect(ids(list)).toEqual(upTo(10))

  service.request.mockRejectedValueOnce({ code: 0 })
  type.value = 'video'
  // `refresh` notes the new query before the watcher runs, so the change leads to one request and
  // not to a second that would hide the failure.
  await list.refresh()
  expect([ids(list), Boolean(list.failed)]).toEqual([[], true])
  await list.more()
  expect(ids(list)).toEqual(upTo(10))
})

test('elements are told apart by the key of the list', async () => {
  const rows = [
    { id: 1, kind: 'drug' },
    { id: 1, kind: 'symptom' },
  ]
  const request = async () => ({ data: { list: rows, total: 2 } })
  const list = pagedList({ request, mapper, key: ({ kind, id }) => `${kind} ${id}` })
  await list.refresh()
  list.patch('symptom 1', { praised: true })
  expect(list.items).toEqual([rows[0], { ...rows[1], praised: true }])
  list.remove('drug 1')
  expect(list.items).toEqual([{ ...rows[1], praised: true }])
})

test.each([
  { most: Infinity, held: upTo(30) },
  { most: 25, held: upTo(25) },
  { most: 10, held: upTo(10) },
  { most: Infinity, held: upTo(30), total: false },
  { most: 25, held: upTo(25), total: false },
])('after a change, whoever reads far down keeps their place (%j)', async ({ most, held, total = true }) => {
  const service = serviceOf(34)
  const request = async (params: Params) => {
    // Caps what one answer holds. With 25, renewing three pages asks for 30 rows and gets 25; the
    // list counts 5 as lacking, so the next `more` goes back to page 3 for rows 21 to 30.
    const answer = await service.request({ ...params, limit: Math.min(Number(params.limit), most) })
    const data = answer?.data as { list: Row[] }
    return { data: total ? data : data.list }
  }
  const list = pagedList<Row>({ request, mapper })
  await list.refresh()
  await list.more()
  const third = list.more()
  service.rows[20] = { id: 21, praised: true }
  // Both renewals take over the goal of three pages from the load that they outdate, so they ask
  // for 30 rows although two pages have arrived.
  await Promise.all([third, list.renew(), list.renew()])
  expect(ids(list)).toEqual(held)
  service.request.mockRejectedValueOnce({ code: 0 })
  await list.renew()
  expect([ids(list), Boolean(list.failed)]).toEqual([held, true])

  while (!list.noMore && service.asked().length < 12) await list.more()
  expect(ids(list)).toEqual(upTo(34))
  expect(list.items[20]?.praised).toBe(true)
  // The list is whole, and stays so where all of it comes at once.
  service.rows.unshift({ id: 99 })
  await list.renew()
  // Four pages are held, so the renewal asks for 40 rows: all 35 come at once unless the answer is
  // capped.
  expect(list.noMore).toBe(most === Infinity)
  while (!list.noMore && service.asked().length < 20) await list.more()
  expect(ids(list)).toEqual([99, ...upTo(34)])

  // Unlike `renew`, `refresh` goes back to a single page.
  await list.refresh()
  expect(ids(list)).toEqual([99, ...upTo(9)])
})
