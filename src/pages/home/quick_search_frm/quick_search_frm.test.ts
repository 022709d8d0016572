/*
 * Runs quickSearch in an effect scope of its own, without a component, against a service whose
 * answers each test steers. The served handler reads `diseases` and `followed` at the time of each
 * request, so reassigning them counts from the next request on, while `pages` and
 * `recommendations` record what was asked. `open` logs in, starts the search and adds `shows`,
 * which waits for a page of diseases. Since these variables are shared by the whole file, they are
 * set anew before each test.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { toasts } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { PageHandleStatus } from '@/globalData/PageHandleStatus'
import { UserToken } from '@/globalData/UserToken'
import { quickSearch } from './fluxy'

/** The pages of common diseases that were asked for. */
let pages: string[]
/**
 * Kept as whole queries, because one test reads both the page and the source_type of each.
 */
let recommendations: URLSearchParams[]
/** What happens to the next requests for common diseases: a promise delays them. */
let diseases: (page: string) => unknown
/**
 * The answer of the follow list. Its ids have to match the source_id of a disease for that disease
 * to count as followed.
 */
let followed: object[]

/**
 * The source_id is the page with a 0 behind it: page 2 gives '20', the id that the follow test
 * puts into `followed`. With this total of 14 the diseases turn through pages 1, 2 and 3 before
 * they begin anew.
 */
const diseasesOf = (page: number | string) => ({
  list: [{ id: 1, source_id: `${page}0`, name: `第${page}页` }],
  total: 14,
})

beforeEach(() => {
  testShell().restart({ fresh: true })
  pages = []
  recommendations = []
  diseases = diseasesOf
  followed = []
  serve((path, query) => {
    const page = query.get('page') ?? ''
    if (path === 'common/recommend/by/user') {
      recommendations.push(query)
      // Page and place make up the id, so two pages hold twenty different items. A total of 25
      // leaves more to load after the first ten.
      return {
        list: Array.from({ length: 10 }, (_, place) => ({ id: `${page}.${place}`, type: '症状' })),
        total: 25,
      }
    }
    if (query.get('type') === 'common_sickness') {
      pages.push(page)
      // Handed on as it is: undefined counts as a failed request, and a promise holds the answer
      // back until the test resolves it.
      return diseases(page)
    }
    return path === 'attention/category/list/all' ? { list: followed } : { list: [] }
  })
})

/**
 * Gives something that must not happen the time to happen, before a test states that it did not.
 */
const moment = () => new Promise((done) => setTimeout(done, 20))

async function open() {
  UserToken.val('token', 'Bearer t')
  // The page hears only of later logins.
  await moment()
  const scope = effectScope()
  // Ends the watchers of the search even when the test fails, so that they do not react to the
  // token of the next test.
  onTestFinished(() => scope.stop())
  const search = scope.run(quickSearch)!
  // An empty list gives undefined here, which is merely tried again until the wait runs out.
  const shows = (page: number) =>
    vi.waitFor(() => expect(search.diseases.value[0]?.title).toBe(`第${page}页`))
  return { ...search, shows }
}

test('the common diseases turn page by page, and begin anew after the last', async () => {
  const { turnDiseases, shows } = await open()
  await shows(1)
  // Each page is awaited before the next turn, as a turn during a running request is dropped.
  for (const page of [2, 3, 1]) {
    turnDiseases()
    await shows(page)
  }
  expect(pages).toEqual(['1', '2', '3', '1'])
})

test('a refused page of diseases is asked for again, and a late one does not come back', async () => {
  // Renamed to `shown`, since `diseases` is already the variable that steers the service.
  const { turnDiseases, shows, diseases: shown, refresh } = await open()
  await shows(1)
  diseases = () => undefined
  turnDiseases()
  await vi.waitFor(() => expect(toasts()).toEqual(['连接错误']))
  diseases = diseasesOf
  turnDiseases()
  await shows(2)
  // The second '2' shows that the refused turn did not move the position: the next tap asks for
  // page 2, not 3.
  expect(pages).toEqual(['1', '2', '2'])

  // Replaced by the resolver as soon as page 3 is asked for. Only that page hangs, so the refresh
  // can still get its page 1.
  let answerLate = (_data: object) => {}
  diseases = (page) => (page === '3' ? new Promise((resolve) => (answerLate = resolve)) : diseasesOf(page))
  turnDiseases()
  await refresh()
  await shows(1)
  // Page 3 comes in after the refresh has shown page 1, and has to be dropped.
  answerLate(diseasesOf(3))
  await moment()
  expect(shown.value[0]?.title).toBe('第1页')
  // The position went back as well: after the refresh the next page is 2.
  turnDiseases()
  await shows(2)
})

