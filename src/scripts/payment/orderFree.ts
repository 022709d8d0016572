import type { Id } from '@/packages/mappable'
import { submit } from '@/scripts/request/call'
import { once } from '@/scripts/request/once'
import type { PlacedOrder } from '@/services/models/my/order/placedOrder'
import { orderKinds, type PayContentType } from './orderKinds'

type LessonKind = Exclude<PayContentType, 'vip' | 'goldenBean'>

/**
 * Orders a free course or live, or one to give away. Gives the order once the service has it; a second tap until then
 * orders nothing.
 */
export function orderFree(type: LessonKind, id: Id): Promise<Partial<PlacedOrder> | undefined> {
  const { order, isGift } = orderKinds[type]
  return once(orderFree, [type, id], async () => {
    const answer = await submit(order(id, { confirm: 0, ...(isGift && { num: 1 }) }))
    return answer && { ...answer.data?.order }
  })
}
