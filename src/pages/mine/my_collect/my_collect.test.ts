/*
 * Runs the page of all collections and the page of one kind against a small service kept in
 * memory. `general` and `knowledge` are its two stores; requests read them when they arrive,
 * deletions shrink them, and a test replaces them to play a change made elsewhere. Every request
 * is written to `asked` before it is answered or made to fail, so the tests can check both the
 * rows on the page and the exact calls behind them.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Component } from 'vue'
import { drag } from '#tests/support/finger'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answerOpened, asksForLogin, routes, toasts } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { CancelStoreInfo } from '@/globalData/CancelStoreInfo'
import { UserToken } from '@/globalData/UserToken'
import { signal } from '@/packages/global-data'
import { defineCallback } from '@/packages/remote-callback'
import CollectChild from './collect_child_frm/index.vue'
import MyCollect from './my_collect_frm/index.vue'

/**
 * The division turns the milliseconds of a Date into seconds. Months count from 0, so 4 is May.
 */
const time = new Date(2021, 4, 1, 9).getTime() / 1000
/**
 * The record and the course in it have different ids: lesson(1) is record 901 of course 1. A
 * deletion that sent the wrong one would leave the row in place.
 */
const lesson = (id: number) => ({
  id: 900 + id,
  source_id: id,
  source_type: 'course',
  store_time: time,
  source: { id, title: `课程${id}`, status: 1 },
})
/**
 * The spread comes first, so the type and the source of the lesson are replaced while its record
 * id and time stay.
 */
const rescue = (id: number) => ({
  ...lesson(id),
  source_type: 'video',
  source: { id, type: 'emergency', title: `急救${id}`, is_store: 1, store_num: 4, praise_num: 7 },
})
/**
 * Unlike a lesson, a drug has a single id, and a deletion names it as source_id.
 */
const drug = (id: number) => ({ id, name: `药品${id}`, type: '药品', store_time: time })

/** What the service has at the moment: collections in general, and diseases, symptoms and drugs. */
let general: { id: number }[]
let knowledge: { id: number }[]
let asked: string[]
/** Requests that fail, by method and path. */
let failing: Set<string>

beforeEach(() => {
  testShell().restart({ fresh: true })
  logIn()
  ;[general, knowledge] = [[], []]
  asked = []
  failing = new Set()
  serve((path, query, { method }) => {
    const fields = Object.fromEntries(query)
    const call = `${method} ${path}`
    // The order of these names fixes the order within a recorded call, whatever order the page
    // used. The page number has to stay last, because `pages` reads it from the end.
    const wanted = ['keyword', 'type', 'source_type', 'source_id', 'id', 'isOldCollectType', 'limit', 'page']
    asked.push(
      [call, ...wanted.flatMap((name) => (name in fields ? `${name}=${fields[name]}` : []))].join(' '),
    )
    // This comes after the call is recorded and before a store is touched, so a failed deletion is
    // seen in `asked` but removes nothing.
    if (failing.has(call)) return undefined
    const isGeneral = path === 'auth/user/store'
    const all = isGeneral ? general : knowledge
    if (method === 'delete') {
      // The general store deletes by the id of the record, the other one by the id of what was
      // collected.
      const id = Number(fields[isGeneral ? 'id' : 'source_id'])
      const left = all.filter((record) => record.id !== id)
      if (isGeneral) general = left
      else knowledge = left
      return {}
    }
    const [limit, page] = [Number(fields.limit), Number(fields.page)]
    // Pages count from 1. With seven records and a limit of 5, page 2 is slice(5, 10) and holds
    // the last two, while the total stays 7.
    return { total: all.length, list: all.slice(limit * (page - 1), limit * page) }
  })
})

/**
 * Mounts a page with the given parameters. `shows` reads the titles again on each try, so it waits
 * for loading and compares the order as well. `remove` presses the delete button of the first row
 * containing the title and silently does nothing if there is none.
 */
function open(page: Component, params: object = {}) {
  testShell().use({ pageParam: () => ({ ...params }) })
  const place = mount(page)
  const titles = () => [...place.querySelectorAll('.swipe-row h3')].map((title) => title.textContent.trim())
  const shows = (...expected: string[]) => vi.waitFor(() => expect(titles()).toEqual(expected))
  const remove = (title: string) =>
    [...place.querySelectorAll('.swipe-row')]
      .find((row) => row.textContent.includes(title))
      ?.querySelector<HTMLElement>('[aria-label="删除"]')
      ?.click()
  return { place, shows, remove }
}

function pullUp() {
  window.scrollTo(0, document.documentElement.scrollHeight)
  return drag({ x: 180, y: 300 }, { y: -200 })
}
/**
 * Shortens 'get auth/user/store limit=5 page=2' to 'auth/user/store 2'. It takes only the last
 * character, which is enough up to page 9.
 */
const pages = () => asked.map((call) => `${call.split(' ')[1]} ${call.at(-1)}`)

test('two services make one list: the longer one goes on alone, and a failure of one costs no row', async () => {
  general = [1, 2, 3, 4, 5, 6, 7].map(lesson)
  knowledge = [21, 22].map(drug)
  const { place, shows } = open(MyCollect)
  const first = ['课程1', '课程2', '课程3', '课程4', '课程5', '药品21', '药品22']
  await shows(...first)
  expect(asked).toEqual(['get auth/user/store limit=5 page=1', 'get store/category/list limit=5 page=1'])

  // Only the drug service fails on page 2, although it has no rows left to give. The courses that
  // did arrive are held back too, and the next pull asks both services for page 2 again.
  failing.add('get store/category/list')
  await pullUp()
  await vi.waitFor(() => expect(toasts()).toEqual(['连接错误']))
  await shows(...first)
  failing.clear()
  await pullUp()
  await shows(...first, '课程6', '课程7')
  expect(pages().slice(2)).toEqual([
    'auth/user/store 2',
    'store/category/list 2',
    'auth/user/store 2',
    'store/category/list 2',
  ])
  expect(place.textContent).toContain('暂无更多内容')

  // Loaded anew, both pages keep their order.
  general = general.slice(0, 6)
  // The signal reloads what was shown, now with six courses. 课程6 still stands behind the drugs,
  // since it belongs to page 2 and the drugs to page 1.
  signal(CancelStoreInfo)
  await shows(...first, '课程6')
})

