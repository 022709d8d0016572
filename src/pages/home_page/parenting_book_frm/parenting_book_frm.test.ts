/*
 * Tests `moduleContent` alone, as a function from the service's data to blocks, and then the
 * mounted page with faked answers. The mounted tests cover changes that stay on one card, the
 * title of the window and answers without data. The paths sent matter as much as what is shown,
 * since they tell a changed card from a new load.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { toasts } from '#tests/support/outcome'
import { obey, sent } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { AppointmentLivingCourse } from '@/globalData/AppointmentLivingCourse'
import { signal } from '@/packages/global-data'
import { pause } from '@/packages/utils'
import AppModule from './index.vue'
import { moduleContent } from './module_content'

const one = [{ id: 1 }]
const emergencies = { emergency_videos: [{ id: 1, type: 'emergency' }] }
const selfRescues = { self_rescue_videos: [{ id: 2, type: 'self_rescue' }] }

// Each block is written as type, title and number of items, so a block without a title has two
// spaces: one emergency and one self-rescue video give 'emergencyVideo  2'. The keys of the first
// case stand in reverse, so the order expected must come from `moduleContent`.
test.each([
  [
    'all kinds',
    { ...selfRescues, ...emergencies, encyclopedia_videos: one, courses: one, lives: one, informations: one },
    [
      'latestNews 最新资讯 1',
      'livePrevue 直播 1',
      'healthyCourse 健康课堂 1',
      'videoInfo 疾病百科 1',
      'emergencyVideo  2',
    ],
  ],
  [
    'both kinds of rescue alone',
    { ...selfRescues, ...emergencies },
    ['emergencyVideos 急救 1', 'selfRescueVideos 自救 1'],
  ],
  ['one kind of rescue alone', selfRescues, ['selfRescueVideos  1']],
  ['rescue with topic tags only', { ...emergencies, topic_tags: one }, ['emergencyVideo  1']],
  ['rescue with posts only', { ...selfRescues, dynamics: one }, ['emergencyVideo  1']],
  ['nothing', {}, []],
])('a module with %s', (_name, data, blocks) => {
  expect(
    moduleContent(data).blocks.map(({ type, title = '', items }) => `${type} ${title} ${items.length}`),
  ).toEqual(blocks)
})

beforeEach(() => testShell().restart({ fresh: true }))

test('a booking and a hug change their cards alone, and only new videos bring the strip back to its start', async () => {
  logIn()
  const answers = obey()
  const live = { id: 7, title: '夜话', live_status: 0, appoint_status: 0, show_reservation_num: 3 }
  answers['app/app-module/data'] = { data: { ...emergencies, ...selfRescues, lives: [live] } }
  answers['app/app-module/dynamic'] = { data: { list: [{ id: 5, content: '晨跑', praise_num: 8 }] } }
  const place = mount(AppModule)
  const tab = (name: string) => page.getByRole('tab', { name })
  const button = (name: string) => page.getByRole('button', { name, exact: true })

  // The answers keep 3 reservations and 8 hugs, so the 4 and the 9 below cannot come from a new
  // load of the module.
  await tab('自救视频').click()
  await button('预约').click()
  await expect.element(button('已预约')).toBeVisible()
  await expect.element(page.getByText('4人已预约')).toBeVisible()
  await button('抱抱').click()
  await vi.waitFor(() => expect(place.querySelector('.hug')!.parentElement!.textContent).toBe('9'))
  await expect.element(tab('自救视频')).toHaveAttribute('aria-selected', 'true')
  expect(sent().map(({ path }) => path)).toEqual([
    'app/app-module/detail',
    'app/app-module/dynamic',
    'app/app-module/data',
    'live/attention',
    'dynamic/praise',
  ])

  // Loads the content anew. The answer still has `appoint_status: 0`, so the button offers the
  // booking again, and the strip with its new videos selects the first tab.
  signal(AppointmentLivingCourse)
  await expect.element(tab('急救视频')).toHaveAttribute('aria-selected', 'true')
  await expect.element(button('预约')).toBeVisible()
})

test('where no opener names the module, its window takes the name that the service sends', async () => {
  obey()['app/app-module/detail'] = { data: { id: 9, name: '科学育儿' } }
  mount(AppModule)
  const titles = () =>
    testShell()
      .calls('sendEvent')
      .filter(({ args }) => String(args[0]).endsWith('changeNormalHeaderTitle'))
      .map(({ args }) => args[1])
  // Only the latest title counts, so one sent before the detail arrived does no harm.
  await vi.waitFor(() => expect(titles().at(-1)).toMatchObject({ args: [{ title: '科学育儿' }] }))
})

test.each([{ data: null }, { data: [] }, { data: {} }])(
  'a module whose banners, content and posts come as $data has none, and no failure',
  async (answer) => {
    const answers = obey()
    for (const part of ['detail', 'dynamic', 'data']) answers[`app/app-module/${part}`] = answer
    const place = mount(AppModule)
    await vi.waitFor(() => expect(sent()).toHaveLength(3))
    // That nothing happens cannot be waited for. The requests are out by now, and the pause gives
    // their answers time to show a toast or a failure.
    await pause(20)
    expect([toasts(), place.textContent.includes('重新加载')]).toEqual([[], false])
  },
)