test('an empty answer leaves the diseases there', async () => {
  const { turnDiseases, shows, diseases: shown, refresh } = await open()
  await shows(1)
  diseases = () => ({ list: [], total: 0 })
  turnDiseases()
  // The request has to be out before the pause starts. Otherwise the old single disease would
  // satisfy the check before the empty answer arrived.
  await vi.waitFor(() => expect(pages).toHaveLength(2))
  await moment()
  expect(shown.value).toHaveLength(1)
  await refresh()
  expect(shown.value).toHaveLength(1)
})

test('later recommendations go on with the kind of the first, which is asked for without one', async () => {
  const { recommended } = await open()
  await vi.waitFor(() => expect(recommended.items).toHaveLength(10))
  await recommended.more()
  expect(recommended.items).toHaveLength(20)
  await recommended.refresh()
  // The kind 'symptom' comes from the '症状' of the first answer. A refresh forgets it and asks
  // without a kind again.
  expect(recommendations.map((query) => [query.get('page'), query.get('source_type')])).toEqual([
    ['1', null],
    ['2', 'symptom'],
    ['1', null],
  ])
})

test('a follow in the grid leaves it on its page; one on a page of its own brings it back to the first', async () => {
  const search = await open()
  await search.shows(1)
  search.turnDiseases()
  await search.shows(2)

  followed = [{ id: 20, name: '第2页', type: '疾病' }]
  search.follow(search.diseases.value[0]!)
  await vi.waitFor(() => expect(search.followed.items).toHaveLength(1))
  // Still page 2, now marked as followed: the tap in the grid reloads without going back to page
  // 1.
  expect(search.diseases.value).toMatchObject([{ title: '第2页', isSub: true }])
  expect(toasts()).toEqual(['关注成功'])

  followed = []
  // Stands for a follow that was changed on another page.
  PageHandleStatus.val('subDrugStatus', 'change')
  await search.shows(1)
  await vi.waitFor(() => expect(search.followed.items).toEqual([]))
})

test('a follow is not undone by diseases that were asked for before it', async () => {
  const search = await open()
  await search.shows(1)
  // Collects one release per request, in the order of asking, so that the test can let the older
  // answer through alone.
  const waiting: (() => void)[] = []
  diseases = (page) => new Promise((resolve) => waiting.push(() => resolve(diseasesOf(page))))
  void search.refresh()
  search.follow(search.diseases.value[0]!)
  // The three requests are the first load, the refresh and the reload after the follow.
  await vi.waitFor(() => expect(pages).toEqual(['1', '1', '1']))
  // This is the answer to the refresh. It knows nothing of the follow and would take the mark away
  // if it were still applied.
  waiting[0]?.()
  await moment()
  expect(search.diseases.value).toMatchObject([{ isSub: true }])
})

test('without a login nothing is asked for, and a login fills the page', async () => {
  const scope = effectScope()
  onTestFinished(() => scope.stop())
  const { diseases: shown } = scope.run(quickSearch)!
  // Read right after the start, without a wait, so it covers what the search asks for at once.
  expect(testShell().calls('http')).toEqual([])
  UserToken.val('token', 'Bearer t')
  await vi.waitFor(() => expect(shown.value).toHaveLength(1))
})

test('taps that are faster than the service turn one page', async () => {
  const { turnDiseases, shows } = await open()
  await shows(1)
  let answer = () => {}
  diseases = (page) => new Promise((resolve) => (answer = () => resolve(diseasesOf(page))))
  turnDiseases()
  turnDiseases()
  // The second tap came while page 2 was under way, and so does the third below. Neither may be
  // kept for later.
  await vi.waitFor(() => expect(pages).toEqual(['1', '2']))
  turnDiseases()
  answer()
  await shows(2)
  expect(pages).toEqual(['1', '2'])
})

test('a logout leaves what is common, and nothing that the user followed', async () => {
  followed = [{ id: 10, name: '第1页', type: '疾病' }]
  // The answer says is_attention 1 at any time, even after the logout, so the isSub of false at
  // the end has to come from the page itself.
  diseases = () => ({ list: [{ id: 1, source_id: 10, name: '第1页', is_attention: 1 }], total: 1 })
  const search = await open()
  await vi.waitFor(() => expect(search.followed.items).toHaveLength(1))
  await search.shows(1)
  UserToken.val('token', '')
  await vi.waitFor(() => expect(search.followed.items).toEqual([]))
  expect(search.diseases.value).toMatchObject([{ title: '第1页', isSub: false }])
})
