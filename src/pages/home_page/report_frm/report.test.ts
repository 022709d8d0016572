/*
 * Leads one report form through a missing login, a missing type, a missing text, a refusal and a
 * success. The toasts add up on the way, so each `told` lists all texts so far in their order.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { requests, routes, toasts } from '#tests/support/outcome'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { applyCallback } from '@/packages/remote-callback'
import ReportFrame from './index.vue'

test('a report needs a type, then a text; nobody reports without a login', async () => {
  testShell().restart()
  testShell().use({
    windowName: 'report_win',
    frameName: 'report_frm',
    pageParam: () => ({ source_type: 'dynamic', source_id: 7 }),
  })
  const answers = obey()
  mount(ReportFrame)
  const submit = page.getByRole('button', { name: '提交' })
  const told = (...texts: string[]) => vi.waitFor(() => expect(toasts()).toEqual(texts))

  await submit.click()
  // An enabled button shows that the tap has been dealt with, so the toasts are not read too
  // early.
  await expect.element(submit).toBeEnabled()
  expect(toasts()).toEqual([])
  logIn()
  await submit.click()
  await told('请选择举报类型')
  await page.getByText('请选择举报类型').click()
  // Answers through the callback that the latest route carries; id 2 becomes `report_type_id`.
  applyCallback(routes().at(-1)?.[1]?.callback, false, { id: 2, name: '谣言' })
  await submit.click()
  await told('请选择举报类型', '请输入举报描述')
  await page.getByRole('textbox').fill('没有来源')
  answers.report = { code: 400, message: '操作过于频繁' }
  await submit.click()
  await told('请选择举报类型', '请输入举报描述', '操作过于频繁')
  delete answers.report
  await submit.click()
  await told('请选择举报类型', '请输入举报描述', '操作过于频繁', '已举报')
  const fields = {
    source_type: 'dynamic',
    source_id: 7,
    content: '没有来源',
    report_type_id: 2,
    type: 'default',
  }
  const report = ['post report', fields]
  // The refused report and its repetition are equal. The three taps before them sent nothing.
  expect(requests()).toEqual([report, report])
})
