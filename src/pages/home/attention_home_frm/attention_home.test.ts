import { expect, test, vi } from 'vitest'
import { mount } from '#tests/support/mount'
import { obey, sent } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { UserToken } from '@/globalData/UserToken'
import AttentionHome from './index.vue'

test('the page asks for nothing before a login, and then for each list once', async () => {
  testShell().restart({ fresh: true })
  const answers = obey()
  answers['app/attention'] = { data: { special_attention_topic_tags: [] } }
  answers['auth/user/top-attention-topic-tag'] = { data: { list: [{ id: 1, name: '睡眠情绪' }] } }
  const place = mount(AttentionHome)
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(sent()).toEqual([])
  UserToken.val('token', 'Bearer first')
  await vi.waitFor(() => expect(place.textContent).toContain('睡眠情绪'))
  expect(sent().map(({ path }) => path)).toEqual(['app/attention', 'auth/user/top-attention-topic-tag'])
})
