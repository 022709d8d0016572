/*
 * Opens pages about one thing with a failing service and checks what they tell the user. The table
 * things names for each page the path that brings the thing and, where there is one, the path of
 * what goes with it. The first test lets just the thing be missing; the second lets both paths
 * fail, then repairs the answers and uses the one retry button.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Component } from 'vue'
import { mount } from '#tests/support/mount'
import { obey, sent } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import type { PageParams } from '@/packages/shell'
import DiseaseDetail from './disease/disease_detail_frm/index.vue'
import DrugDetail from './drug_inquiry/drug_detail_frm/index.vue'
import PostDetail from './health_circle/healthy_circle_detail_frm/index.vue'
import TopicDetail from './health_circle/topic_content_detail_frm/index.vue'
import UserInfo from './health_circle/user_info_frm/index.vue'
import ActivityDetail from './home_page/advertising/enroll_activity_frm/index.vue'
import ReplyThread from './home_page/check_more_comment_frm/index.vue'
import LiveDetail from './home_page/live_course/live_course_detail_frm/index.vue'
import NewsDetail from './home_page/news_information/consultation_video_deatil_frm/index.vue'
import CourseDetail from './home_page/video_course_detail_frm/index.vue'
import VideoDetail from './home_page/video_detail_frm/index.vue'
import CancelAccount from './mine/account_safety/apply_cancel_account_frm/index.vue'
import EnrolmentForm from './mine/my_activity/enroll_activity_info_frm/index.vue'
import MyCircle from './mine/my_healthy_circle/my_healthy_circle_frm/index.vue'

const reason = '内容不存在或已下架'
let answers: ReturnType<typeof obey>

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart({ fresh: true })
  answers = obey()
  // Gives a page that asks for this path a proper empty list, so it meets no trouble besides what
  // the test sets up.
  answers['app/attention'] = { data: { list: [] } }
})

/**
 * The params must be in the shell before mounting, as the page reads them from there.
 */
function open(view: Component, params: PageParams) {
  testShell().use({ pageParam: () => params })
  return mount(view)
}
const tries = (place: HTMLElement) =>
  [...place.querySelectorAll('button')].filter(({ textContent }) => textContent === '重新加载')

/** Each page about one thing: what asks for the thing, and for what goes with it. */
const things: [name: string, view: Component, params: PageParams, thing: string, others?: string][] = [
  ['post', PostDetail, { healthyCircleId: 7 }, 'dynamic/detail', 'dynamic/comment'],
  ['video', VideoDetail, { videoId: 7 }, 'video/detail', 'video/comment'],
  ['news item', NewsDetail, { imformationId: 7 }, 'information/detail', 'information/comment'],
  ['comment', ReplyThread, { commentId: 7, type: 'video' }, 'video/comment/detail', 'comment'],
  ['user', UserInfo, { userId: 7 }, 'user/detail', 'dynamic'],
  ['topic', TopicDetail, { topicId: 7 }, 'topic-tag/page-detail', 'dynamic'],
  ['disease', DiseaseDetail, { id: 7 }, 'base/detail'],
  ['drug', DrugDetail, { id: 7 }, 'base/detail'],
  ['activity', ActivityDetail, { activityId: 7 }, 'activity/detail'],
  ['course', CourseDetail, { courseId: 7 }, 'course/detail', 'course/section'],
  ['live', LiveDetail, { liveId: 7 }, 'live/detail', 'live/rel-recommend'],
]

test.each(things)('of a removed %s the page says why it is not there, and no more', async (...given) => {
  const [, view, params, thing, others = ''] = given
  // The refusal is a code in the body, unlike the status 500 of the next test. No retry may be
  // offered for it, because asking again would not bring a removed thing back.
  answers[thing] = { code: 404, message: reason }
  // The comments or posts still arrive, so their absence from the page is its own doing and not
  // that of an empty answer.
  answers[others] = { data: { list: [{ id: 1, content: '说过的话' }], total: 1 } }
  const place = open(view, params)
  await vi.waitFor(() => expect(place.textContent).toContain(reason))
  // Absence proves something only once loading is over; before that the text would be missing
  // anyway.
  await vi.waitFor(() => expect(place.textContent).not.toContain('加载中'))
  expect(place.textContent).not.toContain('说过的话')
  expect([tries(place).length, place.querySelector('footer')]).toEqual([0, null])
})

test.each([
  ...things,
  ['cancellation', CancelAccount, {}, 'custom-field'],
  ['enrolment', EnrolmentForm, { activityId: 7 }, 'activity/detail'],
  ['circle of one’s own', MyCircle, {}, 'auth/user/top-attention-topic-tag', 'auth/user/dynamic'],
] as typeof things)('one button asks again for the %s that did not come', async (...given) => {
  const [, view, params, thing, others = ''] = given
  const failure = { status: 500, message: '服务繁忙' }
  // Both requests fail, yet exactly one button may appear for them.
  Object.assign(answers, { [thing]: failure, [others]: failure })
  const place = open(view, params)
  await vi.waitFor(() => expect(place.textContent).toContain('服务繁忙'))
  await vi.waitFor(() => expect(tries(place)).toHaveLength(1))

  const list = [{ id: 7, name: '在这里', content: '在这里' }]
  // The same data holds an id and a list, to suit pages that expect one thing as well as those
  // that expect many.
  Object.assign(answers, { [thing]: { data: { id: 7, list } }, [others]: { data: { list } } })
  tries(place)[0]?.click()
  await vi.waitFor(() => expect(tries(place)).toEqual([]))
  expect(place.textContent).not.toContain('服务繁忙')
  // Where a second path is given it is asked once in vain and once by the button, which therefore
  // has to renew both requests.
  expect(sent().filter(({ path }) => path === others)).toHaveLength(others ? 2 : 0)
})
