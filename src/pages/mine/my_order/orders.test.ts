/*
 * Tests the order list and its two detail pages with stubbed answers. Tab choices reach the list
 * through TagClasslyInfo and GroupInfo, and asked() reads the resulting queries back from the
 * shell's http calls. The detail tests set the answer for one order before mounting the page, then
 * compare its visible rows.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import ButtonHeader from '@/components/header/button_header_comp.vue'
import { GroupInfo } from '@/globalData/GroupInfo'
import { TagClasslyInfo } from '@/globalData/TagClasslyInfo'
import type { HttpOptions } from '@/packages/shell'
import { pause } from '@/packages/utils'
import MyOrder from './my_order_frm/index.vue'
import MyOrderDetail from './my_order_detail_frm/index.vue'
import PresentOrderDetail from './present_order_detail_frm/index.vue'

let answers: ReturnType<typeof obey>

beforeEach(() => {
  testShell().restart({ fresh: true })
  logIn()
  answers = obey()
})

/** What each request for orders has asked, without what every request carries. */
const asked = () =>
  testShell()
    .calls('http')
    .map(({ args }) => decodeURIComponent((args[0] as HttpOptions).url.split('?')[1] ?? ''))
    .map((query) => query.slice(query.indexOf('mode=')).replace(/&limit=.*/, ''))
/**
 * Writes a tab choice under a key that ends in the window's name; a choice for another_win lands
 * under another key and must not move this list.
 */
const choose = (index: number, classType: string, window = 'test_win') =>
  TagClasslyInfo.val(`classType_${window}`, { index, classType })
const turnTo = (index: number) =>
  GroupInfo.val('framegroupChange_test_win', { index, frameGroupName: 'my_order_group' })

test('own orders follow their tabs alone, and begin with the first again when they are turned to', async () => {
  testShell().use({ pageParam: () => ({ orderType: 'general' }) })
  mount(MyOrder)
  // Each step pairs an act with the query it must cause, or with undefined for silence. Index 1
  // belongs to the gifts, so the list of own orders ignores it. Turning back to index 0 asks for
  // course again, even though live was chosen last.
  const steps: [() => void, string | undefined][] = [
    [() => undefined, 'mode=general&type[]=course'],
    [() => choose(0, 'live'), 'mode=general&type[]=live'],
    [() => choose(1, 'giving'), undefined],
    [() => choose(0, 'other', 'another_win'), undefined],
    [() => turnTo(1), undefined],
    [() => turnTo(0), 'mode=general&type[]=course'],
    [() => choose(0, 'course'), 'mode=general&type[]=course'],
    [() => choose(0, 'other'), 'mode=general&type[]=course_package&type[]=live_package'],
  ]
  const expected: string[] = []
  for (const [act, request] of steps) {
    act()
    if (request) expected.push(request)
    // Time for a step to be heard that must cause no request.
    await pause(30)
    // Compares the whole history, so a stray request from an earlier step also fails here.
    await vi.waitFor(() => expect(asked()).toEqual(expected))
  }
})

test('orders that start late show what was tapped in their header before', async () => {
  const header = mount(ButtonHeader, { headerInfo: { headerType: 'order' } })
  const tap = (title: string) =>
    [...header.querySelectorAll<HTMLElement>('[role=tab]')]
      .find(({ textContent }) => textContent.trim() === title)
      ?.click()
  // Tapped before the list is mounted, so the list has to read the stored choice rather than wait
  // for a change.
  tap('直播')
  testShell().use({ pageParam: () => ({ orderType: 'general' }) })
  mount(MyOrder)
  await vi.waitFor(() => expect(asked().at(-1)).toBe('mode=general&type[]=live'))

  turnTo(1)
  // The header must have drawn the gift tabs first, since tap() silently does nothing for a title
  // it can't find.
  await vi.waitFor(() => expect(header.textContent).toContain('赠送中'))
  tap('赠送中')
  testShell().use({ pageParam: () => ({ orderType: 'present' }) })
  mount(MyOrder)
  await vi.waitFor(() => expect(asked().at(-1)).toContain('present_status=0'))
})

