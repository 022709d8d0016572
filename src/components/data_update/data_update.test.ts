/*
 * Checks pulling to refresh, pulling to load more, and the list pages built on them, using
 * simulated drags. The first tests mount the bare indicators, where the page must answer each
 * event by setting a status; the later ones mount `PagedPage` or `ListBody` over a `pagedList`,
 * which does that work itself. Window scroll, login token and network status are shared by all
 * tests, so they are put back before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { h, nextTick, reactive, ref } from 'vue'
import { drag } from '#tests/support/finger'
import { mount } from '#tests/support/mount'
import { asksForLogin } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { NetworkStatusModel } from '@/globalData/networkStatus'
import { UserToken } from '@/globalData/UserToken'
import { pagedList } from '@/scripts/list/pagedList'
import type { Answer } from '@/services/envelope'
import ListBody from './list_body.vue'
import LoadMore from './load_more_comp.vue'
import PagedPage from './paged_page.vue'
import PullDownRefresh from './pull_down_refresh_comp.vue'

beforeEach(() => {
  window.scrollTo(0, 0)
  testShell().restart({ fresh: true })
  // The offline test sets this to false, and the value would otherwise last into the tests after
  // it.
  NetworkStatusModel.val('isOnline', true)
})

const middle = { x: 180, y: 400 }
/**
 * The refresh header locks the page by hiding the overflow of the root element, so the lock can be
 * read there.
 */
const pageScrolls = () => getComputedStyle(document.documentElement).overflowY !== 'hidden'

/** Both indicators, and what their page has to do: it empties the status when they ask for that. */
function mountIndicators(props: Record<string, unknown> = {}) {
  const heard: string[] = []
  const state = reactive({ down: '', up: '', gone: false })
  const Page = {
    render: () => [
      !state.gone &&
        h(
          PullDownRefresh,
          {
            ...props,
            refreshStatusType: state.down,
            onPullDownrefresh: () => heard.push('pullDownrefresh'),
            // Vue sees no change when a status is set to the word it already holds. Emptied in
            // between, the same word counts again.
            onClearRefreshStatusType: () => (state.down = ''),
          },
          () => h('div', { style: props.tall ? 'height: 2000px' : '' }, '内容'),
        ),
      h(LoadMore, {
        ...props,
        loadMoreStatusType: state.up,
        onPullUpLoadMore: () => heard.push('pullUpLoadMore'),
        onClearLoadMoreStatusType: () => (state.up = ''),
      }),
    ],
  }
  return { heard, state, place: mount(Page) }
}

// Both limits are inclusive: 100 px upwards and 175 px downwards. In the cases one pixel short
// `events` is empty, so the later checks prove that repeated short pulls do not add up.
test.each([
  ['up by 100 px loads more', -100, ['pullUpLoadMore']],
  ['up by 99 px does nothing', -99, []],
  ['down by 175 px refreshes', 175, ['pullDownrefresh']],
  ['down by 174 px does nothing', 174, []],
])('a pull %s', async (_name, y, events) => {
  const { heard, state, place } = mountIndicators()
  await drag(middle, { y })
  expect(heard).toEqual(events)

  // While it loads, no further pull counts; after "close" the next one does.
  await drag(middle, { y })
  expect(heard).toEqual(events)
  state.down = state.up = 'close'
  await nextTick()
  expect(place.textContent).not.toContain('中，请稍后')
  await drag(middle, { y })
  expect(heard).toEqual([...events, ...events])
})

test('under the status bar the pull is longer', async () => {
  testShell().use({ safeArea: () => ({ top: 44, bottom: 0 }) })
  const { heard } = mountIndicators({ adaptiveTopBar: true })
  // An inset of 44 moves the limit from 175 to 230, which is 55 px more.
  await drag(middle, { y: 229 })
  expect(heard).toEqual([])
  await drag(middle, { y: 230 })
  expect(heard).toEqual(['pullDownrefresh'])
})

