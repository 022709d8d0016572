import { from, id, made, Mappable, or, text, type ViewOf } from '@/packages/mappable'
import { readsAs, type Loose } from '@/packages/utils/readsAs'
import { amount, imageOf } from '@/services/models/fields'

/** One of the user's orders in their list. Amounts are shown as they are sent. */
export const OrderModel = new Mappable({
  id,
  orderNumber: from('code', or('未知')),
  price: amount,
  mode: text,
  title: from('order_name', text),
  image: from('image_url', imageOf('o')),
  buyNum: or<Loose>('1'),
  /** Of a gift: 0 until all of it is given. */
  presentStatus: or<Loose>(0),
  presentStatusTitle: from(
    'present_status',
    made((status) => (status === null || readsAs(status as Loose, 0) ? '赠送中' : '赠送完成'), '赠送中'),
  ),
})
export type OrderModel = ViewOf<typeof OrderModel>
