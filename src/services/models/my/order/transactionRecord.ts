import type { Id } from '@/packages/mappable'
import type { Loose } from '@/packages/utils/readsAs'

/** One of the user's orders, as the service sends it. Amounts are shown as they are sent, times are in seconds. */
export interface TransactionRecord {
  id: Id
  code?: string
  mode?: string
  type?: string
  order_name?: string
  price?: Loose
  total_price?: Loose
  use_coupon?: Loose
  coupon_discount_money?: Loose
  created_time?: Loose
  /** Absent where nothing was to be paid. */
  pay_order?: { type?: string } | null
  /** What a recharge has brought. */
  wallet_order?: { num?: Loose } | null
}

export const transactionRecord = { map: (data: unknown) => data as TransactionRecord }
