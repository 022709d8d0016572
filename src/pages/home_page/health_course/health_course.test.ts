/*
 * Mounts four pages around health courses, the course list, the topic list, a doctor and a
 * lecturer, and follows their buttons by the text that they show. `answers` decides what each path
 * gives, and a test changes an entry between two steps to make the next request fail, hang or
 * succeed. `calls` and `requests` then tell what was asked, and `routes` where the page wanted to
 * go.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { doubleTapOver } from '#tests/support/double_tap'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { requests, routes, toasts } from '#tests/support/outcome'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { AppointmentLivingCourse } from '@/globalData/AppointmentLivingCourse'
import CourseList from './course_list_frm/index.vue'
import CourseTopicList from './course_topic_list_frm/index.vue'
import DoctorMessageDetail from './doctor_message_detail_frm/index.vue'
import LectureInfoDetail from './lecture_info_detail_frm/index.vue'

let answers: ReturnType<typeof obey>

beforeEach(() => {
  testShell().restart({ fresh: true })
  answers = obey()
})

/**
 * Compares the whole trimmed text: '关注' must not find the button '取消关注'. Nothing found gives
 * undefined, which the tests use to state that a button is absent.
 */
const button = (place: HTMLElement, text: string) =>
  [...place.querySelectorAll<HTMLElement>('button')].find(({ textContent }) => textContent.trim() === text)
/**
 * The method stands before the path, as in 'post lecturer/sub', which is why paths are compared by
 * their end.
 */
const calls = () => requests().map(([call]) => String(call))

test('a live of a list is booked with a word and one signal; cancelled at 0, its count stays there', async () => {
  logIn()
  testShell().use({ pageParam: () => ({ hotRankId: 8, type: 'live', name: '热门榜', subName: '都在看' }) })
  const live = { id: 5, title: '护心', live_status: 0, status: 1, show_reservation_num: 0 }
  // Booked, but with a count of 0: taking one away would give -1, and the page has to stay at 0.
  answers['ranking-list/data'] = { data: { list: [{ ...live, appoint_status: 1 }], total: 1 } }
  const place = mount(CourseList)
  await vi.waitFor(() => expect(button(place, '已预约')).toBeDefined())
  expect(place.querySelector('h1')?.textContent).toBe('热门榜\u00a0·\u00a0都在看')

  // The reload hangs for good, so the new button and count below can only come from the page
  // itself.
  answers['ranking-list/data'] = new Promise(() => undefined)
  button(place, '已预约')?.click()
  await vi.waitFor(() => expect(button(place, '预约')).toBeDefined())
  expect(place.textContent).toContain('0人已预约')
  expect(toasts()).toEqual(['已取消预约'])
  await vi.waitFor(() => expect(calls().filter((call) => call.endsWith('ranking-list/data'))).toHaveLength(2))
  // Kept to show below that the refused booking leaves the signal as it was.
  const told = AppointmentLivingCourse.val('timestamp')

  answers['live/attention'] = { code: 400, message: '直播已开始' }
  // Lets the tap on the same button count as a new one, not as the second half of a double tap.
  await doubleTapOver()
  button(place, '预约')?.click()
  await vi.waitFor(() => expect(toasts().at(-1)).toBe('直播已开始'))
  expect([button(place, '已预约'), AppointmentLivingCourse.val('timestamp')]).toEqual([undefined, told])
})

test.each([CourseList, CourseTopicList])(
  'a list that holds nobody knows what asks for nothing, and says that it is empty',
  async (view) => {
    // Every plain object inherits a 'constructor', so a lookup by type that does not check for own
    // keys would find something. The type has to count as unknown.
    testShell().use({ pageParam: () => ({ hotRankId: 8, subjectId: 8, type: 'constructor' }) })
    const place = mount(view)
    await vi.waitFor(() => expect(place.textContent).toContain('暂无课程'))
    expect(calls()).toEqual([])
  },
)

test("a doctor's courses stand behind their tab, and a follow counts among the fans", async () => {
  logIn()
  testShell().use({ pageParam: () => ({ doctorId: 7 }) })
  // The button adds courses and lives, 3 + 2 = 5, and the 9 fans become 10 with the follow.
  const doctor = {
    id: 7,
    name: '陆明远',
    course_num: 3,
    live_num: 2,
    fans_num: 9,
    is_sub: 0,
    content: '<p>心内科</p>',
  }
  answers['doctor/detail'] = { data: doctor }
  answers.course = { data: { list: [], total: 0 } }
  const place = mount(DoctorMessageDetail)
  await vi.waitFor(() => expect(place.textContent).toContain('心内科'))
  // The courses are empty as well, but that may be said only after their tab is chosen.
  expect(place.textContent).not.toContain('暂无课程')
  button(place, '5课程数')?.click()
  await vi.waitFor(() => expect(place.textContent).toContain('暂无课程'))
  expect(place.textContent).not.toContain('心内科')
  expect(place.querySelector('[aria-selected=true]')?.textContent).toContain('他的课程')

  button(place, '关注')?.click()
  await vi.waitFor(() => expect(button(place, '取消关注')).toBeDefined())
  button(place, '10粉丝')?.click()
  expect(routes().slice(-1)).toEqual([['/my_fans_list', { userType: 'doctor', doctorId: 7 }]])
})

test('without a profile there is nobody to follow, but the courses, and another try', async () => {
  testShell().use({ pageParam: () => ({ doctorId: 7 }) })
  answers['doctor/detail'] = { status: 500 }
  answers.course = { data: { list: [{ id: 1, title: '护心十讲' }], total: 1 } }
  const place = mount(DoctorMessageDetail)
  await vi.waitFor(() => expect(button(place, '重新加载')).toBeDefined())
  // The profile failed, yet its tab for the courses works on its own.
  expect(button(place, '关注')).toBeUndefined()
  button(place, '他的课程')?.click()
  await vi.waitFor(() => expect(place.textContent).toContain('护心十讲'))
})

test('a lecturer who did not come is tried again, and then followed without a login', async () => {
  testShell().use({ pageParam: () => ({ lecturerId: 3 }) })
  answers['lecturer/detail'] = { status: 500 }
  const place = mount(LectureInfoDetail)
  await vi.waitFor(() => expect(button(place, '重新加载')).toBeDefined())
  // A failed load must not look like an empty one: no text about missing content, and no button
  // for a lecturer who is not known yet.
  expect([button(place, '关注'), place.textContent.includes('暂无内容')]).toEqual([undefined, false])
  answers['lecturer/detail'] = { data: { id: 3, name: '沈知微' } }
  button(place, '重新加载')?.click()
  await vi.waitFor(() => expect(place.querySelector('h1')?.textContent).toBe('沈知微'))
  // Follows and then takes it back, so the second round starts from the button that the first one
  // left.
  for (const [before, after] of [
    ['关注', '取消关注'],
    ['取消关注', '关注'],
  ] as const) {
    await doubleTapOver()
    button(place, before)?.click()
    await vi.waitFor(() => expect(button(place, after)).toBeDefined())
  }
  // The first two requests are the failed load and its repetition.
  expect(requests().slice(2)).toEqual([
    ['post lecturer/sub', { lecturer_id: 3 }],
    ['post lecturer/un-sub', { lecturer_id: 3 }],
  ])
  // No route at all, hence no way to a login either.
  expect(routes()).toEqual([])
})
