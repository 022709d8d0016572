/*
 * Checks the page of one live: what its main button says and opens, when a free live is ordered,
 * and how bookings are signalled. `shown` puts the detail into `answers`, mounts the page and
 * waits for the footer; after that a test taps and compares routes, toasts and orders.
 * mainButtonOf decides title and kind of the button, entryOf the address behind it. A free live
 * that cannot be viewed yet goes the longest way: it is ordered, loaded again and then entered.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { doubleTapOver } from '#tests/support/double_tap'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { requests, routes, toasts } from '#tests/support/outcome'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { AppointmentLivingCourse } from '@/globalData/AppointmentLivingCourse'
import { UserToken } from '@/globalData/UserToken'
import LiveDetail from './index.vue'

const live = {
  id: 5,
  title: '入秋护心',
  live_url: 'https://live.example/room',
  live_playback: 'https://live.example/again',
  start_time: 1_700_000_000,
}
let answers: ReturnType<typeof obey>

beforeEach(() => {
  testShell().restart({ fresh: true })
  testShell().use({ pageParam: () => ({ liveId: 5 }) })
  logIn()
  answers = obey()
})

const shown = async (record: object) => {
  answers['live/detail'] = { data: { ...live, ...record } }
  const place = mount(LiveDetail)
  await vi.waitFor(() => expect(place.querySelector('footer')).not.toBeNull())
  return place
}
/**
 * Safe to assert after `shown`, which has waited for the footer.
 */
const main = (place: HTMLElement) => place.querySelector<HTMLElement>('footer .main')!
const paths = () => routes().map(([path]) => path)
/**
 * Only posted orders count; loads of the detail are left out.
 */
const orders = () => requests().filter(([call]) => call === 'post live/order')

const room = live.live_url
const playback = live.live_playback
// Without `opens` a toast is expected. State 3 without a playback falls back to the room, since
// entryOf then takes liveUrl. A free live in state 9 that cannot be viewed says '回放', because its
// title differs from '进入直播', yet entryOf gives an empty address and the tap ends in the toast.
test.each([
  { can_view: 1, is_free: 0, live_status: 0, title: '进入直播', opens: room },
  { can_view: 1, is_free: 1, live_status: 2, title: '进入直播', opens: room },
  {
    can_view: 1,
    is_free: 0,
    live_status: 0,
    live_url: '',
    title: '进入直播',
    says: '暂时无法进入直播，请稍后',
  },
  { can_view: 1, is_free: 0, live_status: 3, title: '回放', opens: playback },
  { can_view: 1, is_free: 1, live_status: 3, live_playback: '', title: '回放', opens: room },
  { can_view: 1, is_free: 0, live_status: 9, title: '直播已结束', opens: undefined },
  { can_view: 0, is_free: 1, live_status: 0, title: '进入直播', opens: room },
  { can_view: 0, is_free: 1, live_status: 3, title: '回放', opens: playback },
  { can_view: 0, is_free: 1, live_status: 9, title: '回放', opens: undefined },
  { can_view: 0, is_free: 0, live_status: 1, title: '付费观看', opens: '/order_information_pop' },
  { can_view: 0, is_free: 0, live_status: 9, title: '付费观看', opens: '/order_information_pop' },
])('$title, viewed $can_view, free $is_free, state $live_status: a tap opens $opens', async (given) => {
  // Takes the expectations out, so `record` holds only fields of the service, and the title of the
  // button does not replace that of the live.
  const { title, opens, says = '暂无回放，请稍后', ...record } = given
  const place = await shown(record)
  expect(main(place).textContent.trim()).toBe(title)
  main(place).click()
  if (opens) await vi.waitFor(() => expect(paths()).toEqual([opens]))
  else await vi.waitFor(() => expect(toasts()).toEqual([says]))
  // One order only for can_view 0 with is_free 1. A paid live goes to the order page instead, and
  // one that can be viewed needs none.
  expect(orders()).toHaveLength(record.can_view || !record.is_free ? 0 : 1)
})

test('a free live that is tapped twice is ordered and entered once', async () => {
  const place = await shown({ is_free: 1, live_status: 1 })
  main(place).click()
  main(place).click()
  await vi.waitFor(() => expect(paths()).toEqual([room]))
  // Time for a second order or entry to show up, as the wait above ends with the first.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(orders()).toEqual([['post live/order', { live_id: 5, confirm: 0, present: 0 }]])
  expect(paths()).toEqual([room])
})

// The wish to enter is pending while the live is ordered and loaded again. A failure of either
// step has to drop it.
test.each(['live/order', 'live/detail'])(
  'after a failure of %s no later reload enters the live',
  async (fails) => {
    const place = await shown({ is_free: 1, live_status: 1 })
    // The test itself has set no answer for live/order, so this can be undefined; the empty object
    // below then lets the order pass.
    const before = answers[fails]
    // Set after the first load, which has to succeed for the button to be there.
    answers[fails] = { code: 400, message: '名额已满' }
    main(place).click()
    await vi.waitFor(() => expect(toasts()).toEqual(['名额已满']))
    answers[fails] = before ?? {}
    // From here on the live can be viewed, so a wish that was still pending would open it with
    // this reload.
    answers['live/detail'] = { data: { ...live, is_free: 1, live_status: 1, can_view: 1, title: '新' } }
    // A new token makes the page load again, and the changed title proves that it did.
    UserToken.val('token', 'Bearer 2')
    await vi.waitFor(() => expect(place.querySelector('h1')?.textContent).toBe('新'))
    expect(paths()).toEqual([])
  },
)

test('a reminder cancelled at 0 stays there, and a refused one changes nothing and tells nobody', async () => {
  // Booked at a count of 0, so that cancelling would lead below zero.
  const place = await shown({ live_status: 0, appoint_status: 1, show_reservation_num: 0 })
  // Looked up anew at each call, as the page may replace the button when it changes.
  const toggle = () => place.querySelector<HTMLElement>('.facts button')
  toggle()?.click()
  await vi.waitFor(() => expect(toggle()?.textContent.trim()).toBe('预约'))
  expect(place.textContent).toContain('0人已预约')
  // Must be set by now, or the comparison at the end would also hold for a page that signals
  // nothing.
  const told = AppointmentLivingCourse.val('timestamp')
  expect(told).toBeTruthy()

  answers['live/attention'] = { code: 400, message: '直播已开始' }
  await doubleTapOver()
  toggle()?.click()
  await vi.waitFor(() => expect(toasts()).toEqual(['直播已开始']))
  expect(toggle()?.textContent.trim()).toBe('预约')
  expect(AppointmentLivingCourse.val('timestamp')).toBe(told)
})

test('a related live that is booked signals once, without a word', async () => {
  const other = { ...live, id: 6, live_status: 0, status: 1, appoint_status: 0 }
  answers['live/rel-recommend'] = { data: { list: [other] } }
  const place = await shown({ live_status: 3 })
  const button = () => place.querySelector<HTMLElement>('.card button')
  await vi.waitFor(() => expect(button()).not.toBeNull())
  // The signal may make the list load again; its answer then has to know of the booking.
  answers['live/rel-recommend'] = { data: { list: [{ ...other, appoint_status: 1 }] } }
  button()?.click()
  await vi.waitFor(() => expect(button()?.textContent.trim()).toBe('已预约'))
  const signals = testShell()
    .calls('sendEvent')
    .filter(({ args }) => args[0] === AppointmentLivingCourse.changed)
  // Page and card both could signal, but other pages may hear of it only once.
  expect(signals).toHaveLength(1)
  expect(toasts()).toEqual([])
})
