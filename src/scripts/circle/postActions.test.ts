/*
 * Taps the buttons of two post cards and answers the reply boxes by hand, to check that comments,
 * counts and drafts stay with the right post and writer. `posts` plays the page's list: the
 * actions patch it, and each tap looks its post up there again.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { logIn } from '#tests/support/log_in'
import { answerOpened, routes, toasts } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { UserToken } from '@/globalData/UserToken'
import { applyCallback } from '@/packages/remote-callback'
import { patchById, type Change } from '@/scripts/list/patch'
import { postActions } from './postActions'

interface Post {
  id: number
  isPraise: number
  praiseNum: number
  commentNum: number
}

let posts: Post[]
const actions = postActions<Post>({
  patch: (id: unknown, change: Change<Post>) => (posts = patchById(posts, id, change)),
})
const tap = (id: number, type: string) =>
  actions(posts.find((post) => post.id === id)!)['healthy-circle-bar']({ type })

/** Waits for the reply box of the last tap. */
async function replyBox(number: number) {
  // `number` counts all routes opened since the test began, not those of one post, so that an
  // earlier box is never taken for the new one.
  await vi.waitFor(() => expect(routes()).toHaveLength(number))
  const [path, params] = routes().at(-1)!
  expect(path).toBe('/content_input_pop')
  return {
    draft: params?.draft,
    send: (sendInfo: string) => applyCallback(params?.callback, false, { sendInfo }),
  }
}

beforeEach(() => {
  testShell().restart({ fresh: true })
  logIn()
  posts = [1, 2].map((id) => ({ id, isPraise: 0, praiseNum: 0, commentNum: 0 }))
})

test('a comment reaches the post that it was written for, whatever is tapped until its answer', async () => {
  const sent: unknown[] = []
  let answer: (data: object) => void = () => undefined
  serve((path, _query, { body }) => {
    if (path !== 'dynamic/comment') return {}
    sent.push([body.dynamic_id, body.content])
    // Keeps the comment's request open until the test calls `answer`, so that other taps fall in
    // between.
    return new Promise((resolve) => (answer = resolve))
  })
  tap(1, 'comment')
  const first = await replyBox(1)
  tap(2, 'comment')
  await replyBox(2)
  first.send('加油')
  tap(2, 'hug')
  // The hug goes through while the comment is still on its way, raising post 2 from 0 to 1.
  await vi.waitFor(() => expect(posts[1]).toMatchObject({ isPraise: 1, praiseNum: 1 }))
  answer({})
  // The box kept the id of its own post: post 1 gets the comment, though post 2 was tapped twice
  // since.
  await vi.waitFor(() => expect(posts.map(({ commentNum }) => commentNum)).toEqual([1, 0]))
  expect(sent).toEqual([[1, '加油']])
})

test('a comment that failed is there when its writer comments on the post again, and nowhere else', async () => {
  let isBroken = true
  UserToken.val('userId', '1')
  serve(() => !isBroken && {})
  tap(1, 'comment')
  ;(await replyBox(1)).send('写了很久')
  await vi.waitFor(() => expect(toasts()).toEqual(['连接错误']))
  expect(posts[0]?.commentNum).toBe(0)

  tap(2, 'comment')
  // Drafts are kept by user, kind and id, so neither post 2 nor, below, user 2 on post 1 finds the
  // text of user 1.
  expect((await replyBox(2)).draft).toBeUndefined()
  UserToken.val('userId', '2')
  tap(1, 'comment')
  expect((await replyBox(3)).draft).toBeUndefined()
  UserToken.val('userId', '1')
  tap(1, 'comment')
  const again = await replyBox(4)
  expect(again.draft).toBe('写了很久')

  isBroken = false
  again.send('写了很久')
  await vi.waitFor(() => expect(posts[0]?.commentNum).toBe(1))
  tap(1, 'comment')
  // A comment that the service took deletes its draft.
  expect((await replyBox(5)).draft).toBeUndefined()

  // The login ends while the next one is written.
  UserToken.val('token', '')
  // Answers the fifth box, which was opened for user 1. With the token gone, the text is stored
  // under that user before a login is asked for, and the next box finds it because the id is still
  // 1.
  await answerOpened('/content_input_pop', { sendInfo: '还有一句' })
  UserToken.val('token', 'Bearer new')
  tap(1, 'comment')
  expect((await replyBox(6)).draft).toBe('还有一句')
})
