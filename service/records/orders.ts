/*
 * Shapes orders and coupons for the app. orderFor writes what all orders share and spreads in what
 * partOf adds for the kind of good, under a key of its own such as course_order or live_order.
 * Bought courses and lives are shown through the makers of the lessons, and then covered with the
 * title, pictures and price of the good itself.
 */
import { allCourses, allLives } from '../content/catalog.ts'
import { type CouponKind, beanPackages } from '../content/sales.ts'
import type { Coupon } from '../state/coupons.ts'
import type { Order } from '../state/ledger.ts'
import type { World } from '../state/world.ts'
import { courseFor, liveFor } from './lessons.ts'
import { userFor, type Visitor } from './people.ts'

const day = 86_400

/**
 * A rate takes precedence over an amount off, both in the type and in res. Seconds are divided
 * into days for the text: 604,800 give 7天.
 */
export const couponKindFor = (kind: CouponKind) => ({
  id: kind.id,
  name: kind.name,
  limit_course: kind.courses ? 1 : 0,
  limit_live: kind.lives ? 1 : 0,
  rule: {
    type: kind.other ? 'offline' : 'full_reduce',
    rule: {
      type: kind.rate ? 'discount' : 'money',
      condition: [{ full: kind.full, res: kind.rate ?? kind.off }],
      description: kind.description,
    },
  },
  validity_time_name: `领取后${kind.seconds / day}天内有效`,
})

export const couponFor =
  ({ coupons }: World) =>
  (coupon: Coupon) => ({
    id: coupon.id,
    status: coupons.statusOf(coupon),
    coupon_group_id: coupon.kind.id,
    coupon_group: couponKindFor(coupon.kind),
    validity_start_date: coupon.from,
    validity_over_date: coupon.until,
  })

/** The part of an order that tells what was bought: only courses, lives and gold beans have one. */
function partOf(world: World, visitor: Visitor, { good, count, total, price, time }: Order): object {
  // Zero stands for no limit and reads 永久有效; 365 would read 购买后365天内有效.
  const days = good.lessons?.days ?? 0
  const bought = {
    id: good.id,
    num: count,
    unit_price: total / count,
    total_price: total,
    price,
    purchase_duration: days,
    purchase_duration_title: days ? `购买后${days}天内有效` : '永久有效',
    success_time: time,
  }
  // Wallet and bean orders are settled by their type before lessons are looked at; a wallet
  // package that isn't on sale counts 0 beans.
  const { type, lessons, id, name, picture } = good
  if (type === 'wallet')
    return { wallet_order: { num: beanPackages.find((beans) => beans.id === id)?.num ?? 0 } }
  if (type === 'present_bean') return { present_bean_order: { bean_num: price } }
  if (!lessons) return {}
  // Of a package, the first thing that it holds stands for the lecturer and the audience, and is what a tap opens.
  const ownFields = { title: name, logo_url: picture, main_logo_url: picture, price: good.price }
  if (lessons.kind === 'course') {
    // Filtering instead of finding leaves undefined when the catalogue has no such course;
    // spreading that adds nothing, so the order still shows the good's own fields.
    const course = allCourses.filter((one) => one.id === lessons.ids[0]).map(courseFor(world, visitor))[0]
    // The order of the spreads matters: ownFields must come last to cover the course's title and
    // price. course_id is the good's id, while the id within course stays that of the first one
    // held.
    return { course_order: { ...bought, course_id: id, course: { ...course, ...ownFields } } }
  }
  const live = allLives.filter((one) => one.id === lessons.ids[0]).map(liveFor(world, visitor))[0]
  const shown = { ...live, ...ownFields }
  // The same record goes out under both names, live and course.
  return { live_order: { ...bought, live_id: id, live: shown, course: shown } }
}

/**
 * The discount is rounded to cents, since floating point would show: 299 - 249.9 gives
 * 49.099999999999994, and is sent as 49.1. A gift has present_status 1 once at least as many have
 * received it as were bought. Receivers whose account is gone have null for a user.
 */
export const orderFor = (world: World, visitor: Visitor) => (order: Order) => {
  const { id, code, good, isGift, count, total, price, coupon, payment, receivers, state, time } = order
  const user = userFor(world, visitor)
  return {
    id,
    code,
    mode: isGift ? 'present' : 'general',
    type: good.type,
    status: state === 'success' ? 1 : 0,
    order_name: good.name,
    image_url: good.picture,
    buy_num: count,
    total_price: total,
    price,
    use_coupon: coupon ? 1 : 0,
    coupon_discount_money: Math.round((total - price) * 100) / 100,
    created_time: time,
    present_status: isGift && receivers.length >= count ? 1 : 0,
    pay_order: payment && { id, code, type: payment.channel, price, status: 1, success_time: payment.time },
    ...partOf(world, visitor, order),
    order_presents_received_records: receivers.map((one, index) => ({
      id: index + 1,
      order_id: id,
      user_id: one.user,
      user: user(world.accounts.byId(one.user)),
      receive_time: one.time,
    })),
  }
}
