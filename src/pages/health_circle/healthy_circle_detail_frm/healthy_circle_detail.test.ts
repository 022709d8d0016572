/*
 * A small server keeps the comments in a list, pages through it on get and puts a new one in front
 * on any other method, so the page can be followed through loading, commenting and loading again.
 * The list has to be set by each test before it mounts the page. The post belongs to user 2, and
 * the rights to it change with UserStatus. Changes are told to other pages by the timestamp in
 * HealthyCircleInfo.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answerOpened, routes, toasts } from '#tests/support/outcome'
import { obey, serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { HealthyCircleInfo } from '@/globalData/HealthyCircleInfo'
import { UserStatus } from '@/globalData/UserStatus'
import { applyCallback } from '@/packages/remote-callback'
import PostDetail from './index.vue'

const post = { id: 7, user_id: 2, type: 'default', content: '体重<BMI 24\n第二行', praise_num: 0 }
let comments: { id: number; content: string }[]

beforeEach(() => {
  testShell().restart({ fresh: true })
  testShell().use({ pageParam: () => ({ healthyCircleId: 7, type: 'default' }) })
  logIn()
  serve((path, query, { method, body }) => {
    if (path === 'dynamic/detail') return post
    if (path !== 'dynamic/comment') return {}
    if (method === 'get') {
      const limit = Number(query.get('limit'))
      // Pages count from 1: page 3 with a limit of 10 is the slice from 20 to 30, which holds the
      // last 5 of 25.
      const end = Number(query.get('page')) * limit
      return { total: comments.length, list: comments.slice(end - limit, end) }
    }
    // The newest comment goes first, as in the lists made by some, whose ids fall from count to 1.
    comments = [{ id: comments.length + 1, content: String(body.content) }, ...comments]
    return {}
  })
})

const some = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ id: count - index, content: `第${count - index}条` }))
const shown = (place: HTMLElement) => place.querySelectorAll('.comment').length
const more = (place: HTMLElement) =>
  [...place.querySelectorAll('button')].find(({ textContent }) => textContent.includes('更多评论'))

// With exactly 10 comments the first page is full, so it cannot show that it was the last. The
// second 10 means that nothing was added after it.
test.each([
  { count: 25, pages: [10, 20, 25] },
  { count: 10, pages: [10, 10] },
])('$count comments come as $pages, and an own one begins them again', async ({ count, pages }) => {
  comments = some(count)
  const place = mount(PostDetail)
  for (const length of pages) {
    await vi.waitFor(() => expect(shown(place)).toBe(length))
    more(place)?.click()
    // The next round, or the check that the button is gone, must not run while a page is still
    // loading.
    await vi.waitFor(() => expect(place.textContent).not.toContain('加载中'))
  }
  expect(more(place)).toBeUndefined()
  expect(place.textContent).toContain('没有更多了~~~')

  place.querySelector<HTMLElement>('footer .field')?.click()
  await vi.waitFor(() => expect(routes()).toHaveLength(1))
  applyCallback(routes()[0]?.[1]?.callback, false, { sendInfo: '我也来说一句' })
  await vi.waitFor(() => expect(place.querySelector('.comment')?.textContent).toContain('我也来说一句'))
  // An own comment starts the list again at page 1, so even 25 loaded ones shrink to 10. With 10
  // before there are now 11, and the button for more is back.
  expect(shown(place)).toBe(10)
  expect(more(place)).toBeDefined()
  expect(place.textContent).toContain(`评论（${count + 1}条）`)
  expect(HealthyCircleInfo.val('timestamp')).toBeTruthy()
})

test('the text of a post keeps its lines and its signs', async () => {
  comments = []
  const place = mount(PostDetail)
  // innerText gives the text as it is laid out, so a line break that the styles collapse would
  // fail here, unlike with textContent.
  await vi.waitFor(() => expect(place.innerText).toContain('体重<BMI 24\n第二行'))
})

test('only its author can delete a post, and others learn of it', async () => {
  comments = []
  const place = mount(PostDetail)
  const button = (name: string) => place.querySelector<HTMLElement>(`[aria-label=${name}]`)
  await vi.waitFor(() => expect(button('举报')).not.toBeNull())
  // Becomes the author while the page is open, so the buttons have to change without a new load.
  UserStatus.val('info', { id: 2 })
  await vi.waitFor(() => expect(button('举报')).toBeNull())
  const answers = obey()
  const remove = async () => {
    button('删除')?.click()
    await answerOpened('/phone_relation_pop', undefined)
  }
  // The refusal comes first to show that its message is passed on, and that the post can still be
  // deleted afterwards.
  answers['auth/user/dynamic'] = { code: 400, message: '操作过于频繁' }
  await remove()
  await vi.waitFor(() => expect(toasts()).toEqual(['操作过于频繁']))
  delete answers['auth/user/dynamic']
  await remove()
  await vi.waitFor(() => expect(toasts()).toEqual(['操作过于频繁', '删除成功']))
  expect(HealthyCircleInfo.val('timestamp')).toBeTruthy()
})
