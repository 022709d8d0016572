/*
 * Checks how the strip of tags and the posts of the health circle follow the service, the user and
 * the taps. A fake service answers from `front` and `recommended`, and notes the query of each
 * request for posts in `asked`. Tests set these before they mount the tab or signal a change, then
 * wait for the strip or for `asked`. Where a request must be seen as a new one, `asked` is emptied
 * first.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { mount } from '#tests/support/mount'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { HealthyCircleInfo } from '@/globalData/HealthyCircleInfo'
import { UserStatus } from '@/globalData/UserStatus'
import { signal } from '@/packages/global-data'
import { pause } from '@/packages/utils'
import { circleTab } from './fluxy'
import CircleTab from './index.vue'

const topics = (...names: string[]) => names.map((name, index) => ({ id: index + 1, name }))
const posts = { total: 1, list: [{ id: 7, type: 'default', content: '控盐第 21 天' }] }

/** What the service has for the top of the tab, and for its recommended posts. */
let front: object | undefined
/**
 * May also be a promise, which keeps the recommended posts waiting until a test resolves it.
 */
let recommended: unknown
/** The query of the last request for posts. */
let asked: Record<string, unknown>

// The service reads the variables at each request, so a test can change the answers while the tab
// is mounted.
beforeEach(() => {
  testShell().restart({ fresh: true })
  recommended = posts
  serve((path, query) => {
    if (path === 'app/dynamic') return front
    asked = Object.fromEntries(query)
    return query.has('recommend') ? recommended : posts
  })
})

const tabs = (place: HTMLElement) => [...place.querySelectorAll<HTMLElement>('[role=tab]')]
const tagsOf = (place: HTMLElement) =>
  tabs(place)
    .map((tab) => tab.textContent.trim())
    .join(' ')
const marked = (place: HTMLElement) => place.querySelector('[aria-selected=true]')?.textContent.trim()

/** Has the tab load all anew, and waits for the hot topics, which change every time. */
async function reload(place: HTMLElement, ...names: string[]) {
  front = { topic_tags: topics(...names), hot_topic_tags: [{ id: 99, name: '又一次' }] }
  signal(HealthyCircleInfo)
  await vi.waitFor(() => expect(place.textContent).toContain('又一次'))
}

/** Brings the posts that are late: only once the strip has shown without them. */
let bring = () => {}
/**
 * An empty list leaves "发现" out of the strip. The late posts outlast the 300 ms that the tab waits
 * for them, so its strip is built without that tag too.
 */
const comings = {
  early: () => posts,
  never: () => ({ list: [] }),
  late: () => new Promise((come) => (bring = () => come(posts))),
}
// A strip with topics is replaced only by more topics than it has tags after the first. In the
// first row 4 topics meet 5 tags, 4 > 4 fails, and the strip stays. In the second 3 topics meet 3
// tags, 3 > 2 holds, and "发现" goes as well. The last strip never had topics, so it stays whatever
// comes.
test.each([
  ['early', '甲 乙 丙', '全部 发现 甲 乙 丙', '丁 乙 丙 甲', '全部 发现 甲 乙 丙'],
  ['early', '甲', '全部 发现 甲', '丁 乙 丙', '全部 丁 乙 丙'],
  ['never', '甲 乙', '全部 甲 乙', '甲 乙 丁', '全部 甲 乙 丁'],
  ['late', '甲 乙', '全部 甲 乙', '丁 戊', '全部 甲 乙'],
  ['early', '', '全部 发现', '甲 乙 丙', '全部 发现'],
] as const)(
  'with posts %s and the topics "%s" the strip is "%s"; with "%s" later, "%s"',
  async (...given) => {
    const [coming, names, strip, laterNames, laterStrip] = given
    recommended = comings[coming]()
    front = { topic_tags: topics(...names.split(' ').filter(Boolean)) }
    const place = mount(CircleTab)
    await vi.waitFor(() => expect(tagsOf(place)).toBe(strip))
    // In the rows without late posts this does nothing, or resolves a promise that is already
    // resolved.
    bring()
    expect(marked(place)).toBe('全部')
    await reload(place, ...laterNames.split(' '))
    expect(tagsOf(place)).toBe(laterStrip)
  },
)

