import { expect, test, vi } from 'vitest'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { UserToken } from '@/globalData/UserToken'
import MyCircle from './my_healthy_circle_frm/index.vue'

test('whose login has ended finds what they follow again after the next one', async () => {
  testShell().restart({ fresh: true })
  serve((path) => {
    if (path === 'auth/user/dynamic') return { list: [{ id: 1, type: 'default' }], total: 1 }
    return UserToken.val('token') ? { special_attention_topic_tags: [{ id: 2, name: '控盐挑战' }] } : {}
  })
  const place = mount(MyCircle)
  await vi.waitFor(() => expect(place.textContent).toContain('暂无内容'))
  logIn()
  await vi.waitFor(() => expect(place.textContent).toContain('控盐挑战'))
})
