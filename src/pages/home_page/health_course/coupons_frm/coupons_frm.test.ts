/*
 * Checks the choice of a coupon: the page gets its list and a callback as parameters, shows each
 * coupon as an article, and answers a tap through the callback before it closes.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { mount } from '#tests/support/mount'
import { testShell } from '#tests/support/test_shell'
import { defineCallback } from '@/packages/remote-callback'
import CouponsFrame from './index.vue'

beforeEach(() => testShell().restart())

const couponOf = (id: number, dates: object = {}) => ({
  id,
  ...dates,
  coupon_group: {
    id: 1,
    name: '新人立减券',
    rule: {
      type: 'other',
      rule: { type: 'money', condition: [{ full: 100, res: 10 }], description: '限用一张' },
    },
  },
})
/**
 * Text without a zone is read as local time, so the day shown is the same wherever the test runs.
 * The result is in seconds.
 */
const noon = (text: string) => new Date(text).getTime() / 1000
/**
 * One date is a number and the other a string, and both have to be shown.
 */
const validity = {
  validity_start_date: noon('2026-03-01T12:00'),
  validity_over_date: String(noon('2026-03-31T12:00')),
}
/**
 * The second coupon starts at 0, which shows no validity at all.
 */
const couponsList = [couponOf(5, validity), couponOf(6, { validity_start_date: 0, validity_over_date: 9 })]

test('hands the tapped coupon back whole, once, and closes', async () => {
  const answered = vi.fn()
  const pageParam = { couponsList, callback: defineCallback(answered) }
  testShell().use({ pageParam: () => pageParam })
  const [first, second] = mount(CouponsFrame).querySelectorAll('article')
  expect(first?.textContent).toContain('有效期：2026.03.01-2026.03.31')
  expect(second?.textContent).not.toContain('有效期')
  second?.click()
  second?.click()
  await vi.waitFor(() => expect(testShell().calls('closeWindow')).toHaveLength(1))
  // One call despite two taps, with the coupon as it was given.
  expect(answered.mock.calls).toEqual([[couponsList[1]]])
})

test('stays open where nobody waits for a choice', async () => {
  testShell().use({ pageParam: () => ({ couponsList }) })
  mount(CouponsFrame).querySelector('article')?.click()
  // Closing may come with a delay, so the test waits before it counts.
  await new Promise((done) => setTimeout(done, 600))
  expect(testShell().calls('closeWindow')).toHaveLength(0)
})