test('a finger that scrolls the page, or swipes across it, pulls nothing', async () => {
  const { heard, place } = mountIndicators({ tall: true })
  // 300 upwards is well past the 100 that load more, but the tall page is not at its end, so the
  // drag only scrolls it.
  await drag(middle, { y: -300 })
  await vi.waitFor(() => expect(window.scrollY).toBeGreaterThan(200))
  // 180 downwards would refresh at the top of the page. Here the page has been scrolled by more
  // than 200, so it merely scrolls back.
  await drag(middle, { y: 180 })
  expect(place.textContent).toContain('加载更多')
  window.scrollTo(0, 0)
  // The finger goes 200 down, which is past the limit, but 300 across, and so it counts as a
  // swipe.
  await drag({ x: 340, y: 200 }, { x: -300, y: 200 })
  expect(heard).toEqual([])
})

test('a box inside the page scrolls first, and the page is pulled by the next touch', async () => {
  const heard = vi.fn()
  const box = () =>
    h('div', { style: 'height: 600px; overflow: auto' }, h('div', { style: 'height: 2000px' }))
  const place = mount({ render: () => h(PullDownRefresh, { onPullDownrefresh: heard }, box) })
  const element = place.querySelector<HTMLElement>('[style*=overflow]')!
  // The box has 100 px to scroll back, and the drag is 200 long. What is left over does not turn
  // into a pull; only a touch that begins with the box at its top does.
  element.scrollTop = 100
  await drag(middle, { y: 200 })
  await vi.waitFor(() => expect(element.scrollTop).toBe(0))
  expect(heard).not.toHaveBeenCalled()
  await drag(middle, { y: 200 })
  expect(heard).toHaveBeenCalledOnce()
})

test('a touch that the phone takes away leaves the page in its place', async () => {
  const { heard } = mountIndicators({ tall: true })
  // The callback runs while the finger is still down, when the pull has locked the page. 200 px
  // would refresh on release, so the silence afterwards is due to the cancel.
  await drag(middle, { y: 200 }, () => {
    expect(pageScrolls()).toBe(false)
    document.dispatchEvent(new Event('touchcancel'))
  })
  expect([heard, pageScrolls()]).toEqual([[], true])
})

test('a ban holds for the whole touch that it was for', async () => {
  const heard = vi.fn()
  const props = reactive({ isBanned: true, onPullDownrefresh: heard })
  mount(PullDownRefresh, props)
  // The ban is lifted by the very `touchend` that would set off the refresh. The pull must still
  // come to nothing, as the ban held when the touch began.
  document.body.addEventListener('touchend', () => (props.isBanned = false), { once: true })
  await drag(middle, { y: 200 })
  expect(heard).not.toHaveBeenCalled()
  await drag(middle, { y: 200 })
  expect(heard).toHaveBeenCalledOnce()
})

test('offline the header is at rest at once, and the page scrolls again', async () => {
  NetworkStatusModel.val('isOnline', false)
  const { heard, place } = mountIndicators({ tall: true })
  // While the finger is down the page is locked as usual. The refresh is still announced, but the
  // header returns to rest without waiting for the page to send "close".
  await drag(middle, { y: 200 }, () => expect(pageScrolls()).toBe(false))
  expect(heard).toEqual(['pullDownrefresh'])
  expect(place.textContent).toContain('下拉刷新')
  expect(pageScrolls()).toBe(true)
})

test('a header that goes while it refreshes leaves no lock behind', async () => {
  const { state } = mountIndicators({ tall: true })
  // A status of "open" starts the refresh without any finger, and locks the page too.
  state.down = 'open'
  await nextTick()
  expect(pageScrolls()).toBe(false)
  // Only the header is unmounted. The lock sits on the root element, which stays, so the header
  // has to release it as it goes.
  state.gone = true
  await nextTick()
  expect(pageScrolls()).toBe(true)
})

