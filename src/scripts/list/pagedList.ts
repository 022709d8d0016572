import { ref, shallowReactive, shallowRef, watch } from 'vue'
import { readPage, resultOf, type Failure, type Mapper } from '@/scripts/request/call'
import { Pageable } from './pageable'
import { patchAt, type Change } from './patch'
import type { Answer } from '@/services/envelope'

type Params = Record<string, unknown>

export interface ListOptions<Item> {
  request: (params: Params) => Answer
  mapper: Mapper<Item>
  /** The list's own parameters. When they change, the list starts anew. */
  query?: () => Params
  pageSize?: number
  /** Tells one element from all others, where the `id` does not. */
  key?: (item: Item) => unknown
  /** Rows that came with something else: the list begins with them, as with its first page. */
  first?: { list: readonly Item[]; total?: number }
  /** Ends with the first page that is not full, whatever total the service tells. */
  endsByShortPage?: boolean
}

export interface PagedList<Item> {
  /** Rows change by `patch`: a change in place would not show. */
  readonly items: readonly Readonly<Item>[]
  /** How many elements the service has, as it last said; absent until it has. */
  readonly total: number | undefined
  readonly noMore: boolean
  readonly started: boolean
  readonly loading: 'refresh' | 'more' | undefined
  /** The rows are those of the query before; the ones asked for are on their way. */
  readonly outdated: boolean
  /** Why the last load gave nothing, if it did not; the user has been told. */
  readonly failed: Failure | undefined
  /** What tells the element from all others, if anything does. */
  keyOf(item: Item): string | undefined
  /** Loads the first page in place of the list. Resolves when the list is at rest again, also after failures. */
  refresh(): Promise<void>
  /** Loads anew all that it holds, since something in it may have changed: who reads far down keeps their place. */
  renew(): Promise<void>
  /** Loads the next page, if there is one. Resolves like `refresh`. */
  more(): Promise<void>
  /** Forgets the rows, and a page that is still on its way: both were for a user who has logged out. */
  clear(): void
  /** Replaces an element by a changed copy, if the list still has it. */
  patch(key: unknown, change: Change<Item>): void
  /** Takes out an element that the service has deleted. */
  remove(key: unknown): void
  /**
   * Has the service delete an element, and takes it out once that is done. Of several deletions and loads at a time no
   * element is lost. Resolves with whether it is deleted.
   */
  delete(key: unknown, deletion: () => Promise<unknown>): Promise<boolean>
}

