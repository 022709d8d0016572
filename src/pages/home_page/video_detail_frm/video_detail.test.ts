import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { carrying } from '#tests/support/native'
import { testShell } from '#tests/support/test_shell'
import { CommentSuccessInfo } from '@/globalData/CommentSuccessInfo'
import { signal } from '@/packages/global-data'
import { applyCallback } from '@/packages/remote-callback'
import VideoDetail from './index.vue'

beforeEach(() => void vi.spyOn(console, 'warn').mockImplementation(() => undefined))

test('the sheet that a card asks for opens once, and only over its video', async () => {
  testShell().restart({ fresh: true })
  testShell().use({ pageParam: () => ({ videoId: 3, needOpenSharePop: 'need' }) })
  let comments: object | undefined
  let film: object | undefined
  serve((path) => (path === 'video/detail' ? film : comments))
  const place = mount(VideoDetail)
  const retry = () =>
    [...place.querySelectorAll('button')].find(({ textContent }) => textContent === '重新加载')
  await vi.waitFor(() => expect(retry()).toBeDefined())
  const sheets = () => routes().filter(([path]) => path === '/share_pop')
  await new Promise((done) => setTimeout(done, 400))
  expect(sheets()).toEqual([])

  film = { id: 3, title: '心肺复苏', media_url: '' }
  retry()?.click()
  await vi.waitFor(() => expect(sheets()).toHaveLength(1))

  comments = { list: [{ id: 1, content: '好' }], total: 1 }
  signal(CommentSuccessInfo)
  await vi.waitFor(() => expect(place.textContent).toContain('没有更多了~~~'))
  await new Promise((done) => setTimeout(done, 400))
  expect(sheets()).toHaveLength(1)
})

test('gold beans count once they are paid for', async () => {
  testShell().restart({ fresh: true })
  const track = vi.fn()
  testShell().use({
    pageParam: () => ({ videoId: 3 }),
    nativeModule: carrying({ sensorsAnalytics: { track } }),
  })
  logIn()
  serve((path) => (path === 'video/detail' ? { id: 3, title: '心肺复苏', gold_bean: 268_450 } : { list: [] }))
  const place = mount(VideoDetail)
  await page.getByRole('button', { name: '送礼' }).click()
  await vi.waitFor(() => expect(routes()).toHaveLength(1))
  const [path, params] = routes()[0] ?? []
  expect([path, params?.videoId]).toEqual(['/choose_present_quota_pop', 3])

  applyCallback(params?.callback, false, '50')
  await vi.waitFor(() => expect(place.textContent).toContain('268500'))
  expect(track).toHaveBeenLastCalledWith({
    event: 'videoWatch',
    properties: {
      video_id: 3,
      video_name: '心肺复苏',
      video_action_type: 'reward',
      video_reward_num: 50,
    },
  })
})
