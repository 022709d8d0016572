import type { Id } from '@/packages/mappable'
import { submit } from '@/scripts/request/call'
import { once } from '@/scripts/request/once'
import type { PlacedOrder } from '@/services/models/my/order/placedOrder'
import { orderKinds, type PayContentType } from './orderKinds'
import { tellNewPrice } from './tellNewPrice'

type LessonKind = Exclude<PayContentType, 'vip' | 'goldenBean'>

/**
 * Orders a free course or live, or one to give away. Gives the order once the service has it; a second tap until
 * then orders nothing. A page that gets none is out of date: the thing has a price by now, or is owned.
 */
export function orderFree(type: LessonKind, id: Id): Promise<Partial<PlacedOrder> | undefined> {
  const { order, isGift } = orderKinds[type]
  return once(orderFree, [type, id], async () => {
    const answer = await submit(order(id, { confirm: 0, ...(isGift && { num: 1 }) }), {
      // A gift is shared by its id.
      needs: ({ order: placed }) => !isGift || placed?.id,
      opensLogin: true,
    })
    // It has a price by now: the order is placed, but nobody has paid it.
    if (Number(answer?.data?.order?.price) > 0) return void tellNewPrice()
    return answer && { ...answer.data?.order }
  })
}
