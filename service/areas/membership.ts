/*
 * Lists what membership offers, starts and stops its renewal, redeems codes and takes tips for
 * videos. Goods come from the sales content; orders and payments go through `world.ledger`, and
 * `world.marks` remembers which codes a user has redeemed.
 */
import { allCourses, allLives, allVideos } from '../content/catalog.ts'
import { goodOf, tipFor, tips, vipCodes } from '../content/sales.ts'
import type { Endpoints } from '../core/call.ts'
import { entryOf } from '../core/fields.ts'
import { find } from '../core/lists.ts'
import { missing, refuse } from '../core/refusal.ts'
import { courseFor, liveFor } from '../records/lessons.ts'
import { orderFor } from '../records/orders.ts'
import type { World } from '../state/world.ts'

/** What members have, how else than by an order one becomes a member, and tips for videos. */
export function membership(world: World): Endpoints {
  const { ledger, marks } = world
  return {
    'GET course/vip-course-discount-config': ({ visitor }) => {
      // The filter reads a field of the finished record, so courses must be shown before they are
      // filtered.
      const courses = allCourses.map(courseFor(world, visitor)).filter(({ is_vip_course: isVip }) => isVip)
      // At most one live is added, the first in the catalog with state 0; with none the list has
      // courses alone.
      const soon = allLives.filter(({ state }) => state === 0).slice(0, 1)
      const list = [...courses.slice(0, 5), ...soon.map(liveFor(world, visitor))]
      return { config: { mode: 'discount', discount: 0.5 }, list, total: list.length }
    },

    'POST vip/circle_agreement/param': (call) => {
      const good = goodOf('vip', call.number('vip_config_id')) ?? missing()
      if (call.text('pay_type') !== 'alipay') refuse('不支持的支付方式')
      // The order has to be placed first, since `begin` takes it and gives the word that ends the
      // address.
      return { param: `/service/sign/${ledger.begin(ledger.place(call.user, good))}` }
    },
    'POST auth/user/vip/cancle-auto-renew': ({ user }) => {
      user.vipRenews = false
      return null
    },
    'POST redeem': (call) => {
      const { user } = call
      // Typed codes are compared in capitals and without outer spaces: ` ab12 ` becomes `AB12`.
      // Keys of `vipCodes` must therefore be in capitals.
      const code = call.text('redeem_code').trim().toUpperCase()
      const packageId = entryOf(vipCodes, code) ?? refuse('兑换码无效，请核对后重试')
      // The mark is kept by user and package, not by code, so a second code for the same package
      // counts as used for that user.
      if (marks.flag('vip/code', user.id, packageId)) refuse('该兑换码已被使用')
      marks.set('vip/code', user.id, packageId, true)
      ledger.extendMembership(user, packageId)
      return null
    },

    'GET present-bean/config': () => ({ list: tips, total: tips.length }),
    'POST present-bean/order': (call) => {
      const { user } = call
      const video = find(allVideos, call.number('data_id'))
      // A chosen tip brings its own number of beans, and `num` is then ignored. The check below
      // covers both ways: 0 and 2.5 are refused, 1 is the least.
      const beans = call.has('config_id') ? find(tips, call.number('config_id')).num : call.number('num')
      if (!Number.isInteger(beans) || beans < 1) refuse('打赏额度有误')
      return { order: orderFor(world, user)(ledger.place(user, tipFor(video, beans))) }
    },
  }
}
