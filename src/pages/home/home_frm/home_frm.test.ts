/*
 * Mounts the home frame against a fake service and checks the feed by the titles of its blocks.
 * The service looks up `service[path]` at each request, so a test sets the answers, mounts the
 * frame, then swaps the answers and sets off a reload by a signal, a tap or a pull. A path without
 * an entry makes the request fail. Together the tests cover what is shown after a failure, a
 * changed feed, a booking and a change of user.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { doubleTapOver } from '#tests/support/double_tap'
import { drag } from '#tests/support/finger'
import { mount } from '#tests/support/mount'
import { routes, toasts } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { AppointmentLivingCourse } from '@/globalData/AppointmentLivingCourse'
import { UserToken } from '@/globalData/UserToken'
import { signal } from '@/packages/global-data'
import { DefineRemoteFunction, type Reply } from '@/packages/remote-func'
import HomeFrame from './index.vue'

/** The data of the service's answers by path. */
let service: Record<string, unknown>

beforeEach(() => {
  testShell().restart({ fresh: true })
  serve((path) => service[path])
})

/** The blocks of the feed, each as its title and those of its items. */
const blocksOf = (place: HTMLElement) =>
  [...place.querySelectorAll('main > section')].map((block) =>
    [...block.querySelectorAll('h2, h3')].map((title) => title.textContent),
  )
/**
 * The text must match the whole trimmed text of the button. Without a match nothing is tapped and
 * no error is thrown, so tests first wait for what they tap or check its effect.
 */
const tap = (place: HTMLElement, text: string) =>
  [...place.querySelectorAll('button')].find((button) => button.textContent.trim() === text)?.click()

// Both videos come in the list of emergency videos, but only the one of type `emergency` adds its
// title there. The one of unknown type shows its title in neither block.
test('rescue videos stand in the block of their kind, whatever list they come in', async () => {
  const videos = [
    { id: 1, type: 'emergency', title: '心肺复苏' },
    { id: 2, type: 'unknown', title: '高血压' },
  ]
  service = { 'app/home': { emergency_videos: videos } }
  const place = mount(HomeFrame)
  await vi.waitFor(() => expect(blocksOf(place)).toEqual([['黄金急救', '心肺复苏'], ['即时自救']]))
})

test('a video that is sent twice leaves no tile behind when the feed changes', async () => {
  const videos = (...ids: number[]) => ({
    'app/home': { encyclopedia_videos: ids.map((id) => ({ id, title: `视频${id}` })) },
  })
  // Vue needs distinct keys in a list; with the same id twice, tiles keyed by id alone could stay
  // behind after an update. The next answer drops one and turns the order round to bring that out.
  service = videos(1, 1, 2)
  const place = mount(HomeFrame)
  await vi.waitFor(() => expect(blocksOf(place)).toEqual([['疾病百科', '视频1', '视频1', '视频2']]))
  service = videos(2, 1)
  signal(AppointmentLivingCourse)
  await vi.waitFor(() => expect(blocksOf(place)).toEqual([['疾病百科', '视频2', '视频1']]))
})

test('without a feed the app starts all the same, and another try shows it for good', async () => {
  service = {}
  const place = mount(HomeFrame)
  await vi.waitFor(() => expect(place.textContent).toContain('加载失败'))
  expect(place.textContent).toContain('急救')
  const events = testShell().calls('sendEvent')
  // The event has to be sent even though the feed failed.
  expect(events.map(({ args }) => args[0])).toContain('root__func$homeLoaded')

  service['app/home'] = { test_activities: [{ id: 1 }] }
  tap(place, '重新加载')
  await vi.waitFor(() => expect(blocksOf(place)).toEqual([['健康测评']]))
  service = {}
  signal(AppointmentLivingCourse)
  // One toast is from the failed start, the other from this reload. Waiting for the second makes
  // sure that the reload is over before the old block is checked.
  await vi.waitFor(() => expect(toasts()).toEqual(['连接错误', '连接错误']))
  expect(blocksOf(place)).toEqual([['健康测评']])
})

