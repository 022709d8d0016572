import type { Id, ServiceRecord } from '@/packages/mappable'
import type { Loose } from '@/packages/utils/readsAs'
import type { CouponRecord } from '@/services/models/my/coupon/coupon'

/** An order as the order calls answer it, priced or placed. Amounts are shown as they are sent. */
export interface PlacedOrder {
  id: Id
  code: string
  /** Before the coupon, and what is to be paid. */
  total_price?: number | string
  price?: number | string
  use_coupon?: Loose
  coupon_discount_money?: number | string
  live_order?: { purchase_duration_title?: string; live?: ServiceRecord } | null
  course_order?: { purchase_duration_title?: string; course?: ServiceRecord } | null
  /** What the service has booked for a video, which may differ from what was typed. */
  present_bean_order?: { bean_num?: number | string } | null
}

export interface OrderAnswer {
  order?: PlacedOrder | null
  /** The user's coupons that this order could take. */
  can_use_coupons?: CouponRecord[] | null
}
