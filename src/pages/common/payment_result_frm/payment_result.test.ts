/*
 * Shows the payment result page for several kinds of purchase and outcomes, and checks its
 * heading, its button and what it tells its opener. The parameters carry a remote callback made
 * from a mock, so the message to the opener travels as it would between windows. The last test
 * follows the button to the next page.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { defineCallback } from '@/packages/remote-callback'
import type { PayContentType } from '@/scripts/payment/orderKinds'
import PaymentResult from './index.vue'

const told = vi.fn()
beforeEach(() => {
  testShell().restart()
  told.mockClear()
})

/**
 * Lies inside the order given to every case, though its title may appear in just one of them.
 */
const course = { id: 3, title: '控糖餐桌', status: 1, courseType: 'course' }
function open(payContentType: PayContentType, payStatusType: string) {
  const pageParam = {
    payContentType,
    payStatusType,
    orderInfo: { id: 7, code: 'code', course_order: { course } },
    resultCallback: defineCallback(told),
  }
  testShell().use({ pageParam: () => pageParam })
  return mount(PaymentResult)
}

test.each([
  ['vip', 'success', '支付成功', '返回我的会员'],
  ['goldenBean', 'success', '支付成功', '返回我的余额'],
  ['liveCoursePackage', 'success', '支付成功', '查看购买课程'],
  ['videoCourseGift', 'success', '支付成功', '赠送好友'],
  ['videoCourseGift', 'fail', '支付失败', '重新购买'],
  // Perhaps it is paid: nothing may invite to pay once more.
  ['videoCourse', 'undetermined', '订单确认中,请稍后查看', undefined],
] as const)('%s that ended as "%s" says "%s" and offers "%s"', async (type, status, text, button) => {
  const place = open(type, status)
  expect(place.querySelector('h1')?.textContent).toBe(text)
  // Without a button this is undefined, which is what the undetermined case expects.
  expect(place.querySelector('button')?.textContent?.trim()).toBe(button)
  // The course is shown only for a gift that has been paid for, as there is something to give
  // away.
  expect(place.textContent?.includes(course.title)).toBe(type === 'videoCourseGift' && status === 'success')
  // The opener is told once in every case, without a tap and whatever the outcome.
  await vi.waitFor(() => expect(told.mock.calls).toEqual([[{ type: 'closePop' }]]))
})

// The page must both open the list of courses and close its own window.
test('leads to the own courses, and goes', async () => {
  open('videoCourse', 'success')
  await page.getByRole('button').click()
  expect(routes().at(-1)?.[0]).toBe('/my_course')
  await vi.waitFor(() => expect(testShell().calls('closeWindow')).toHaveLength(1))
})
