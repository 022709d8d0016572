/*
 * Gives pages answers of unexpected shape and checks that they still show something sensible. The
 * first test puts numbers and empty entries where texts and full records belong; the second
 * answers one path of a page with a bare empty array and expects neither a toast nor a retry
 * button.
 */
import { expect, test, vi } from 'vitest'
import { mount } from '#tests/support/mount'
import { toasts } from '#tests/support/outcome'
import { obey, serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { StartupInfo } from '@/globalData/StartupInfo'
import { pause } from '@/packages/utils'
import ConditionList from './common/condition_select_list_frm/index.vue'
import DocumentPage from './common/document_protocol_frm/index.vue'
import DiseaseDetail from './disease/disease_detail_frm/index.vue'
import CircleTab from './home/health_circle_frm/index.vue'
import HomeTab from './home/home_frm/index.vue'
import CourseHome from './home_page/health_course/health_course_frm/index.vue'
import LiveHome from './home_page/live_course/live_course_home_frm/index.vue'
import VideoChannel from './home_page/selfSave_emergency_home_frm/index.vue'
import CancelAccount from './mine/account_safety/apply_cancel_account_frm/index.vue'
import Membership from './mine/debuts_vip/debuts_vip_frm/index.vue'
import Likes from './mine/my_healthy_circle/like_me_frm/index.vue'

/** Numbers in place of texts, and lists with nothing in some of their places. */
const list = [null, {}, { id: 3, name: 404, content: 404, source: { content: 404 } }]

// The condition is the third entry of the list but is numbered 1, so the entries without content
// must not be counted. The name constructor is one that plain objects inherit, so a simple lookup
// by kind would find a function; the page must show 急救视频 instead.
test.each([
  ['document', DocumentPage, {}, '404'],
  ['notice', Likes, {}, '404'],
  ['condition', CancelAccount, {}, '1.\u00a0404'],
  ['type', ConditionList, { conditionType: 'report' }, '404'],
  ['page of a kind that is none', VideoChannel, { videoType: 'constructor' }, '急救视频'],
])('a %s shows what there is', async (_name, view, params, shown) => {
  testShell().restart({ fresh: true })
  testShell().use({ pageParam: () => params })
  const answers = obey()
  for (const path of ['document/detail', 'auth/user/praise-me', 'custom-field']) {
    answers[path] = { data: { content: 404, list, total: 3 } }
  }
  const place = mount(view)
  await vi.waitFor(() => expect(place.textContent).toContain(shown))
})

test.each([
  ['page of a disease', DiseaseDetail, 'common/recommend/recommend'],
  ['home tab', HomeTab, 'app/app-module/data'],
  ['health circle', CircleTab, 'app/dynamic'],
  ['home of courses', CourseHome, 'app/home/course'],
  ['home of lives', LiveHome, 'app/home/live'],
  ['page for members', Membership, 'banner'],
  ['form that closes an account', CancelAccount, 'custom-field'],
])('the %s tells of no failure where only lists are missing', async (_name, view, path) => {
  testShell().restart({ fresh: true })
  StartupInfo.val('data', { app_module_id: 5 })
  const asked = vi.fn()
  // The path under test gets an empty array, all others a record that also has a list.
  serve((called) => {
    if (called === path) asked()
    return called === path ? [] : { id: 7, name: '在这里', config: {}, list }
  })
  const place = mount(view)
  await vi.waitFor(() => expect(asked).toHaveBeenCalled())
  // There is nothing to wait for when a failure must not come, so it gets 50 ms to show itself.
  await pause(50)
  expect([toasts(), place.textContent.includes('重新加载')]).toEqual([[], false])
})
