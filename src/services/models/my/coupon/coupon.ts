import type { Id } from '@/packages/mappable'
import type { Loose } from '@/packages/utils/readsAs'

/** From how much on a coupon counts, and what it then brings: yuan off, or the share of the price that is paid. */
interface CouponCondition {
  full?: Loose
  res?: Loose
}

/** One kind of coupon, as the service sends it. */
export interface CouponGroup {
  id: Id
  name?: string
  /** Set when only some courses, or only some lives, can be bought with it. */
  limit_course?: Loose
  limit_live?: Loose
  /** The cards of the user's own coupons show only those of type "full_reduce". */
  rule?: {
    type?: string
    rule?: { type?: string; condition?: CouponCondition[] | null; description?: string } | null
  } | null
}

/** A kind of coupon that users can claim. */
export interface OfferedCoupon extends CouponGroup {
  /** The user holds one already. */
  is_have?: Loose
  validity_time_name?: string
}

/** One coupon that the user holds, as the service sends it. Dates are in seconds. */
export interface CouponRecord {
  id: Id
  /** 0 not yet used, 1 used, 99 expired. */
  status?: Loose
  coupon_group_id?: Id
  coupon_group?: CouponGroup | null
  validity_start_date?: number | string | null
  validity_over_date?: number | string | null
}
