/*
 * Drives the followed topics against a stubbed service. Pages and questions that the code opens
 * are answered through the callback in the newest route, after which the tests check the list
 * shown and the requests sent.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { logIn } from '#tests/support/log_in'
import { requests, routes } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { applyCallback } from '@/packages/remote-callback'
import { followedTopics } from './followedTopics'

const answerLast = (...answer: unknown[]) => applyCallback(routes().at(-1)?.[1]?.callback, false, ...answer)
const topic = (id: number, items?: object[] | null) => ({ id, name: `话题${id}`, items })

beforeEach(() => {
  testShell().restart()
  logIn()
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
})

test('a field shows the topics of all its parts, and stays until the service has let it go', async () => {
  let works = true
  const list = [
    topic(1, [topic(11, [topic(111), topic(112)]), topic(12), topic(13, [topic(131)])]),
    topic(2, null),
  ]
  // Only the other calls fail while `works` is false, so the list loads and just the unfollowing
  // is refused.
  serve((path) => (path.startsWith('auth') ? { list } : works && {}))
  const followed = followedTopics()
  await followed.fields.refresh()
  const shown = () => followed.fields.value?.list.map(({ questionList }) => questionList.map(({ id }) => id))
  // Topics 11 and 13 give their parts, 12 has none and adds nothing, and a field whose items are
  // null gets an empty list.
  expect(shown()).toEqual([[111, 112, 131], []])

  works = false
  followed.remove(1)
  answerLast()
  await vi.waitFor(() => expect(testShell().calls('toast')).toHaveLength(1))
  // A refused request leaves the list unpatched, so both fields remain.
  expect(shown()).toHaveLength(2)
  works = true
  followed.remove(1)
  answerLast()
  // Field 1 is filtered out of the loaded list, and what remains is the empty list of field 2.
  await vi.waitFor(() => expect(shown()).toEqual([[]]))
})

test('who chooses no field asks for nothing', async () => {
  serve(() => ({ list: [] }))
  const followed = followedTopics()
  followed.add()
  answerLast({ ids: [] })
  followed.add()
  answerLast({ ids: [3, 5] })
  await vi.waitFor(() => expect(followed.fields.value).toBeDefined())
  // The empty choice neither posts nor reloads. Choosing 3 and 5 posts once, and the reload
  // follows only after that has succeeded.
  expect(requests()).toEqual([
    ['post topic-tag/attention', { id: [3, 5] }],
    ['get auth/user/top-attention-topic-tag', undefined],
  ])
})
