/*
 * Tests the tabs of the search result together with the search header, which is mounted before
 * each test with the word 高血压. Header and tabs share the search word, so a word written into
 * `searchKeyWodsInfo` reaches both. The tabs load from faked answers, and the tests read the
 * recorded queries, the titles and the toasts. Searches are counted from the restart of the shell,
 * so each `searched` names the total so far and not the number of new ones.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { drag } from '#tests/support/finger'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { toasts } from '#tests/support/outcome'
import { obey, sent } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import SearchClasslyHeader from '@/components/header/search_classly_header_comp.vue'
import { HealthyCircleInfo } from '@/globalData/HealthyCircleInfo'
import { NetworkStatusModel } from '@/globalData/networkStatus'
import { searchKeyWodsInfo } from '@/globalData/SearchWordInfo'
import { signal } from '@/packages/global-data'
import SearchResult from './index.vue'

const middle = { x: 180, y: 400 }
const button = (name: string) => page.getByRole('button', { name })
/**
 * Time for a request that must not come: its absence cannot be waited for, so the tests pause and
 * then count.
 */
const moment = () => new Promise((done) => setTimeout(done, 50))

let answers: ReturnType<typeof obey>
beforeEach(() => {
  // The tests share one window, so a position left by the former test would carry over.
  window.scrollTo(0, 0)
  testShell().restart({ fresh: true })
  NetworkStatusModel.val('isOnline', true)
  answers = obey()
  testShell().use({ windowName: 'search_result_win', frameName: '' })
  mount(SearchClasslyHeader, { searchClasslyInfo: { classlyNavList: [] }, searchWord: '高血压' })
  // The header has been mounted under the names set before; from here on the shell names the frame
  // of the tab that comes next.
  testShell().use({ frameName: 'tab_frm' })
})

function openTab(tagClasslyType: string) {
  testShell().use({ pageParam: () => ({ tagClasslyType, searchWord: '高血压' }) })
  return mount(SearchResult)
}

/** The query of each search so far, without what all requests bring. */
const searches = () =>
  testShell()
    .calls('http')
    .map(({ args }) => new URL((args[0] as { url: string }).url))
    .filter(({ pathname }) => /search(\/discover)?$/.test(pathname))
    .map(({ searchParams }) =>
      Object.fromEntries(
        ['keywords', 'page', 'sort_way', 'sort_by'].flatMap((name) =>
          searchParams.has(name) ? [[name, searchParams.get(name)]] : [],
        ),
      ),
    )
/**
 * Can pass before a surplus search is sent, which is why some tests pause with `moment` and count
 * again.
 */
const searched = (count: number) => vi.waitFor(() => expect(searches()).toHaveLength(count))

const titles = (place: HTMLElement) =>
  [...place.querySelectorAll('section h2')].map((title) => title.textContent)
const named = (id: number, name: string) => ({ id, name, title: name })

test('the blocks of all kinds have an order of their own, and are all there is', async () => {
  const kinds = ['drug', 'symptom', 'sickness', 'test_activity', 'encyclopedia', 'information', 'dynamic']
  const more = ['live', 'course', 'emergency']
  const result = Object.fromEntries([...kinds, ...more].map((kind, id) => [kind, [named(id + 1, kind)]]))
  // Of twelve kinds sent, the empty `self_rescue` and the unknown `others` give no block, which
  // leaves the ten titles below.
  answers['search/discover'] = { data: { result: { ...result, self_rescue: [], others: [named(1, '?')] } } }
  const place = openTab('find')
  await vi.waitFor(() =>
    expect(titles(place)).toEqual([
      '急救',
      '健康课堂',
      '直播',
      '健康圈圈',
      '最新资讯',
      '疾病百科',
      '健康测测',
      '疾病',
      '症状',
      '药品',
    ]),
  )
  // Reaching the end asks a paged list for more. Here the total equals the number of blocks, 10 of
  // 10, so no second search follows.
  window.scrollTo(0, document.documentElement.scrollHeight)
  await drag(middle, { y: -200 })
  await moment()
  expect(searches()).toEqual([{ keywords: '高血压' }])
})

test('a praise changes its card alone', async () => {
  logIn()
  // The two kinds count their items separately.
  const video = { ...named(7, '止血'), praise_num: 41 }
  // Both hits have id 7, so a change that went by the id alone would raise the 41 as well as the
  // 8.
  answers['search/discover'] = {
    data: { result: { emergency: [video], self_rescue: [{ ...video, praise_num: 8 }] } },
  }
  const place = openTab('find')
  const hearts = () => [...place.querySelectorAll<HTMLElement>('.like')]
  const praises = () => hearts().map((heart) => heart.parentElement!.textContent.trim())
  await vi.waitFor(() => expect(praises()).toEqual(['41', '8']))
  hearts()[1]!.click()
  await vi.waitFor(() => expect(praises()).toEqual(['41', '9']))
  await moment()
  expect(sent().map(({ path }) => path)).toEqual(['search/discover', 'video/praise'])
})

