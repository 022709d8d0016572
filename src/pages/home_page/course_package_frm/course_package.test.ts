/*
 * Checks what the page of a course package does on a tap: order, give away, refuse or book.
 * `answers` maps a path to its answer and is made anew for each test; `open` sets the detail
 * before it mounts the page, and a later change of the entry counts for the next reload.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answerOpened, routes, toasts } from '#tests/support/outcome'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { AppointmentLivingCourse } from '@/globalData/AppointmentLivingCourse'
import CoursePackage from './index.vue'

/**
 * For sale and not yet bought; a test overrides single fields, as its record is spread last.
 */
const bundle = { id: 9, summary: '三晚聊透', price: 39, is_free: 0, can_view: 0 }
let answers: ReturnType<typeof obey>

beforeEach(() => {
  testShell().restart({ fresh: true })
  logIn()
  answers = obey()
})

async function open(courseType: string, record: object) {
  testShell().use({ pageParam: () => ({ coursePackageId: 9, courseType }) })
  answers[`${courseType}/detail`] = { data: { ...bundle, ...record } }
  const place = mount(CoursePackage)
  // The footer comes with the loaded detail, and the buttons are in it.
  await vi.waitFor(() => expect(place.querySelector('footer')).not.toBeNull())
  const tap = (selector: string) => place.querySelector<HTMLElement>(selector)?.click()
  return { place, buy: () => tap('footer .main'), give: () => tap('[aria-label=送礼]') }
}

test.each([
  ['course', 'videoCoursePackage'],
  ['live', 'liveCoursePackage'],
])('a package of the kind "%s" is ordered as "%s", for oneself or as a gift', async (courseType, type) => {
  const { place, buy, give } = await open(courseType, {})
  // The gift goes first, so its route is at index 0 and that of the purchase at index 1.
  give()
  await vi.waitFor(() =>
    expect(routes()).toEqual([['/order_information_pop', { type: `${type}Gift`, configId: 9 }]]),
  )
  buy()
  await vi.waitFor(() => expect(routes()[1]?.[1]).toMatchObject({ type, configId: 9 }))
  // Set before the order is answered, because the success makes the page load its detail again and
  // show it as bought.
  answers[`${courseType}/detail`] = { data: { ...bundle, can_view: 1 } }
  await answerOpened('/order_information_pop', { orderCode: 'a', payResultStatusType: 'success' })
  await vi.waitFor(() => expect(place.querySelector('footer')?.textContent).toContain('已购'))
})

test('a free package cannot be had from its page', async () => {
  const { buy, give } = await open('course', { is_free: 1 })
  buy()
  give()
  await vi.waitFor(() => expect(toasts()).toEqual(['免费课程无需购买', '免费课程无需购买']))
  // Both taps end in a toast, and neither opens an order.
  expect(routes()).toEqual([])
})

test('a live of a package is booked from its card', async () => {
  const live = {
    id: 5,
    title: '睡眠夜话',
    status: 1,
    live_status: 0,
    appoint_status: 0,
    show_reservation_num: 3,
  }
  const { place } = await open('live', { item_lives: [live] })
  // The reload that follows never ends: the card has changed by itself.
  answers['live/detail'] = new Promise(() => undefined)
  place.querySelector<HTMLElement>('.card button')?.click()
  await vi.waitFor(() => expect(toasts()).toEqual(['预约成功']))
  // The count of 3 from the record goes up by one, without an answer to the reload.
  await vi.waitFor(() => expect(place.querySelector('.card')?.textContent).toContain('4人已预约'))
  expect(place.querySelector('.card button')?.textContent.trim()).toBe('已预约')
  // Other pages learn of the booking through this timestamp.
  expect(AppointmentLivingCourse.val('timestamp')).toBeTruthy()
})
