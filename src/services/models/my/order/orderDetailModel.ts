import {
  id,
  listOf,
  made,
  Mappable,
  number,
  or,
  recordIn,
  recordOf,
  text,
  type ViewOf,
} from '@/packages/mappable'
import type { Loose } from '@/packages/utils/readsAs'
import { dateOf } from '@/services/models/dates'
import { amount, imageOf } from '@/services/models/fields'
import { payChannelTitles } from './payChannels'

const unknown = or('未知')
const time = dateOf('YYYY-MM-DD HH:mm')

const payOrder = new Mappable({
  type: made((type) => (type === null ? null : (payChannelTitles.get(type) ?? '苹果内购')), '未知'),
  successTime: time,
})

const course = new Mappable({
  applyNum: number,
  lecturer: recordOf(new Mappable({ name: unknown, title: unknown })),
})

/** What was bought: a course, a live, or the first of those in a package. */
const userOrder = new Mappable({
  liveId: id,
  purchaseDurationTitle: text,
  course: recordOf(course),
})

/** Somebody who has taken one of the gifts. */
const received = new Mappable({
  id,
  user: recordOf(new Mappable({ showname: unknown, avatarUrl: imageOf('o') })),
  receiveTime: time,
})

/** One order with all that its page tells. Amounts are shown as they are sent. */
export const OrderDetailModel = new Mappable({
  id,
  code: text,
  type: text,
  totalPrice: amount,
  price: amount,
  couponDiscountMoney: amount,
  orderName: unknown,
  imageUrl: imageOf('o'),
  buyNum: or<Loose>(0),
  /** Absent where nothing was to be paid. */
  payOrder: made((sent) => (recordIn(sent) ? payOrder.map(sent) : undefined)),
  userOrder: made((_sent, { live_order: live, course_order: course }) =>
    userOrder.map(recordIn(live) ?? recordIn(course)),
  ),
  /** Of a gift: 0 until all of it is given. */
  presentStatus: or<Loose>(0),
  orderPresentsReceivedRecords: listOf(received),
})
export type OrderDetailModel = ViewOf<typeof OrderDetailModel>
