/*
 * Checks the thread below one comment: where a reply is sent, and who hears of a reply or a
 * praise. The served handler stores each write in `written` and builds the list of replies from
 * it, so what one mounted thread sends shows up in another once that one loads again. The main
 * test goes from the outer thread through its route into an inner one, answers there through the
 * callback of the reply page, and ends back at the outer thread.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { CommentSuccessInfo } from '@/globalData/CommentSuccessInfo'
import { applyCallback } from '@/packages/remote-callback'
import ReplyThread from './index.vue'

const head = { id: 3, content: '坚持就是胜利', is_praise: 0 }
const reply = { id: 4, content: '一起加油', is_praise: 0 }

let written: Record<string, unknown>[]

beforeEach(() => {
  testShell().restart({ fresh: true })
  logIn()
  written = []
  serve((path, _query, { method, body }) => {
    if (method === 'get') {
      // Praises are written too but carry no content, so they do not turn into replies.
      const answers = written.filter(({ content }) => content).map(({ content }) => ({ id: 5, content }))
      return path.endsWith('/detail') ? head : { list: [...answers, reply] }
    }
    written.push({ path, ...body })
    return {}
  })
})

async function openThread(params: object) {
  // Has to be in place before the mount, which reads the comment to show from it.
  testShell().use({ pageParam: () => ({ ...params }) })
  const place = mount(ReplyThread)
  // The head comment and its one reply: both requests have been answered.
  await vi.waitFor(() => expect(place.querySelectorAll('.comment')).toHaveLength(2))
  return place
}
const click = (place: Element, selector: string) => place.querySelector<HTMLElement>(selector)?.click()

test.each([
  ['healthyCircle', 'dynamic/comment', 'dynamic_id'],
  ['news', 'information/comment', 'information_id'],
  ['video', 'video/comment', 'video_id'],
  ['courseSection', 'course/section/comment', 'course_section_id'],
])('a reply about a %s names its content, also from a thread in the thread', async (type, path, field) => {
  const place = await openThread({ type, commentId: 3, commentTypeId: 70 })
  click(place, 'section .comment')
  const [inner] = routes()
  // Only the comment changes, from 3 to 4. Type and commentTypeId go along, or the inner thread
  // could not name its content.
  expect(inner).toEqual(['/check_more_comment', { type, commentId: 4, commentTypeId: 70 }])

  const answers = await openThread(inner![1]!)
  click(answers, 'footer button')
  await vi.waitFor(() => expect(routes()).toHaveLength(2))
  applyCallback(routes()[1]?.[1]?.callback, false, { sendInfo: '同感' })
  await vi.waitFor(() => expect(CommentSuccessInfo.val('timestamp')).toBeTruthy())
  expect(written).toEqual([expect.objectContaining({ path, [field]: 70, comment_id: 4, content: '同感' })])
  // `place` is the outer thread, still mounted, which gets the new reply by loading again.
  await vi.waitFor(() => expect(place.textContent).toContain('同感'))
})

test('other pages hear of a praise of the head comment, not of one of a reply', async () => {
  const place = await openThread({ type: 'video', commentId: 3, commentTypeId: 70 })
  // In the order of the document the head comment comes first.
  const [headHeart, replyHeart] = place.querySelectorAll<HTMLElement>('.praise')
  replyHeart?.click()
  await vi.waitFor(() => expect(replyHeart?.ariaPressed).toBe('true'))
  // Checked only once the heart is pressed, so the praise of the reply has gone through without a
  // signal.
  expect(CommentSuccessInfo.val('timestamp')).toBe('')
  headHeart?.click()
  await vi.waitFor(() => expect(headHeart?.ariaPressed).toBe('true'))
  expect(CommentSuccessInfo.val('timestamp')).toBeTruthy()
  expect(written.map(({ id }) => id)).toEqual([4, 3])
})
