/*
 * Loads lists of notices to count the requests that mark them as read, and mounts single comment
 * rows to see where the sender's picture leads and how texts are shown. Answers come from `serve`,
 * and what happened is read back from the recorded requests, routes and toasts.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { mount } from '#tests/support/mount'
import { requests, routes, toasts } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { ReadMessageInfo } from '@/globalData/ReadMessageInfo'
import { notices, type NoticeKind } from '@/scripts/circle/notices'
import { commentInfo } from '@/services/models/my/comment/commentInfo'
import MyCommentReply from './my_comment_reply_comp.vue'

beforeEach(() => {
  testShell().restart()
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
})

// The number is the count of read requests after one refresh and two further pages: `sendToMe`
// asks once for all three loads, `hugMe` once per load.
test.each<[NoticeKind, string, number]>([
  ['sendToMe', 'comment_me', 1],
  ['hugMe', 'hug_me', 3],
])('three pages of %s mark %s as read %i times', async (kind, type, times) => {
  serve((path) => (path.endsWith('read2') ? {} : { list: Array.from({ length: 10 }, (_, id) => ({ id })) }))
  const list = notices(kind)
  await list.refresh()
  await list.more()
  await list.more()
  const read = ['post auth/user/message/read2', { type }]
  await vi.waitFor(() =>
    expect(requests().filter(([path]) => path === read[0])).toEqual(
      Array.from({ length: times }, () => read),
    ),
  )
  await vi.waitFor(() => expect(ReadMessageInfo.val('timestamp')).not.toBe(''))
})

const other = { id: 4, showname: '小满', is_self: 0 }
/**
 * The sent fields pass through `commentInfo.map` first, so a row is tested together with the
 * translation from the service's names.
 */
const row = (sent: object, commentsType: NoticeKind = 'sendToMe') =>
  mount(MyCommentReply, { myCommentsData: commentInfo.map(sent), commentsType })

test.each<[string, string | undefined, object]>([
  ['another user', '/user_info', { user: other }],
  ['an administrator', undefined, { user: { ...other, type: 'admin' } }],
  ['nobody any more', '该用户已注销', {}],
])('the picture of %s leads to %s', (_who, expected, sent) => {
  row(sent).querySelector<HTMLElement>('.avatar')!.click()
  // A route counts before a toast. With neither, the result is undefined, which is what the
  // administrator's row expects.
  expect(routes()[0]?.[0] ?? toasts()[0]).toBe(expected)
})

test('plain words stay as typed, also behind the name of whom they answer', () => {
  const sent = { user: other, content: '体重<BMI 24\n加油', reply_user: { showname: '<b>阿宁</b>' } }
  // Read as markup, `<b>` and `<BMI` would vanish from the text, so finding them here proves that
  // they are shown literally.
  expect(row(sent, 'mySend').querySelector('.words')!.textContent).toBe('@<b>阿宁</b>\u00a0体重<BMI 24加油')
  const answered = row({ ...sent, user: { ...other, is_self: 1 } })
  expect(answered.querySelector('.words')!.textContent).toBe('体重<BMI 24加油')
  // Nobody answers themselves.
  expect(answered.querySelector('button')).toBeNull()
  expect(row({}).textContent).toContain('昵称')
})
