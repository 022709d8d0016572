import type { Id } from '@/packages/mappable'
import { openForAnswer } from '@/packages/remote-callback'
import { route } from '@/packages/route-func'
import { sellOnce } from './openPayments'
import type { PayContentType } from './orderKinds'

/** How a payment ended, as the order sheet tells whoever opened it. */
export interface OrderResult {
  orderCode?: string
  /** "fail" may still turn out to be paid: the confirmation can come late. */
  payResultStatusType: 'success' | 'fail'
}

/** Has the user order and pay one thing. Nothing is heard of a sheet that is closed without an order. */
export const openOrder = (
  type: PayContentType,
  id: Id,
  onResult?: (result: OrderResult) => void,
): Promise<void> =>
  sellOnce(type, id, () => {
    const order = { type, configId: id }
    if (onResult) openForAnswer('/order_information_pop', order, onResult)
    else route('/order_information_pop', order)
  })
