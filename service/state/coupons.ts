import { allCoupons, type CouponKind, type Good, isGoodFor } from '../content/sales.ts'

/** One coupon that a user holds. */
export interface Coupon {
  id: number
  user: number
  kind: CouponKind
  from: number
  until: number
  /** Only an order that is paid uses a coupon up. */
  isUsed: boolean
}

/** 0 not yet used, 1 used, 99 expired. */
export type CouponStatus = 0 | 1 | 99

const cents = (amount: number) => Math.round(amount * 100) / 100

/** What the coupon takes off the amount; nothing when it isn't good for it. */
export function discountOf(kind: CouponKind, { lessons, id }: Good, amount: number) {
  const { full, off, rate = 1 } = kind
  if (!lessons || !isGoodFor(kind, lessons.kind, id) || amount < full) return 0
  return Math.min(amount, cents(off ?? amount * (1 - rate)))
}

/** Which coupons belong to whom. */
export class Coupons {
  private readonly all: Coupon[] = []

  constructor(private readonly now: () => number) {}

  give(user: number, kindId: number, from = this.now()): Coupon | undefined {
    const kind = allCoupons.find(({ id }) => id === kindId)
    if (!kind) return undefined
    const coupon = { id: 7101 + this.all.length, user, kind, from, until: from + kind.seconds, isUsed: false }
    this.all.push(coupon)
    return coupon
  }

  /** The user's coupons, the newest first. */
  of(user: number, status?: CouponStatus): Coupon[] {
    const own = this.all.filter((coupon) => coupon.user === user)
    return own.filter((coupon) => status === undefined || this.statusOf(coupon) === status).toReversed()
  }

  statusOf({ isUsed, until }: Coupon): CouponStatus {
    if (isUsed) return 1
    return until > this.now() ? 0 : 99
  }
}
