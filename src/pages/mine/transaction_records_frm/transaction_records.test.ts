/*
 * Tests the transaction list together with the sheet that picks a type, joined by the shared
 * ransactionRecordsTypeInfo. The first test follows type and month from that store into the
 * requests; the second turns single records into a price and detail lines.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { ransactionRecordsTypeInfo } from '@/globalData/ransactionRecordsType'
import type { HttpOptions } from '@/packages/shell'
import { pause } from '@/packages/utils'
import PurchaseType from '@/pages/popup/purchase_type_pop_frm/index.vue'
import TransactionRecords from './index.vue'

let answers: ReturnType<typeof obey>

beforeEach(() => {
  testShell().restart({ fresh: true })
  logIn()
  answers = obey()
})

/**
 * Cuts the filter out of each url: what begins at mode, type or created_starttime and ends before
 * &limit=10&page. A request without a filter gives an empty text.
 */
const asked = () =>
  testShell()
    .calls('http')
    .map(({ args }) => (args[0] as HttpOptions).url)
    .map((url) => /(mode|type|created_starttime)\b.*(?=&limit=10&page)/.exec(url)?.[0] ?? '')

test('the records follow the sheet and the month of their header, and ask for all at first', async () => {
  const types = [
    { id: '1', title: '全部', mode: '', type: '' },
    { id: '4', title: '购买课程', mode: 'general', type: 'course' },
    { id: '10', title: '购买会员', mode: '', type: 'vip' },
  ]
  // The stored id is the number 4 and the listed one the text '4'; the sheet must still find its
  // radio.
  ransactionRecordsTypeInfo.val('baicslistTypeInfo', { ...types[1], id: 4 })
  testShell().use({ pageParam: () => ({ fittleTypeList: types }) })
  // The header has written it before the page opens.
  await pause(10)
  mount(TransactionRecords)
  mount(PurchaseType)
  await expect.element(page.getByRole('radio', { name: '购买课程' })).toBeChecked()
  await page.getByRole('radio', { name: '购买会员' }).click()
  // A tapped radio asks for nothing until it is confirmed.
  expect(asked()).toEqual([''])
  await page.getByRole('button', { name: '确定' }).click()
  await vi.waitFor(() => expect(asked()).toHaveLength(2))
  ransactionRecordsTypeInfo.val('timeInfoData', { fitterStartMonth: '1', fitterEndMonth: 2 })
  await vi.waitFor(() => expect(asked()).toHaveLength(3))
  // The stored course doesn't narrow the first request. An empty mode is left out, while months
  // not yet set go out as bare keys.
  expect(asked()).toEqual([
    '',
    'type=vip&created_starttime&created_overtime',
    'type=vip&created_starttime=1&created_overtime=2',
  ])
})

// A price of 0 shows without minus or currency sign. 20 less 10.1 is the 9.90 paid. A coupon worth
// 0 counts as not used, and a record without use_coupon has no coupon line at all.
test.each([
  [{ price: 0, total_price: 0 }, '0', ['支付方式：无', '课程金额：￥0']],
  [
    {
      price: '9.90',
      total_price: 20,
      use_coupon: 1,
      coupon_discount_money: 10.1,
      pay_order: { type: 'iap' },
    },
    '-¥9.90',
    ['支付方式：苹果支付', '课程金额：￥20', '优惠券：￥10.1'],
  ],
  [
    { price: 5, total_price: 5, use_coupon: 1, coupon_discount_money: 0, pay_order: { type: 'cash' } },
    '-¥5',
    ['支付方式：', '课程金额：￥5', '未使用优惠券'],
  ],
])('the record of %j costs %s', async (record, price, details) => {
  answers['auth/user/order'] = { data: { list: [{ id: 1, ...record }], total: 1 } }
  const place = mount(TransactionRecords)
  await vi.waitFor(() => expect(place.querySelector('.price')?.textContent).toBe(price))
  const lines = [...place.querySelectorAll('li')].map(({ textContent }) => textContent)
  expect(lines).toEqual(['交易时间：', ...details])
})
