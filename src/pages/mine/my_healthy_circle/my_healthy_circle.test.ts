/*
 * Mounts two pages on a fresh test shell with a stubbed service and checks what they show or send.
 * One test takes a single mounted page from logged out to logged in; the other follows a tapped
 * reply button through the popup's answer to the posted comment.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answerOpened, requests } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { UserToken } from '@/globalData/UserToken'
import CommentList from './comment_list_frm/index.vue'
import MyCircle from './my_healthy_circle_frm/index.vue'

test('whose login has ended finds what they follow again after the next one', async () => {
  testShell().restart({ fresh: true })
  serve((path) => {
    if (path === 'auth/user/dynamic') return { list: [{ id: 1, type: 'default' }], total: 1 }
    // The token is read at each request, so the same page gets no topic before logIn and one after
    // it.
    return UserToken.val('token') ? { special_attention_topic_tags: [{ id: 2, name: '控盐挑战' }] } : {}
  })
  const place = mount(MyCircle)
  // Without this wait the login could come before the first load, and no reload would be proven.
  await vi.waitFor(() => expect(place.textContent).toContain('暂无内容'))
  logIn()
  await vi.waitFor(() => expect(place.textContent).toContain('控盐挑战'))
})

test('who answers a comment on a post of theirs writes beneath that comment', async () => {
  testShell().restart({ fresh: true })
  logIn()
  serve((path) =>
    path.endsWith('reply-me-comment') ? { list: [{ id: 4, dynamic_id: 9, user: { is_self: 0 } }] } : {},
  )
  mount(CommentList)
  await page.getByRole('button', { name: '回复' }).click()
  await answerOpened('/content_input_pop', { sendInfo: '谢谢' })
  const reply = { dynamic_id: 9, comment_id: 4, content: '谢谢' }
  await vi.waitFor(() => expect(requests()).toContainEqual(['post dynamic/comment', reply]))
})
