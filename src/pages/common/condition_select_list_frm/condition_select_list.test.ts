/*
 * Opens the list of report types the way its callers do and follows the choice back to them. The
 * opener's route supplies the page's parameters, so opener and page are tested together. The
 * served list stands for the service, and the closing of the window marks the end of a submission.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { routes, toasts } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { chooseCondition } from '@/scripts/popup/openers'
import ConditionSelectList from './index.vue'

const answered = vi.fn()
/**
 * The first and the last row share a name, so only id and order tell which of them came back.
 */
const types = ['广告', '谣言', '广告'].map((name, index) => ({ id: index + 1, name, order: index }))
const submit = () => page.getByRole('button', { name: '提交' })

beforeEach(() => {
  testShell().restart()
  answered.mockClear()
})

/**
 * Hands the parameters of the opened route on to the page, as the shell would when it opens the
 * window.
 */
async function open() {
  chooseCondition('report', answered)
  const [path, pageParam] = routes()[0]!
  expect([path, pageParam?.headerContent]).toEqual(['/condition_select_list', { title: '举报类型' }])
  testShell().use({ pageParam: () => pageParam! })
  mount(ConditionSelectList)
}
const closed = () => vi.waitFor(() => expect(testShell().calls('closeWindow')).toHaveLength(1))

test('the chosen row comes back whole and once, and another row takes the mark over', async () => {
  serve((path) => path === 'custom-field' && { list: types })
  await open()
  await page.getByRole('radio').first().click()
  await page.getByRole('radio').last().click()
  expect(page.getByRole('radio', { checked: true }).elements()).toHaveLength(1)
  // The double click must lead to one answer and one closing; the whole row with id 3 comes back,
  // not just its name.
  await submit().dblClick()
  await closed()
  expect(answered.mock.calls).toEqual([[types[2]]])
})

test('who submits without a choice leaves, and the opener hears nothing; a list that failed can be tried again', async () => {
  // While this is false the request fails, and the page must show the toast and a retry button.
  let works = false
  serve(() => works && { list: types })
  await open()
  await vi.waitFor(() => expect(toasts()).toEqual(['连接错误']))
  works = true
  await page.getByRole('button', { name: '重新加载' }).click()
  await expect.element(page.getByText('谣言')).toBeVisible()
  await submit().click()
  // Waits for the window to close first, for until then a missing answer would prove nothing.
  await closed()
  expect(answered).not.toHaveBeenCalled()
})