/** A list that is read from the service page by page. */
export function pagedList<Item extends object>(options: ListOptions<Item>): PagedList<Item> {
  const { request, mapper, query = () => ({}), pageSize = 10, first, endsByShortPage = false } = options
  const paging = shallowReactive(new Pageable<Item>(pageSize))
  const loading = ref<'refresh' | 'more'>()
  const failed = shallowRef<Failure>()
  /** The parameters, as text, of the rows held and of the latest load. */
  const heldQuery = ref<string>()
  const askedQuery = ref<string>()
  const isOutdated = () => heldQuery.value !== undefined && heldQuery.value !== askedQuery.value

  // Counted, since the number of pages does not follow from the length: some requests merge two lists.
  let pages = 0
  /** How many pages the latest load is to leave here. */
  let goal = 1
  /**
   * How many rows these pages lack to be full: they were deleted, or the service sent fewer at once than were asked for.
   * The next load begins that much further up, so that it skips none.
   */
  let missing = 0
  /** Deleted since the latest load began: what it brings may still hold them. */
  let deleted = new Set<string>()
  /** Changed since the latest load began: what it brings may be from before. */
  let patched = new Set<string>()
  /** The deletions that the service has not answered yet. */
  const deletions = new Set<Promise<boolean>>()
  /** The service has done one since the latest load began. */
  let deletedMeanwhile = false
  let turn = 0
  let running = Promise.resolve()

  const keyOf = options.key ?? ((item: Item) => ('id' in item ? item.id : undefined))
  const textOf = (item: Item) => {
    const key = keyOf(item)
    // An element that came without an id has the field's default, an empty text, and can't be told from others.
    return key ? String(key) : undefined
  }
  const hold = (list: readonly Item[], refresh: boolean, total = 0, limit = pageSize) => {
    paging.append(list, refresh, endsByShortPage ? undefined : total, limit)
    paging.totalPage = total
  }

  if (first) {
    hold(first.list, true, first.total)
    pages = 1
    heldQuery.value = askedQuery.value = JSON.stringify(query())
  }

  function empty() {
    hold([], true)
    paging.totalPage = undefined
    paging.noMore = false
    pages = missing = 0
    heldQuery.value = undefined
  }

  /** Begins a load, which outdates the one under way. Without a goal of its own, it takes over that of the latest. */
  function begin(mode: 'refresh' | 'more', newGoal = goal): Promise<void> {
    goal = newGoal
    return (running = load(mode))
  }

  async function load(mode: 'refresh' | 'more'): Promise<void> {
    const ownTurn = ++turn
    const params = query()
    askedQuery.value = JSON.stringify(params)
    loading.value = mode

    if (deletions.size > 0) await Promise.allSettled(deletions)
    if (ownTurn !== turn) return running
    // Rows of another query have no place to keep.
    if (isOutdated()) goal = 1
    const page = mode === 'refresh' ? 1 : pages + 1 - Math.ceil(missing / pageSize)
    const limit = mode === 'refresh' ? goal * pageSize : pageSize
    const missingBefore = missing
    deleted = new Set()
    patched = new Set()
    deletedMeanwhile = false
    const ending = await readPage(request({ ...params, limit, page }), mapper)
    if (deletions.size > 0) await Promise.allSettled(deletions)
    // A later load has outdated this one: its rows would land in the wrong list or place.
    if (ownTurn !== turn) return running
    const answer = resultOf(ending)
    // Nobody knows whether the service cut this page before it deleted, or read these rows before they changed.
    if (deletedMeanwhile || answer?.list.some((item) => patched.has(textOf(item) ?? ''))) return begin(mode)

    loading.value = undefined
    failed.value = ending.state === 'done' ? undefined : ending
    if (answer) {
      if (mode === 'more' && page <= pages) {
        const again = new Set(answer.list.map(textOf))
        paging.list = paging.list.filter((item) => !textOf(item) || !again.has(textOf(item)))
      }
      hold(answer.list, mode === 'refresh', answer.total, limit)
      paging.list = paging.list.filter((item) => !deleted.has(textOf(item) ?? ''))
      pages = mode === 'refresh' ? goal : page
      missing -= missingBefore
      if (limit > pageSize) missing += Math.max(0, limit - answer.list.length)
      heldQuery.value = askedQuery.value
    } else if (heldQuery.value !== askedQuery.value) {
      // The load has failed, and these are still the rows of the query before.
      empty()
    }
  }

  function remove(key: unknown) {
    deleted.add(String(key))
    const kept = paging.list.filter((item) => textOf(item) !== String(key))
    // The list may have been cleared or read anew while the service was deleting.
    if (kept.length === paging.list.length) return
    missing += paging.list.length - kept.length
    paging.list = kept
    if (kept.length === 0 && !paging.noMore) void refresh()
  }

  const refresh = () => begin('refresh', 1)

  watch(
    () => JSON.stringify(query()),
    (now) => {
      if (askedQuery.value !== undefined && now !== askedQuery.value) void refresh()
    },
  )

  return {
    get items() {
      return paging.list
    },
    get total() {
      return paging.totalPage
    },
    get noMore() {
      return paging.noMore
    },
    get started() {
      return askedQuery.value !== undefined
    },
    get loading() {
      return loading.value
    },
    get outdated() {
      return isOutdated()
    },
    get failed() {
      return failed.value
    },
    keyOf: textOf,
    refresh,
    renew: () => begin('refresh', loading.value ? goal : Math.max(pages, 1)),
    more: () => (loading.value || paging.noMore ? running : begin('more', pages + 1)),
    clear() {
      turn++
      running = Promise.resolve()
      empty()
      askedQuery.value = loading.value = failed.value = undefined
    },
    patch(key, change) {
      patched.add(String(key))
      const place = paging.list.findIndex((item) => textOf(item) === String(key))
      paging.list = patchAt(paging.list, place, change)
    },
    remove,
    async delete(key, deletion) {
      const run = async () => {
        if (!(await deletion())) return false
        deletedMeanwhile = true
        remove(key)
        return true
      }
      const own = run()
      deletions.add(own)
      return own.finally(() => deletions.delete(own))
    },
  }
}
