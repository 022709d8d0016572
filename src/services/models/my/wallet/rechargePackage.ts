import { flag } from '@/services/models/fields'
import { id, listOf, Mappable, or, text, type ViewOf } from '@/packages/mappable'

/** Gold beans that are sold together. Amounts are shown as they are sent. */
const rechargePackage = new Mappable({
  id,
  price: or<number | string>(''),
  isShowOrgPrice: flag,
  orgPrice: or<number | string>(''),
  /** What Apple's store sells it as. */
  appleid: text,
})
export type RechargePackage = ViewOf<typeof rechargePackage>

export const rechargePackages = new Mappable({ list: listOf(rechargePackage) })
