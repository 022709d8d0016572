/*
 * The stub builds the topic from the variables topic and posts, which a test sets before mounting.
 * Booking a live changes topic on the server side, so a later load would show the new state as
 * well. The tests wait for texts and buttons on the page and then read what a follow left in the
 * shared stores.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { MyAttentionList } from '@/globalData/MyAttentionList'
import { RefreshAttentionTopicList } from '@/globalData/RefreshAttentionTopicList'
import TopicPage from './index.vue'

const empty = '暂无该话题的内容'
const live = { id: 3, title: '秋冬护心', status: 1, live_status: 0, appoint_status: 0 }

let topic: object
let posts: object[]

beforeEach(() => {
  testShell().restart({ fresh: true })
  testShell().use({ pageParam: () => ({ topicId: 31 }) })
  logIn()
  posts = []
  serve((path, _query, { method }) => {
    // The other fields of the topic stay, but its lives are replaced by the one that is now
    // booked.
    if (path === 'live/attention') topic = { ...topic, lives: [{ ...live, appoint_status: 1 }] }
    if (method !== 'get') return {}
    return path === 'dynamic' ? { list: posts } : { id: 31, name: '控盐挑战', ...topic }
  })
})

/**
 * The whole text has to match, so 关注 does not find 已关注.
 */
const button = (place: HTMLElement, text: string) =>
  [...place.querySelectorAll('button')].find(({ textContent }) => textContent.trim() === text)

// One piece of information or one post is enough for the topic not to count as empty.
test.each([
  [{}, [], true],
  [{ informations: [{ id: 1 }] }, [], false],
  [{}, [{ id: 1, type: 'default' }], false],
])('a topic with %o and the posts %o is empty: %s', async (content, list, isEmpty) => {
  topic = content
  posts = list
  const place = mount(TopicPage)
  await vi.waitFor(() => expect(place.textContent).toContain('控盐挑战'))
  // The topic's name can show before its posts have come, and the notice is only meaningful once
  // both are there.
  await vi.waitFor(() => expect(place.textContent).not.toContain('加载中'))
  expect(place.textContent.includes(empty)).toBe(isEmpty)
})

test('a follow tells the state before it, and once taken that the topics have changed', async () => {
  topic = { is_attention: 1 }
  const place = mount(TopicPage)
  await vi.waitFor(() => expect(button(place, '已关注')).toBeDefined())
  button(place, '已关注')?.click()
  await vi.waitFor(() => expect(button(place, '关注')).toBeDefined())
  // The topic was followed, so the store gets 1, the state before the tap, not the 0 after it.
  expect(MyAttentionList.val('storeStatus')).toBe(1)
  expect(RefreshAttentionTopicList.val('timestamp')).toBeTruthy()
})

test('a live is booked from its card', async () => {
  topic = { lives: [live] }
  const place = mount(TopicPage)
  await vi.waitFor(() => expect(button(place, '预约')).toBeDefined())
  button(place, '预约')?.click()
  await vi.waitFor(() => expect(button(place, '已预约')).toBeDefined())
})
