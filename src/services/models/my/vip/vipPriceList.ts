import { id, listOf, Mappable, number, or, text, type ViewOf } from '@/packages/mappable'
import { amount, flag } from '@/services/models/fields'

/** A membership for sale. Amounts are shown as they are sent. */
export const vipPrice = new Mappable({
  id,
  type: text,
  name: text,
  status: number,
  order: number,
  num: number,
  content: text,
  description: text,
  money: amount,
  createdTime: number,
  updatedTime: number,
  mode: text,
  isShowOrgPrice: number,
  orgPrice: or<number | string>(''),
  platform: text,
  /** What Apple's store sells it as. */
  appleid: text,
  /** It renews itself, which its buyer agrees to at Alipay; Apple's store sees to that itself. */
  isConsecutive: flag,
})
export type VipPrice = ViewOf<typeof vipPrice>

export const vipPriceList = new Mappable({ list: listOf(vipPrice), total: number })
