/*
 * Fills in the feedback form, has the service refuse it once and sends it again. The type comes
 * from another page, whose answer is given by answerOpened; the rest is typed in.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answerOpened, requests, toasts } from '#tests/support/outcome'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import Feedback from './feedback_frm/index.vue'

test('a feedback that is refused stays as it was written, and can be sent again', async () => {
  testShell().restart({ fresh: true })
  logIn()
  const answers = obey()
  mount(Feedback)
  await page.getByText('反馈类型').click()
  await answerOpened('/condition_select_list', { id: 3, name: '功能建议' })
  await page.getByPlaceholder('描述您的建议').fill('字太小')
  await page.getByPlaceholder('请填写联系方式').fill('13800000000')
  const submit = page.getByRole('button', { name: '提交' })
  answers.feedback = { code: 400, message: '操作过于频繁' }
  await submit.click()
  await vi.waitFor(() => expect(toasts()).toEqual(['操作过于频繁']))

  // Without an entry of its own the path gets the default answer of obey, which the form takes as
  // success.
  delete answers.feedback
  await submit.click()
  await vi.waitFor(() => expect(testShell().calls('closeWindow')).toHaveLength(1))
  expect(toasts()).toEqual(['操作过于频繁', '反馈成功'])
  const feedback = ['post feedback', { content: '字太小', tel: '13800000000', feedback_type_id: 3 }]
  // Two equal requests prove that the refusal cleared no field; feedback_type_id 3 is the id of
  // the chosen type.
  expect(requests()).toEqual([feedback, feedback])
})
