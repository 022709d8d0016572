/*
 * Walks through the health test pages as a user would: answering and sending a test, looking at an
 * old result, and listing past records. Before each test the shell is restarted, a user is logged
 * in, and obey supplies the table of answers by path, which a test fills in before the page asks
 * and may change between two taps. What the pages did is then read from the sent requests, the
 * toasts and the opened routes.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answerOpened, routes, toasts } from '#tests/support/outcome'
import { obey, sent, type GivenAnswer } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { UserToken } from '@/globalData/UserToken'
import EvaluationRecords from '@/pages/mine/evaluation_records_frm/index.vue'
import TestByMyself from './test_by_myself_frm/index.vue'
import TestResult from './test_result_frm/index.vue'

let answers: ReturnType<typeof obey>

beforeEach(() => {
  testShell().restart({ fresh: true })
  logIn()
  answers = obey()
})
/**
 * Waits for the button, since the pages show theirs only after their data has arrived.
 */
const button = (place: HTMLElement, text: string) =>
  vi.waitUntil(() => [...place.querySelectorAll('button')].find((one) => one.textContent.trim() === text))
const filed = () => sent().filter(({ path }) => path === 'test-activity/answer-record')

test('a refused submission keeps the answers, two taps file one record, and another go empties the test', async () => {
  answers['test-activity/detail'] = { data: { id: 3, mode: 'sequence', title: '睡眠' } }
  answers['test-activity/question'] = { data: { list: [{ id: 31, title: '几点睡', options: ['早', '晚'] }] } }
  testShell().use({ pageParam: () => ({ id: 3 }) })
  const place = mount(TestByMyself)
  const late = await button(place, '晚')
  late.click()
  const send = await button(place, '确认提交')
  await vi.waitFor(() => expect(send.disabled).toBe(false))

  // The login ends, and the user logs in again to go on.
  for (const token of ['', 'Bearer anew']) UserToken.val('token', token)
  // The refusal must leave the chosen option pressed and open no result page.
  answers['test-activity/answer-record'] = { code: 500, message: '服务繁忙' }
  send.click()
  await vi.waitFor(() => expect(toasts()).toEqual(['服务繁忙']))
  expect([late.getAttribute('aria-pressed'), routes()]).toEqual(['true', []])

  // The executor runs at once, so accept is set before the taps; the answer stays pending until it
  // is called.
  let accept: (answer: GivenAnswer) => void = () => undefined
  answers['test-activity/answer-record'] = new Promise((resolve) => (accept = resolve))
  // The button has to be usable again after the refusal, or the next taps would do nothing.
  await vi.waitFor(() => expect(send.disabled).toBe(false))
  send.click()
  // The second tap falls while the first request is still under way and must not send another.
  send.click()
  accept({ data: { id: 65 } })
  await vi.waitFor(() => expect(routes()).toMatchObject([['/test_result', { id: 65 }]]))
  send.click()
  // The answer is numbered from 1, so 晚, at place 1, is sent as 2. Two equal requests are
  // expected, the refused one and the accepted one: neither the double tap nor the tap after
  // success adds a third.
  const all = { test_activity_id: 3, answer: { 31: 2 } }
  expect(filed().map(({ fields }) => fields)).toEqual([all, all])

  // The result page answers its opener, which clears the choice and so disables the button again.
  await answerOpened('/test_result', { type: 'retest' })
  await vi.waitFor(() => expect([late.getAttribute('aria-pressed'), send.disabled]).toEqual(['false', true]))
})

// The page is opened with the record's id, 65, but the new go must lead to the test's id, 3.
test('another go from an old result opens its test anew; a failed result offers another try', async () => {
  testShell().use({ pageParam: () => ({ id: 65 }) })
  const detail = 'test-activity/answer-record/detail'
  answers[detail] = { code: 500, message: '服务繁忙' }
  const place = mount(TestResult)
  const again = await button(place, '重新加载')
  answers[detail] = { data: { id: 65, result: '<p>睡得不错</p>', test_activity: { id: 3 } } }
  again.click()
  ;(await button(place, '重新测试')).click()
  expect(place.textContent).toContain('睡得不错')
  expect(routes()).toEqual([['/test_by_myself', { id: 3 }]])
})

// The first record has a null test and a time of 0, the second lacks both fields. The whole text
// of each article is compared, so a stray date or title would show up.
test('a record whose test is gone, or that has no time, is listed all the same', async () => {
  answers['auth/user/test-activity'] = {
    data: { list: [{ id: 1, test_activity: null, updated_time: 0 }, { id: 2 }], total: 2 },
  }
  const place = mount(EvaluationRecords)
  await vi.waitFor(() =>
    expect([...place.querySelectorAll('article')].map(({ textContent }) => textContent)).toEqual([
      '已完成0道测试题',
      '已完成0道测试题',
    ]),
  )
})