test('the cells of the grid and the rescue entries open what they name', async () => {
  service = { 'app/home': { modules: [{ id: 4, name: '育儿宝典', href_type: 'data' }] } }
  const place = mount(HomeFrame)
  await vi.waitFor(() => expect(place.textContent).toContain('育儿宝典'))
  for (const text of ['育儿宝典', '急救关键时刻会救人', '自救小伤小痛能应对']) tap(place, text)
  expect(routes()).toEqual([
    ['/parenting_book', { appModuleId: 4, appModuleTitle: '育儿宝典' }],
    ['/selfSave_emergency_home', { videoType: 'emergency' }],
    ['/selfSave_emergency_home', { videoType: 'self_rescue' }],
  ])
})

test('start-up information that did not come at the start fills the last block after a pull', async () => {
  service = {
    'app/home': { test_activities: [{ id: 1 }] },
    'app/start-up': { app_module_id: 9, app_module_name: '人体科普' },
    'app/app-module/data': { encyclopedia_videos: [{ id: 3, title: '心脏怎样跳动' }] },
  }
  // The first load does not ask for the start-up information, so the last block is missing
  // although the service could fill it. The pull refreshes a feed that is already there, which
  // asks for it; its id 9 then lets the videos load.
  const place = mount(HomeFrame)
  await vi.waitFor(() => expect(blocksOf(place)).toHaveLength(1))
  expect(place.textContent).not.toContain('已经到底啦')

  await drag({ x: 180, y: 300 }, { y: 250 })
  await vi.waitFor(() => expect(blocksOf(place)[1]).toEqual(['人体科普', '心脏怎样跳动']))
  expect(place.textContent).toContain('已经到底啦')
})

test('a booking shows on the card, and nowhere once a reload has taken the live away', async () => {
  testShell().use({ windowName: 'root', frameName: '' })
  // Answers the request for a login with success at once, so that the booking goes on.
  DefineRemoteFunction('loginToContinue', (reply: Reply) => reply.success())
  const live = { id: 5, title: '儿科答疑', live_status: 0, appoint_status: 1, show_reservation_num: 0 }
  service = { 'app/home': { lives: [live] }, 'live/attention': {} }
  const place = mount(HomeFrame)

  await vi.waitFor(() => expect(place.textContent).toContain('0人已预约'))
  tap(place, '已预约')
  await vi.waitFor(() => expect(toasts()).toEqual(['已取消预约']))
  // The live starts with a count of 0 though it is booked. Cancelling must leave 0 rather than
  // show -1, and the booking after it makes 1.
  expect(place.textContent).toContain('0人已预约')
  await doubleTapOver()
  tap(place, '预约')
  await vi.waitFor(() => expect(place.textContent).toContain('1人已预约'))

  let answerBooking: (data: object) => void = () => undefined
  // The answer is held back until the reload has replaced live 5 by live 6. The patch then finds
  // no live with id 5.
  const booking = new Promise((resolve) => (answerBooking = resolve))
  service = { 'app/home': { lives: [{ ...live, id: 6, title: '入秋护心' }] }, 'live/attention': booking }
  tap(place, '已预约')
  signal(AppointmentLivingCourse)
  await vi.waitFor(() => expect(blocksOf(place)).toEqual([['直播推荐', '入秋护心']]))
  answerBooking({})
  await new Promise((done) => setTimeout(done, 50))
  // Only the first two taps have left a toast; the late answer adds none, and the count of live 6
  // stays at 0.
  expect(toasts()).toEqual(['已取消预约', '预约成功'])
  expect(place.textContent).toContain('0人已预约')
})

test('no mark of a user is left for the next one, nor without a connection', async () => {
  UserToken.val('token', 'Bearer first')
  const live = { id: 5, title: '儿科答疑', live_status: 0, show_reservation_num: 1 }
  service = { 'app/home': { lives: [{ ...live, appoint_status: 1 }] } }
  const place = mount(HomeFrame)
  await vi.waitFor(() => expect(place.textContent).toContain('已预约'))

  service = {}
  // An empty token is a logout. The reload after it fails, so the feed stays empty instead of
  // showing the former user's booking.
  UserToken.val('token', '')
  await vi.waitFor(() => expect(place.textContent).toContain('重新加载'))
  expect(blocksOf(place)).toEqual([])

  service = { 'app/home': { lives: [{ ...live, appoint_status: 0 }] } }
  UserToken.val('token', 'Bearer second')
  await vi.waitFor(() => expect(blocksOf(place)).toEqual([['直播推荐', '儿科答疑']]))
  // The texts are compared whole, so a button "已预约" would not pass for "预约".
  expect([...place.querySelectorAll('button')].map(({ textContent }) => textContent.trim())).toContain('预约')
})
