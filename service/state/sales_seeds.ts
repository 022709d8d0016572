import { allCoupons, goodOf } from '../content/sales.ts'
import { allCourses, allLives } from '../content/catalog.ts'
import type { World } from './world.ts'

const day = 86_400

/** The coupons of the README's account: many to use, some used up with an order, some expired. */
export function seedSales({ accounts, coupons, ledger, now }: World): void {
  const [own] = accounts.all
  if (!own) return
  const paidFor = [
    { good: goodOf('course', allCourses[3]?.id ?? 0), kind: 0, daysAgo: 3, isGift: false },
    { good: goodOf('live', allLives[9]?.id ?? 0), kind: 4, daysAgo: 9, isGift: false },
    { good: goodOf('course', allCourses[0]?.id ?? 0), kind: 7, daysAgo: 16, isGift: true },
  ]
  const kindAt = (place: number) => allCoupons[place]?.id ?? 0
  for (const { good, kind, daysAgo, isGift } of paidFor) {
    const time = now() - daysAgo * day
    const coupon = coupons.give(own.id, kindAt(kind), time - day)
    const count = isGift ? 3 : 1
    if (good) ledger.record(own, good, { time, channel: 'wxpay', coupon: coupon?.id, isGift, count })
  }
  for (const place of [2, 0, 5, 3]) coupons.give(own.id, kindAt(place), now() - 90 * day)
  const claimed = allCoupons.filter(({ code }) => !code)
  for (const [place, { id }] of [...claimed, ...claimed.slice(0, 4)].entries())
    coupons.give(own.id, id, now() - (place % 5) * day)
}