test('after a failed start the recommended posts stay, until another try brings the tags', async () => {
  front = undefined
  const place = mount(CircleTab)
  await vi.waitFor(() => expect(place.textContent).toContain('重新加载'))
  await vi.waitFor(() => expect(place.textContent).toContain('控盐第 21 天'))
  signal(HealthyCircleInfo)
  // The second toast tells that the reload after the signal has failed too, so the service may now
  // be given its tags.
  await vi.waitFor(() => expect(testShell().calls('toast')).toHaveLength(2))

  front = { topic_tags: topics('甲') }
  ;[...place.querySelectorAll('button')].find(({ textContent }) => textContent === '重新加载')?.click()
  await vi.waitFor(() => expect(tagsOf(place)).toBe('全部 发现 甲'))
  await vi.waitFor(() => expect(asked).not.toHaveProperty('recommend'))
})

test('a chosen topic keeps its posts, and no other tag is marked once its own is gone', async () => {
  front = { topic_tags: topics('甲', '乙') }
  const place = mount(CircleTab)
  await vi.waitFor(() => expect(tabs(place)).toHaveLength(4))
  // The tabs are "全部", "发现", "甲" and "乙", so index 3 is the topic with id 2.
  tabs(place)[3]?.click()
  await vi.waitFor(() => expect(asked).toMatchObject({ topic_tag_id: '2' }))
  asked = {}
  tabs(place)[3]?.click()
  await vi.waitFor(() => expect(asked).toMatchObject({ topic_tag_id: '2', page: '1' }))

  // Four topics are more than the three tags after "全部", so the strip is replaced. The new ids run
  // from 10 to 13, and the chosen 2 is no longer among them.
  front = { topic_tags: [...'丙丁戊己'].map((name, index) => ({ id: index + 10, name })) }
  signal(HealthyCircleInfo)
  await vi.waitFor(() => expect(tagsOf(place)).toBe('全部 丙 丁 戊 己'))
  expect(marked(place)).toBeUndefined()
  expect(asked).toMatchObject({ topic_tag_id: '2' })
})

test('the posts that are being read stay until the user is another one', async () => {
  front = { topic_tags: topics('甲') }
  const user = { id: 1, showname: '林晓禾', wallet_balance: 0 }
  UserStatus.val('info', user)
  const place = mount(CircleTab)
  await vi.waitFor(() => expect(tagsOf(place)).toBe('全部 发现 甲'))
  await vi.waitFor(() => expect(place.textContent).toContain('控盐第 21 天'))
  // Those of the first tag follow the recommended ones.
  await vi.waitFor(() => expect(asked).not.toHaveProperty('recommend'))
  asked = {}
  // The balance is not part of what the tab compares, so this change must not load the posts
  // again.
  UserStatus.val('info', { ...user, wallet_balance: 30 })
  await pause(50)
  expect(asked).toEqual({})
  UserStatus.val('info', { id: 2, showname: '周子墨' })
  await vi.waitFor(() => expect(asked).toMatchObject({ page: '1' }))
})

test('who has read on keeps the place when a post has changed', async () => {
  front = undefined
  recommended = { total: 30, list: Array.from({ length: 10 }, (_post, index) => ({ id: index + 1 })) }
  // The tab runs without a component here; the scope gives its watchers and computed values an
  // owner.
  const { posts } = effectScope().run(circleTab)!
  await posts.refresh()
  await posts.more()
  // Two pages of ten have been read, so the renewal asks for page 1 with a limit of 20: one
  // request covers both, and the list does not shrink under the reader.
  signal(HealthyCircleInfo)
  await vi.waitFor(() => expect(asked).toMatchObject({ page: '1', limit: '20' }))
})