const mapper = { map: (data: unknown) => data as { id: string } }
const row = ({ item }: { item: { id: string } }) => h('p', `行 ${item.id}`)

test('a list page shows a failed start with a way out, then its rows, then its end', async () => {
  // Page 1 brings ten rows and page 2 the remaining two of 12, so the list ends with row 2-1.
  const request = vi.fn(async ({ page }: Record<string, unknown>) => ({
    data: {
      list: Array.from({ length: page === 1 ? 10 : 2 }, (_row, id) => ({ id: `${page}-${id}` })),
      total: 12,
    },
  }))
  // Holds for the first call only, so the button's second try gets real rows.
  request.mockRejectedValueOnce({ code: 0 })
  const list = pagedList({ request, mapper })
  const place = mount({ render: () => h(PagedPage, { list }, { row }) })
  await vi.waitFor(() => expect(place.textContent).toContain('加载失败'))
  place.querySelector('button')!.click()
  await vi.waitFor(() => expect(place.textContent).toContain('行 1-9'))

  await drag(middle, { y: -120 })
  await vi.waitFor(() => expect(place.textContent).toContain('行 2-1'))
  expect(place.textContent).toContain('暂无更多内容')
  expect(place.textContent).not.toContain('加载中，请稍后')

  await drag(middle, { y: 200 })
  await vi.waitFor(() => expect(place.textContent).not.toContain('行 2-1'))
  // The failed start, the retry, the next page, and the refresh, which begins again at page 1 and
  // drops the rows of page 2.
  expect(request.mock.calls.map(([{ page }]) => page)).toEqual([1, 1, 2, 1])
})

test('only a try that the service refuses to visitors leads to the login, after which the page loads', async () => {
  // The first load runs into this 403 on its own and must not open the login, because nobody has
  // pressed the button yet.
  let statusCode = 403
  const request = vi.fn(async (): Answer => {
    if (!UserToken.val('token')) throw { resp: { statusCode } }
    return { data: { list: [{ id: '1' }], total: 1 } }
  })
  const place = mount({ render: () => h(PagedPage, { list: pagedList({ request, mapper }) }, { row }) })
  // Each round first checks that the previous failure did not ask for the login, then tries again:
  // 500 shows the error once more, and the 403 after it leads to the login.
  for (const status of [500, 403]) {
    const button = await vi.waitUntil(() => place.querySelector('button'))
    expect(asksForLogin()).toBe(false)
    statusCode = status
    button.click()
    await nextTick()
  }
  await vi.waitFor(() => expect(asksForLogin()).toBe(true))
  // The new token is enough to load the page, with no further tap. That makes four requests: the
  // start, two tries and this one.
  UserToken.val('token', 'Bearer a')
  await vi.waitFor(() => expect(place.textContent).toContain('行 1'))
  expect(request).toHaveBeenCalledTimes(4)

  // The login ends while the list is read: the next pull is the first to hear of it, or knows it already.
  for (const hearsFirst of [true, false]) {
    // The restart makes the next question for the login a new one; otherwise the earlier one could
    // satisfy the wait below.
    testShell().restart()
    // An answer of undefined stands for a login that ended on the way, while the token is still
    // set. In the other round the token is already empty before the pull. The rows stay in view
    // both times.
    if (hearsFirst) request.mockResolvedValueOnce(undefined)
    else UserToken.val('token', '')
    await drag(middle, { y: 200 })
    await vi.waitFor(() => expect(asksForLogin()).toBe(true))
    expect(place.textContent).toContain('行 1')
  }
})