test('gifts are asked for by how far they are given, and say so where both kinds are listed', async () => {
  const types = ['course_package', 'live_package', 'course', 'live'].map((type) => `&type[]=${type}`).join('')
  const list = [0, 1].map((status) => ({ id: status + 5, mode: 'present', present_status: status }))
  answers['auth/user/order'] = { data: { list, total: 2 } }
  testShell().use({ pageParam: () => ({ orderType: 'present' }) })
  const place = mount(MyOrder)
  await vi.waitFor(() => expect(place.innerText).toContain('赠送完成'))
  expect(place.innerText).toContain('订单编号:\u00a0未知')

  choose(1, 'giving')
  // The stub still answers with both gifts, so the label goes because the page drops it under this
  // tab, not because the service sends fewer.
  await vi.waitFor(() => expect(place.innerText).not.toContain('赠送完成'))
  choose(1, 'all')
  await vi.waitFor(() => expect(place.innerText).toContain('赠送完成'))
  // Three spellings of the filter: an empty value at first, 0 for gifts still being given, and the
  // bare key without an equals sign after a return to all.
  const requests = ['present_status=', 'present_status=0', 'present_status'].map(
    (status) => `mode=present${types}&${status}`,
  )
  await vi.waitFor(() => expect(asked()).toEqual(requests))
  place.querySelector('article')?.click()
  expect(routes()).toEqual([['/present_order_detail', { courseType: 'all', orderId: 5 }]])
})

const lecturer = { name: '沈知微', title: '营养师' }
/**
 * Hard spaces become plain ones, and blanks around line breaks are swallowed, so no empty rows
 * stand between two texts.
 */
const rowsOf = (place: HTMLElement) => place.innerText.replace(/\u00a0/g, ' ').split(/\s*\n\s*/)

// 123456 participants show as 12万+, whole ten-thousands with the rest cut off. The link takes
// live_id 8 from live_order, not the 1 in course_order. Without a lecturer both name and title
// read 未知, and without a pay_order the payment label stands alone.
test.each([
  {
    name: 'a live',
    courseType: 'live',
    order: {
      type: 'live',
      course_order: { live_id: 1 },
      live_order: { live_id: 8, course: { apply_num: 123_456, lecturer } },
      pay_order: { type: 'iap', success_time: 0 },
    },
    says: ['沈知微 | 营养师', '已参与12万+', '支付方式：苹果内购', '进入直播'],
    hides: '有效期',
  },
  {
    name: 'a free course of somebody unknown',
    courseType: 'course',
    order: { type: 'course', course_order: { purchase_duration_title: '365天' } },
    says: ['未知 | 未知', '有效期', '365天', '支付方式：'],
    hides: '进入直播',
  },
])('the order of $name says what it knows', async ({ courseType, order, says, hides }) => {
  const amounts = { total_price: 100, coupon_discount_money: '20.00', price: 80 }
  answers['auth/user/order/detail'] = { data: { id: 5, ...amounts, ...order } }
  testShell().use({ pageParam: () => ({ courseType, orderData: { id: 5 } }) })
  const place = mount(MyOrderDetail)
  await vi.waitFor(() => expect(rowsOf(place)).toEqual(expect.arrayContaining(says)))
  expect(rowsOf(place)).not.toContain(hides)
  expect(rowsOf(place).join(' ')).toContain('课程金额 ¥ 100 优惠券 ¥ 20.00 实际支付 ¥ 80')
  place.querySelector<HTMLElement>('.act')?.click()
  expect(routes()).toEqual(courseType === 'live' ? [['/live_course_detail', { liveId: 8 }]] : [])
})

test('a gift tells who has taken one, and is offered to friends until all are taken', async () => {
  testShell().use({ pageParam: () => ({ orderId: 5 }) })
  // One of two gifts is taken in both rounds, so present_status alone decides whether the offer
  // shows. The record has no name or date, hence 未知 and an empty date label.
  const order = { id: 5, buy_num: 2, order_presents_received_records: [{ id: 1 }] }
  for (const [status, text, isOffered] of [
    [0, '赠送中…', true],
    [1, '赠送完成', false],
  ] as const) {
    answers['auth/user/order/detail'] = { data: { ...order, present_status: status } }
    const place = mount(PresentOrderDetail)
    await vi.waitFor(() => expect(rowsOf(place)).toContain(text))
    expect(rowsOf(place)).toEqual(expect.arrayContaining(['未知', '领取日期：', 'x 2']))
    expect(rowsOf(place).includes('送给好友')).toBe(isOffered)
  }
})
