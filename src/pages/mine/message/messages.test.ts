/*
 * Checks the message centre, the list of one kind of message and the detail page against a service
 * whose answers each test sets. An answer can be replaced while the page is mounted, or be a
 * promise that a test settles later, which is how overtaking loads and repeated attempts are
 * played through. What was sent, routed and toasted is then compared, along with what the page
 * shows.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { routes, toasts } from '#tests/support/outcome'
import { obey, sent, type GivenAnswer } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { MessageInfo } from '@/globalData/MessageInfo'
import { ReadMessageInfo } from '@/globalData/ReadMessageInfo'
import { signal } from '@/packages/global-data'
import { CallFrameFunction } from '@/packages/remote-func'
import MessageList from './course_remind_frm/index.vue'
import MessageDetail from './message_detail_frm/index.vue'
import MessageCentre from './message_frm/index.vue'

let answers: ReturnType<typeof obey>
beforeEach(() => {
  testShell().restart({ fresh: true })
  logIn()
  answers = obey()
})
const unread = 'auth/user/message/unread'

test('the badges are those of the newest load, however late an older one answers', async () => {
  let answerLate: (answer: GivenAnswer) => void = () => undefined
  // The first load gets this pending promise. Replacing the entry after mounting affects only
  // later loads, so the older answer can be made to arrive last.
  answers[unread] = new Promise((resolve) => (answerLate = resolve))
  const place = mount(MessageCentre)
  answers[unread] = { data: { total: 100, system_unread_num: 100, hug_me_num: 0 } }
  // Makes the page load its counts again while the first load is still waiting.
  signal(ReadMessageInfo)
  await vi.waitFor(() => expect(place.querySelector('em')?.textContent).toBe('99+'))
  expect(place.textContent).toContain('暂无消息')
  answerLate({ data: { total: 3, system_unread_num: 3, hug_me_num: 3 } })
  // Gives the late answer time to do harm; checked at once, the expectations would hold even if it
  // overwrote the newer counts.
  await new Promise((done) => setTimeout(done, 50))
  expect([place.querySelector('em')?.textContent, MessageInfo.val('data')?.total]).toEqual(['99+', 100])
  // The newest hug_me_num is 0 and shows no badge, whereas the late answer's 3 would have brought
  // one.
  expect(place.querySelector('nav i')).toBeNull()
})

test('only what the service has marked is called read, and only known counts are none', async () => {
  const frameName = 'message_frm'
  // The page has to be mounted under this name for CallFrameFunction to reach it.
  testShell().use({ frameName })
  answers[unread] = { status: 500, message: '服务繁忙' }
  const place = mount(MessageCentre)
  await vi.waitFor(() => expect(place.textContent).toContain('重新加载'))
  const readAll = () => CallFrameFunction(frameName, 'clearMessageList')
  await readAll()
  // One toast is from the load at mounting, the other from readAll, which has no counts yet and
  // tries to load them. Nothing is marked as read in that case.
  await vi.waitFor(() => expect(toasts()).toEqual(['服务繁忙', '服务繁忙']))

  answers[unread] = { data: { total: 3 } }
  answers['auth/user/message/read2'] = { code: 400, message: '操作过于频繁' }
  // Two calls at the same moment must end in a single request and a single toast.
  await Promise.all([readAll(), readAll()])
  await vi.waitFor(() => expect(toasts().slice(2)).toEqual(['操作过于频繁']))
  delete answers['auth/user/message/read2']
  await readAll()
  await vi.waitFor(() => expect(toasts().slice(3)).toEqual(['消息已读']))
  // One request was refused and one accepted. A third would mean that the double call was sent
  // twice or that the failed load had marked something.
  expect(sent().filter(({ path }) => path.endsWith('read2'))).toHaveLength(2)
  expect(place.textContent).not.toContain('重新加载')
})

// The type comes from the page's parameters. Plain objects inherit a property called constructor,
// so a careless lookup would find a value for it; here it must count as unknown and send no type
// at all.
test.each([
  ['system', 'default', 'system_unread_num'],
  ['account', 'account', 'account_unread_num'],
  ['constructor', undefined, undefined],
])('the messages of %s are listed as %s and marked as %s', async (type, listed, marked) => {
  testShell().use({ pageParam: () => ({ type }) })
  mount(MessageList)
  const paths = ['auth/user/message', 'auth/user/message/read2']
  // The order of the two requests is left open; both merely have to be sent.
  await vi.waitFor(() => expect(sent().map(({ path }) => path)).toEqual(expect.arrayContaining(paths)))
  const asked = testShell()
    .calls('http')
    .map(({ args }) => new URL((args[0] as { url: string }).url))
  const list = asked.find(({ pathname }) => pathname.endsWith('auth/user/message'))
  // An absent parameter reads as null, which is turned into undefined to match the table.
  expect(list?.searchParams.get('type') ?? undefined).toBe(listed)
  const mark = sent().find(({ path }) => path.endsWith('read2'))
  expect((mark?.fields as { type?: string } | undefined)?.type).toBe(marked)
})

test('a message opens its link, or else itself, and is grey when its reader comes back', async () => {
  // Called without an address, it still builds the href entry but leaves it undefined, so message
  // 2 tests a link that leads nowhere.
  const link = (href?: string) => ({ extra: [{ type: 'href', param: { href } }] })
  const list = [
    { id: 1, is_read: 0, message: { title: '券', ...link('/my_coupons') } },
    { id: 2, is_read: 0, message: { title: '空', ...link() } },
    { id: 3, is_read: 0, message: null },
  ]
  answers['auth/user/message'] = { data: { list, total: 3 } }
  testShell().use({ pageParam: () => ({ type: 'system' }) })
  const place = mount(MessageList)
  await vi.waitFor(() => expect(place.querySelectorAll('article')).toHaveLength(3))
  expect([...place.querySelectorAll('h3')].map(({ textContent }) => textContent)).toEqual([
    '券',
    '空',
    '暂无内容',
  ])
  for (const row of place.querySelectorAll('article')) row.click()
  expect(routes().map(([path, params]) => [path, params])).toEqual([
    ['/my_coupons', undefined],
    ['/message_detail', { messageId: 2 }],
    ['/message_detail', { messageId: 3 }],
  ])
  // The service's list still says is_read 0 for all three, so the grey can only come from their
  // having been opened.
  await vi.waitFor(() => expect(place.querySelectorAll('.read')).toHaveLength(3))
})

test('the reply to a feedback stands under it, with its pictures to look at', async () => {
  const images = ['一', '二', '三'].map((name) => ({ o: `${name}.png` }))
  // The reply arrives as HTML, and the page must show its text without the tags.
  answers['feedback/detail'] = { data: { content: '字太小', image_urls: images, reply: '<b>会改</b>' } }
  testShell().use({ pageParam: () => ({ feedbackId: 7, messageId: 1 }) })
  const place = mount(MessageDetail)
  await vi.waitFor(() => expect(place.textContent).toContain('您的反馈：字太小'))
  expect(place.textContent).toContain('平台回复：会改')
  // Index 1 is the second picture, and the preview must open at that same index with all three in
  // its list.
  place.querySelectorAll<HTMLElement>('.picture')[1]?.click()
  const list = images.map(({ o: url }) => ({ type: 'image', url }))
  expect(routes()).toEqual([['/preview_pop', { resourseObj: { firstIndex: 1, list } }]])
  // With a feedbackId given, the feedback is the only thing requested, although a messageId is
  // there too.
  expect([sent().map(({ path }) => path), toasts()]).toEqual([['feedback/detail'], []])
})
