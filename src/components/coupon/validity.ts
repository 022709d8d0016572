import dayjs from 'dayjs'
import type { CouponRecord } from '@/services/models/my/coupon/coupon'

/** When a coupon can be used; an end that is not set is left out. */
export function validityOf({ validity_start_date, validity_over_date }: CouponRecord): string {
  const [start, end] = [validity_start_date, validity_over_date].map((seconds) =>
    Number(seconds) ? dayjs.unix(Number(seconds)).format('YYYY.MM.DD') : '',
  )
  if (start && end) return `有效期：${start}-${end}`
  if (start) return `有效开始期：${start}`
  return end ? `有效截止期：${end}` : ''
}
