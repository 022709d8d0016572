/*
 * Tests the frame for publishing a post, from its page parameters to the request it sends. Test
 * support plays the server and the topic page and records the closing of the window, so a test can
 * follow one post through refusal, failure and success by its toasts and requests.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { requests, routes, toasts } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { HealthyCircleInfo } from '@/globalData/HealthyCircleInfo'
import { applyCallback } from '@/packages/remote-callback'
import PublishFrame from './index.vue'

const submit = page.getByRole('button', { name: '提交' })
/**
 * Answers for the topic page through the callback in the latest route: the list is opened twice,
 * and the answer belongs to the last opening.
 */
const answerTopic = (topic: unknown) => applyCallback(routes().at(-1)?.[1]?.callback, false, topic)

beforeEach(() => {
  testShell().restart()
  logIn()
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
})

test('a post that fails stays as it was written, and goes out once, however often its button is tapped', async () => {
  let works = false
  // Reads works anew for each request, so setting it later turns failure into success.
  serve(() => works && {})
  testShell().use({ pageParam: () => ({ publishType: 'text' }) })
  mount(PublishFrame)
  await submit.click()
  expect(toasts()).toEqual(['请输入发布内容'])

  await page.getByText('请选择话题').click()
  answerTopic({ id: 31, name: '控盐挑战' })
  await expect.element(page.getByText('# 控盐挑战 #')).toBeVisible()
  // Who leaves the list without a choice keeps the topic.
  await page.getByText('# 控盐挑战 #').click()
  answerTopic(null)
  await page.getByRole('textbox').fill('第 21 天')
  await submit.click()
  await expect.element(submit).toBeEnabled()
  expect(HealthyCircleInfo.val('timestamp')).toBe('')

  works = true
  await submit.dblClick()
  await vi.waitFor(() => expect(toasts()).toEqual(['请输入发布内容', '连接错误', '发布成功']))
  // Forced, as a plain click would wait for a disabled button to be enabled again.
  await submit.click({ force: true })
  await vi.waitFor(() => expect(testShell().calls('closeWindow')).toHaveLength(1))
  await submit.click({ force: true })
  const post = ['post dynamic', { type: 'default', content: '第 21 天', topic_tag_id: 31 }]
  // One post failed and one succeeded: the empty attempt, the second half of the double click and
  // the two late clicks sent nothing.
  expect(requests().filter(([path]) => path === post[0])).toEqual([post, post])
  expect(HealthyCircleInfo.val('timestamp')).not.toBe('')
})

test('a video post needs its film', async () => {
  testShell().use({ pageParam: () => ({ publishType: 'video' }) })
  mount(PublishFrame)
  await page.getByRole('textbox').fill('跟着练')
  await submit.click()
  expect([toasts(), requests()]).toEqual([['请上传话题视频'], []])
})