test('a row that came twice is drawn once, and follows its changes', async () => {
  interface Row {
    id?: number
    name: string
  }
  // Rows without an id are never taken for the same row.
  const rows: Row[] = [
    { id: 1, name: '一' },
    { id: 2, name: '二' },
    { id: 2, name: '二' },
    { name: '甲' },
    { name: '甲' },
  ]
  // The rows come from `first`, so the request has nothing to deliver.
  const list = pagedList<Row>({
    request: async () => undefined,
    mapper: { map: (data) => data as Row },
    first: { list: rows, total: 30 },
  })
  const place = mount(() => h(ListBody<Row>, { list }, { row: ({ item }: { item: Row }) => item.name }))
  expect(place.textContent).toBe('一二甲甲')
  // The id names both copies of the row, of which one is drawn. The change must show in that one.
  list.patch(2, { name: '改' })
  await nextTick()
  expect(place.textContent).toBe('一改甲甲')
})

test('each list behind the tabs of a page loads once, when it is first shown', async () => {
  const listOf = (...ids: string[]) => {
    const request = vi.fn(async () => ({ data: { list: ids.map((id) => ({ id })), total: ids.length } }))
    return { request, list: pagedList({ request, mapper }) }
  }
  const [full, empty] = [listOf('1'), listOf()]
  // Replacing `list` in these props is what a change of tab does to the page.
  const props = reactive({ list: full.list, emptyText: '暂无课程' })
  const place = mount(() => h(PagedPage<{ id: string }>, props, { row }))
  await vi.waitFor(() => expect(place.textContent).toContain('行 1暂无更多内容'))
  expect(empty.request).not.toHaveBeenCalled()
  props.list = empty.list
  await vi.waitFor(() => expect(place.textContent).toContain('暂无课程'))
  expect(place.textContent).not.toContain('暂无更多内容')
  // The full list comes back with its rows and its end still known, and its request count stays at
  // one.
  props.list = full.list
  await nextTick()
  expect(place.textContent).toContain('行 1暂无更多内容')
  expect([full, empty].map(({ request }) => request.mock.calls.length)).toEqual([1, 1])
})

test('a list is still at its end when it comes back from behind another tab', async () => {
  const request = vi.fn(async () => ({ data: { list: [{ id: '1' }], total: 1 } }))
  const list = pagedList({ request, mapper })
  const isShown = ref(true)
  // `idle` leaves the first load to the test, and an undefined `list` stands for the other tab
  // being shown.
  const place = mount(() =>
    h(PagedPage<{ id: string }>, { list: isShown.value ? list : undefined, idle: true }, { row }),
  )
  await list.refresh()
  await vi.waitFor(() => expect(place.textContent).toContain('暂无更多内容'))
  isShown.value = false
  await nextTick()
  expect(place.textContent).not.toContain('暂无更多内容')
  isShown.value = true
  await nextTick()
  expect(place.textContent).toContain('行 1暂无更多内容')
  // The drag is past the limit of 100, but at the end of the list it neither sends a request nor
  // shows the loading text.
  await drag(middle, { y: -120 })
  expect([request.mock.calls.length, place.textContent.includes('加载中，请稍后')]).toEqual([1, false])
})

test('rows that a filter brings are read from the first one', async () => {
  const kind = ref('course')
  const request = async () => ({
    data: { list: Array.from({ length: 10 }, (_row, id) => ({ id: String(id) })), total: 30 },
  })
  // The query reads `kind`, so a change of it makes the list load anew without a call from the
  // test.
  const list = pagedList({ request, mapper, query: () => ({ kind: kind.value }) })
  const tall = () => h('div', { style: 'height: 300px' })
  mount({ render: () => h(PagedPage, { list }, { default: tall, row: tall }) })
  await vi.waitFor(() => expect(list.items).toHaveLength(10))
  // The ten rows of 300 px must be drawn first, or the page would be too short to scroll to 2000.
  await nextTick()
  window.scrollTo(0, 2000)
  await list.refresh()
  // A refresh with the same query leaves the reader in place.
  expect(window.scrollY).toBe(2000)
  kind.value = 'live'
  // 300 is the height of the content above the rows, so the first row now stands at the top edge
  // of the window.
  await vi.waitFor(() => expect(window.scrollY).toBe(300))
})
