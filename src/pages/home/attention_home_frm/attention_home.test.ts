/*
 * Starts the whole page without a login and checks that it asks for nothing and keeps its loading
 * sign. Then a token and a user are set, which must lead to one request for each list. Answers are
 * looked up in the shared `answers` record, so a changed entry counts from the next request on.
 */
import { expect, test, vi } from 'vitest'
import { obey, sent } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { RefreshAttentionTopicList } from '@/globalData/RefreshAttentionTopicList'
import { UserStatus } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import { signal } from '@/packages/global-data'
import { startPage } from '@/packages/page-entry'
import AttentionHome from './index.vue'

test('the page waits for a login, loads each list once, and shows the topics that are followed since', async () => {
  testShell().restart({ fresh: true })
  const answers = obey()
  answers['app/attention'] = { data: { special_attention_topic_tags: [] } }
  answers['auth/user/top-attention-topic-tag'] = { data: { list: [{ id: 1, name: '睡眠情绪' }] } }
  const place = document.body
  place.innerHTML = '<div class="page-loading"></div><div class="page-stage"><div id="page"></div></div>'
  startPage(AttentionHome)
  // No event marks a request that must not happen, so a fixed pause gives a wrong one time to show
  // up.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect([sent(), place.querySelector('.page-loading')]).toEqual([[], expect.anything()])
  UserToken.val('token', 'Bearer first')
  UserStatus.val('info', { id: 1, showname: '林晓禾' })
  await vi.waitFor(() => expect(place.textContent).toContain('睡眠情绪'))
  expect(sent().map(({ path }) => path)).toEqual(['app/attention', 'auth/user/top-attention-topic-tag'])
  await vi.waitFor(() => expect(place.querySelector('.page-loading')).toBeNull())

  // The new answer has to stand before the signal that sets off the reload.
  answers['app/attention'] = { data: { special_attention_topic_tags: [{ id: 9, name: '早睡挑战' }] } }
  signal(RefreshAttentionTopicList)
  await vi.waitFor(() => expect(place.textContent).toContain('早睡挑战'))
})
