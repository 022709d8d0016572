import { expect, test, vi } from 'vitest'
import { mount } from '#tests/support/mount'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import ConditionList from './common/condition_select_list_frm/index.vue'
import DocumentPage from './common/document_protocol_frm/index.vue'
import VideoChannel from './home_page/selfSave_emergency_home_frm/index.vue'
import CancelAccount from './mine/account_safety/apply_cancel_account_frm/index.vue'
import Likes from './mine/my_healthy_circle/like_me_frm/index.vue'

/** Numbers in place of texts, and lists with nothing in some of their places. */
const list = [null, {}, { id: 3, name: 404, content: 404, source: { content: 404 } }]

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
