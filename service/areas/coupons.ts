/*
 * Lists the coupons a user holds, hands out new ones by offer or by code, and shows what a coupon
 * can be spent on. Kinds come from the catalogue and held coupons from world.coupons; `has`
 * connects them. Both ways of getting a coupon ask it before they give one, which keeps a user
 * from drawing the same kind twice.
 */
import { allCourses, allLives } from '../content/catalog.ts'
import { allCoupons, type CouponKind, isGoodFor, type LessonKind } from '../content/sales.ts'
import type { Call, Endpoints } from '../core/call.ts'
import { find, page } from '../core/lists.ts'
import { refuse } from '../core/refusal.ts'
import { courseFor, liveFor } from '../records/lessons.ts'
import { couponFor, couponKindFor } from '../records/orders.ts'
import type { CouponStatus } from '../state/coupons.ts'
import type { World } from '../state/world.ts'

/** The coupons that users hold, and those that they can still get. */
export function coupons(world: World): Endpoints {
  // Compares the kind, not the id of the held coupon itself, so one coupon of the kind is enough.
  const has = (call: Call, kind: CouponKind) =>
    world.coupons.of(call.user.id).some((coupon) => coupon.kind.id === kind.id)
  /** The newest offers come first; others are for those with a code only. */
  const offered = allCoupons.filter(({ code }) => !code).toReversed()

  // Free lessons are left out even where the coupon would cover them. The type parameter keeps the
  // lessons' own type, which courseFor and liveFor need.
  const boughtWith = <Lesson extends { id: number; price: number }>(
    call: Call,
    type: LessonKind,
    lessons: readonly Lesson[],
  ) => {
    // Searches all kinds, not just the offered ones, so holders of a coupon got by code can ask as
    // well.
    const kind = find(allCoupons, call.number('id'))
    return lessons.filter(({ id, price }) => price > 0 && isGoodFor(kind, type, id))
  }

  return {
    'GET auth/user/coupon': (call) => {
      // The text is tested rather than the number, so that '0' still filters by status 0 and only
      // an absent status lists without a filter.
      const status = call.text('status') ? (call.number('status') as CouponStatus) : undefined
      return page(call, world.coupons.of(call.user.id, status), couponFor(world))
    },
    'GET coupon-group': (call) =>
      page(call, offered, (kind) => ({ ...couponKindFor(kind), is_have: has(call, kind) })),
    'POST coupon-group/receive-coupon': (call) => {
      // Only open offers are searched: a kind that needs a code cannot be had by sending its id.
      const kind = find(offered, call.number('id'))
      if (has(call, kind)) refuse('您已领取过该优惠券')
      world.coupons.give(call.user.id, kind.id)
      return null
    },
    'GET coupon-group/limit-course': (call) =>
      page(call, boughtWith(call, 'course', allCourses), courseFor(world, call.visitor)),
    'GET coupon-group/limit-live': (call) =>
      page(call, boughtWith(call, 'live', allLives), liveFor(world, call.visitor)),
    'POST coupon/exchange': (call) => {
      // Input is trimmed and put in capitals, so codes in the catalogue must be in capitals: '
      // abc1 ' finds 'ABC1'. Testing `code` first keeps kinds without one from matching.
      const kind = allCoupons.find(({ code }) => code && code === call.text('code').trim().toUpperCase())
      if (!kind) return refuse('核销码无效，请核对后重新输入')
      if (has(call, kind)) refuse('该核销码已使用')
      world.coupons.give(call.user.id, kind.id)
      return null
    },
  }
}