test('what the service refuses can be asked for again, and is no empty result', async () => {
  answers['search/discover'] = { code: 500, message: '服务繁忙' }
  const place = openTab('find')
  await vi.waitFor(() => expect(toasts()).toEqual(['服务繁忙']))
  await vi.waitFor(() => expect(place.textContent).toContain('服务繁忙'))
  // An empty `result` is a good answer with a list of 0 blocks, unlike the refusal above, which
  // showed its own message.
  answers['search/discover'] = { data: { result: {} } }
  await button('重新加载').click()
  await vi.waitFor(() => expect(place.textContent).toContain('暂无发现搜索内容'))
})

test('a tab looks for the word of the latest search, also when it is first shown after it', async () => {
  openTab('news')
  await searched(1)
  // As another window or the voice search does.
  searchKeyWodsInfo.val('keyWords', '头痛')
  await searched(2)
  await expect.element(page.getByRole('searchbox')).toHaveValue('头痛')
  // The parameters still bring 高血压, but the latest word wins, so the third search is for 头痛.
  openTab('video')
  await searched(3)
  expect(searches().map(({ keywords }) => keywords)).toEqual(['高血压', '头痛', '头痛'])
})

test('a search while a tab asks the header for its word is not replaced by the former one', async () => {
  openTab('news')
  // Set without waiting for the tab's first search, which must then go out with the new word, just
  // like the search that the change itself brings.
  searchKeyWodsInfo.val('keyWords', '头痛')
  await searched(2)
  expect(searches().map(({ keywords }) => keywords)).toEqual(['头痛', '头痛'])
})

test('an empty search leaves the rows and their next pages alone until the list begins anew', async () => {
  const rows = Array.from({ length: 10 }, (_, id) => named(id + 1, `第${id}条`))
  // 10 rows of 25 leave more to load, so the pull at the end of the list can ask for page 2.
  answers.search = { data: { list: rows, total: 25 } }
  openTab('news')
  await expect.element(page.getByText('第9条')).toBeInTheDocument()
  searchKeyWodsInfo.val('keyWords', '')
  await moment()
  expect(searches()).toHaveLength(1)
  // Somebody hugs one of the hits on its own page.
  signal(HealthyCircleInfo)
  await searched(2)
  window.scrollTo(0, document.documentElement.scrollHeight)
  await drag(middle, { y: -200 })
  await searched(3)
  await moment()
  window.scrollTo(0, 0)
  await drag({ x: 180, y: 200 }, { y: 300 })
  await searched(4)
  // In turn: the first load, the renewal after the signal, the next page, and the new beginning
  // after the pull down at the top. Only this last one takes up the empty word; a renewal or a
  // next page with it would mix two searches in one list.
  expect(searches()).toEqual([
    { keywords: '高血压', page: '1' },
    { keywords: '高血压', page: '1' },
    { keywords: '高血压', page: '2' },
    { keywords: '', page: '1' },
  ])
})

test('a sort field goes up, down and out, and takes the turn of the other', async () => {
  answers.search = { data: { list: [named(1, '课')], total: 1 } }
  const place = openTab('healthyCourse')
  await searched(1)
  const lit = () =>
    [...place.querySelectorAll('.asc, .desc')].map((each) => `${each.textContent.trim()} ${each.className}`)
  // 价格 goes from asc to desc to unsorted and back to asc; unsorted, the query keeps `sort_way` and
  // loses `sort_by`. 热度 begins at asc and puts out 价格.
  const taps = [
    ['价格', { sort_way: 'price', sort_by: 'asc' }, ['价格 asc']],
    ['价格', { sort_way: 'price', sort_by: 'desc' }, ['价格 desc']],
    ['价格', { sort_way: 'price' }, []],
    ['价格', { sort_way: 'price', sort_by: 'asc' }, ['价格 asc']],
    ['热度', { sort_way: 'hot', sort_by: 'asc' }, ['热度 asc']],
  ] as const
  for (const [count, [name, asked, shown]] of taps.entries()) {
    await button(name).click()
    // Opening the tab made the first search, so the tap with index 0 brings the total to 2.
    await searched(count + 2)
    expect(searches().at(-1)).toEqual({ keywords: '高血压', page: '1', ...asked })
    expect(lit()).toEqual(shown)
  }
})
