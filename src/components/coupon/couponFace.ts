import { yuan } from '@/components/price/yuan'
import type { CouponGroup } from '@/services/models/my/coupon/coupon'

export interface CouponFace {
  amount: string
  threshold: string
}

/** A coupon's discount, and the amount from which it applies; undefined if its rule names no discount. */
export function couponFace(group?: CouponGroup | null): CouponFace | undefined {
  const rule = group?.rule?.rule
  const { full, res } = rule?.condition?.[0] ?? {}
  if (res === undefined || res === null) return undefined
  const threshold = `满${full ?? 0}可用`
  if (rule?.type === 'money') return { amount: yuan(res), threshold }
  // The rate is the share that is paid. Ten times 0.57 is a little less than 5.7 to a computer.
  return { amount: `${Number((Number(res) * 10).toFixed(8))}折`, threshold }
}
