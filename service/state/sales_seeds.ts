import { allCoupons, goodOf } from '../content/sales.ts'
import type { Channel } from './ledger.ts'
import type { World } from './world.ts'

const day = 86_400

interface Purchase {
  channel?: Channel
  /** The place of a coupon among all kinds. */
  coupon?: number
  /** Bought as a gift: how many, and how many of them friends have taken. */
  gift?: number
  taken?: number
}
type Bought = [daysAgo: number, kind: 'course' | 'live' | 'vip' | 'wallet', id: number, how?: Purchase]

/** What the README's account has bought, of every sort that there is; the newest first. */
const history: Bought[] = [
  [1, 'wallet', 652, { channel: 'alipay' }],
  [2, 'course', 3011, { channel: 'alipay', gift: 1 }],
  [3, 'course', 3004, { channel: 'wxpay', coupon: 0 }],
  [4, 'course', 3022],
  [5, 'live', 4006, { channel: 'walletpay', gift: 2, taken: 1 }],
  [8, 'wallet', 653, { channel: 'wxpay' }],
  [9, 'live', 4010, { channel: 'wxpay', coupon: 4 }],
  [11, 'course', 3021],
  [16, 'course', 3001, { channel: 'wxpay', coupon: 7, gift: 3, taken: 2 }],
  [19, 'course', 3018, { channel: 'walletpay' }],
  [21, 'live', 3504, { channel: 'alipay', gift: 1, taken: 1 }],
  [26, 'live', 3505, { channel: 'wxpay' }],
  [28, 'course', 3029, { channel: 'alipay', gift: 2 }],
  [33, 'wallet', 654, { channel: 'alipay' }],
  [34, 'course', 3502, { channel: 'alipay', coupon: 5 }],
  [36, 'course', 3019],
  [40, 'course', 3501, { channel: 'wxpay', gift: 5, taken: 5 }],
  [44, 'live', 4024],
  [52, 'live', 4028, { channel: 'wxpay', gift: 1, taken: 1 }],
  [57, 'wallet', 651, { channel: 'iap' }],
  [60, 'course', 3016, { channel: 'walletpay' }],
  [63, 'course', 3017, { channel: 'alipay', gift: 8, taken: 8 }],
  [70, 'live', 4022],
  [75, 'live', 3505, { channel: 'wxpay', gift: 2 }],
  [82, 'wallet', 652, { channel: 'wxpay' }],
  [88, 'course', 3015],
  [96, 'course', 3010, { channel: 'walletpay', gift: 1, taken: 1 }],
  [103, 'wallet', 651, { channel: 'wxpay' }],
  [110, 'course', 3013, { channel: 'wxpay' }],
  [118, 'course', 3006, { channel: 'wxpay', gift: 4, taken: 3 }],
  [125, 'live', 4021],
  [131, 'wallet', 652, { channel: 'alipay' }],
  [140, 'course', 3502, { channel: 'alipay', gift: 1, taken: 1 }],
  [146, 'vip', 602, { channel: 'wxpay' }],
  [150, 'wallet', 653, { channel: 'iap' }],
  [163, 'course', 3009],
  [170, 'live', 4004, { channel: 'wxpay', gift: 1, taken: 1 }],
  [178, 'vip', 602, { channel: 'iap' }],
  [185, 'wallet', 651, { channel: 'wxpay' }],
  [204, 'wallet', 655, { channel: 'alipay' }],
  [231, 'wallet', 652, { channel: 'wxpay' }],
  [262, 'wallet', 651, { channel: 'wxpay' }],
  // Both were bought for a year, which is over.
  [396, 'course', 3020, { channel: 'wxpay' }],
  [402, 'course', 3025, { channel: 'alipay' }],
]

const kindAt = (place: number) => allCoupons[place]?.id ?? 0

/** The orders of the README's account, and its coupons: many to use, some used up with an order, some expired. */
export function seedSales({ accounts, coupons, ledger, now }: World): void {
  const [own, ...others] = accounts.all
  if (!own) return
  const { wallet } = own
  const friends = others.slice(4)
  for (const [daysAgo, kind, id, { channel, coupon, gift = 0, taken = 0 } = {}] of history.toReversed()) {
    const good = goodOf(kind, id)
    if (!good) throw new Error(`No ${kind} is sold as ${id}`)
    const time = new Date((now() - daysAgo * day) * 1000).setHours(8 + (id % 13), (id * 37) % 60, 0) / 1000
    const held = coupon === undefined ? undefined : coupons.give(own.id, kindAt(coupon), time - day)
    const terms = { coupon: held?.id, isGift: gift > 0, count: gift || 1 }
    const order = ledger.record(own, good, { time, channel, ...terms })
    for (const [place, { id: friend }] of friends.slice(0, taken).entries())
      ledger.receive(order, friend, Math.min(now(), time + (place + 1) * 5 * 3600))
  }
  // The orders above have filled the wallet: back to what the account is to have.
  own.wallet = wallet

  for (const place of [2, 0, 5, 3]) coupons.give(own.id, kindAt(place), now() - 90 * day)
  // The newest kinds are still to be claimed.
  for (const place of [0, 1, 2, 3, 4, 5, 6, 7, 8, 0, 1, 2, 3])
    coupons.give(own.id, kindAt(place), now() - (place % 5) * day)
}