test('a keyword is asked for once the box closes, also when it is the same', async () => {
  general = [lesson(1)]
  const { place, shows } = open(MyCollect)
  await shows('课程1')
  // The second round enters the same keyword again, which must not be skipped as unchanged.
  for (const round of [1, 2]) {
    place.querySelector<HTMLElement>('.closed')?.click()
    const field = await vi.waitUntil(() => place.querySelector('input'))
    // The keyboard shows what it composes, and has not handed it over when the box closes.
    if (round === 1) field.dispatchEvent(new CompositionEvent('compositionstart'))
    field.value = '护腰'
    field.dispatchEvent(new Event('input'))
    // Typing alone sends nothing: there are two calls before the first search and four before the
    // second.
    expect(asked).toHaveLength(round * 2)
    // The first touch lands inside the search box and the second outside it. Together they may
    // cause one search, which is one call to each service.
    place.querySelector('.search')?.dispatchEvent(new TouchEvent('touchstart', { bubbles: true }))
    document.body.dispatchEvent(new TouchEvent('touchstart', { bubbles: true }))
    await vi.waitFor(() => expect(asked).toHaveLength(round * 2 + 2))
    expect(asked.at(-1)).toBe('get store/category/list keyword=护腰 limit=5 page=1')
  }
  expect(place.querySelector('.closed')?.textContent).toBe('护腰')
})

test('what is taken out in the list of one kind, or on a page of its own, starts the whole list anew', async () => {
  general = [lesson(1), lesson(2)]
  const { place, shows } = open(MyCollect)
  await shows('课程1', '课程2')
  ;[...place.querySelectorAll<HTMLElement>('nav button')]
    .find((tag) => tag.textContent.trim() === '直播')
    ?.click()
  await vi.waitFor(() => expect(routes()[0]).toMatchObject(['/my_child_collect', { title: '直播' }]))
  // The store changes while the other page is open. That page answers with undefined, so the list
  // can learn of the change only by loading again.
  general = [lesson(2)]
  await answerOpened('/my_child_collect', undefined)
  await shows('课程2')
  general = []
  signal(CancelStoreInfo)
  await vi.waitFor(() => expect(place.textContent).toContain('暂无收藏记录'))
  // Collected again on the page where it was taken out, the course is back as soon as the user is.
  general = [lesson(2)]
  testShell().sendEvent('viewappear')
  await shows('课程2')
})

// The title alone decides the request. Drugs go to the other service with a source_type, and a
// title that is not known asks the general one without any type.
test.each([
  ['新闻资讯', 'get auth/user/store type=information isOldCollectType=true limit=10 page=1'],
  ['药品', 'get store/category source_type=drug isOldCollectType=false limit=10 page=1'],
  ['别的', 'get auth/user/store isOldCollectType=true limit=10 page=1'],
])('the page called %s asks for its kind', async (title, call) => {
  open(CollectChild, { title })
  await vi.waitFor(() => expect(asked).toEqual([call]))
})

test('each row is deleted where it is kept, and its opener hears of it; a refused one stays', async () => {
  general = [lesson(1), lesson(2)]
  const heard = vi.fn()
  const { shows, remove } = open(CollectChild, { title: '健康课堂', callback: defineCallback(heard) })
  await shows('课程1', '课程2')
  failing.add('delete auth/user/store')
  remove('课程1')
  await vi.waitFor(() => expect(toasts()).toEqual(['连接错误']))
  failing.clear()
  // Without a token the tap leads to the login and sends nothing, which is why 902 appears only
  // once among the deletions below.
  UserToken.val('token', '')
  remove('课程2')
  expect(asksForLogin()).toBe(true)
  logIn()
  remove('课程2')
  // The second tap comes while the first deletion is still under way and must not send another.
  remove('课程2')
  await shows('课程1')
  // One call without arguments: neither the failed deletion nor the tap that led to the login was
  // reported to the opener.
  await vi.waitFor(() => expect(heard.mock.calls).toEqual([[]]))
  expect(asked.filter((call) => call.startsWith('delete'))).toEqual([
    // The answer to the first was lost. Sending it again tells whether it was done.
    'delete auth/user/store id=901',
    'delete auth/user/store id=901',
    'delete auth/user/store id=902',
  ])

  knowledge = [drug(21)]
  const drugs = open(CollectChild, { title: '药品' })
  await drugs.shows('药品21')
  drugs.remove('药品21')
  await vi.waitFor(() => expect(drugs.place.textContent).toContain('暂无收藏记录'))
  expect(asked).toContain('delete store/category source_type=drug source_id=21')
})

test('a praise shows on the card, and a video whose star is taken back leaves the list', async () => {
  general = [rescue(1), rescue(2)]
  const { place, shows } = open(CollectChild, { title: '急救' })
  await shows('急救1', '急救2')
  // Presses the first match in the list, so both taps below concern 急救1.
  const tap = (name: string) => place.querySelector<HTMLElement>(`.swipe-row [aria-label="${name}"]`)?.click()
  tap('点赞')
  // The card started from a praise_num of 7.
  await vi.waitFor(() => expect(place.querySelector('.swipe-row .count')?.textContent).toBe('8'))
  tap('收藏')
  await shows('急救2')
})
