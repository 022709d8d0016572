/*
 * Prices, places and pays orders, and lists those of a user. An order is placed first and then
 * found again by its code; `POST pay` begins a payment and hands out a word for it. That word
 * comes back either in a report on the company's channel or, for gold beans, in `POST wallet/pay`,
 * and the ledger settles the order by it. All state lies in `world.ledger`; the handlers translate
 * between requests, ledger and records.
 */
import { beanPackages, type Good, goodOf, vipPackages } from '../content/sales.ts'
import type { Call, Endpoint, Endpoints } from '../core/call.ts'
import { entryOf } from '../core/fields.ts'
import { page } from '../core/lists.ts'
import { missing, refuse } from '../core/refusal.ts'
import { couponFor, orderFor } from '../records/orders.ts'
import type { World } from '../state/world.ts'

/** The address at which the company that makes a payment reports how it ended. */
const reportsTo = (channel: string) => `/api/common/v1/pay/notify/${channel}`

/** What the stand-in's store writes on a receipt. */
function readReceipt(text: string): { product?: string; transaction?: string } {
  try {
    return JSON.parse(Buffer.from(text, 'base64').toString()) as object
  } catch {
    // Text that cannot be parsed counts as a receipt with nothing on it; the handler then falls
    // back on its defaults, and the ledger decides.
    return {}
  }
}

/** Pricing, placing and paying orders. */
export function orders(world: World): Endpoints {
  const { ledger } = world

  /** With `confirm` 1 the order is only priced, with 0 it is placed. */
  const order =
    (idField: string, find: (id: number) => Good | undefined): Endpoint =>
    (call) => {
      const { user } = call
      const good = find(call.number(idField)) ?? missing()
      // `has` tells a missing `num` from one sent as 0: only the missing one becomes 1.
      const terms = {
        isGift: call.number('present') === 1,
        count: call.has('num') ? call.number('num') : 1,
        coupon: call.number('coupon_id'),
      }
      // Both ways give an order of the same shape, so the answer below is built alike for a mere
      // price and a placed order.
      const ordered = call.number('confirm')
        ? ledger.price(user, good, terms)
        : ledger.place(user, good, terms)
      return {
        order: orderFor(world, user)(ordered),
        can_use_coupons: ledger.usable(user, good, ordered.total).map(couponFor(world)),
      }
    }

  const reported =
    (channel: 'wxpay' | 'alipay'): Endpoint =>
    (call) => {
      // Any status other than 'success' is reported as a failure.
      ledger.report(call.text('word'), channel, call.text('status') === 'success')
      return null
    }

  /** What the phone's wallets are told of a payment; the user's own gold beans need no company. */
  const payData: Record<string, (call: Call) => object> = Object.fromEntries(
    ['wxpay', 'alipay', 'wallet'].map((channel) => [
      channel,
      (call: Call) => {
        // The code is looked up together with the user's id, so it has to belong to an order of
        // the one who pays.
        const wanted = ledger.byCode(call.user.id, call.text('code'))
        const word = ledger.begin(wanted)
        // The wallet needs only the word, which returns as `pay_code`. The other channels also get
        // the amount, the subject and the address for the report.
        if (channel === 'wallet') return { pay_code: word }
        return {
          pay: { amount: wanted.price, subject: wanted.good.name, word, notify_url: reportsTo(channel) },
        }
      },
    ]),
  )

  return {
    'POST course/order': order('course_id', (id) => goodOf('course', id)),
    'POST live/order': order('live_id', (id) => goodOf('live', id)),
    'POST vip/order': order('vip_config_id', (id) => goodOf('vip', id)),
    'POST wallet/order': order('config_id', (id) => goodOf('wallet', id)),

    'POST pay': (call) => (entryOf(payData, call.text('type')) ?? refuse('不支持的支付方式'))(call),
    'GET pay/result': (call) => ({ status: ledger.byCode(call.user.id, call.text('code')).state }),
    'POST wallet/pay': (call) => {
      ledger.payFromWallet(call.user, call.text('pay_code'))
      return null
    },
    'POST pay/notify/wxpay': reported('wxpay'),
    'POST pay/notify/alipay': reported('alipay'),
    'POST pay/notify/iap': (call) => {
      const { product = '', transaction = '' } = readReceipt(call.text('receipt'))
      return { status: ledger.redeemReceipt(call.user, product, transaction) ? 1 : 0 }
    },

    'GET vip/vip-config': () => ({ list: vipPackages, total: vipPackages.length }),
    'GET wallet/config': () => ({ list: beanPackages, total: beanPackages.length }),

    'GET auth/user/order': (call) => {
      const types = call.texts('type')
      // The range includes its start and excludes its end, so adjoining ranges never share an
      // order. An end of 0 means no end.
      const [from, until] = [call.number('created_starttime'), call.number('created_overtime') || Infinity]
      const show = orderFor(world, call.user)
      // Type and time are fields of the order itself, but `mode` and `present_status` exist only
      // on the record, so those filters come after `show`. They test the text, so that a
      // `present_status` sent as 0 still filters while an empty one does not.
      const asked = ledger
        .of(call.user.id)
        .filter(
          ({ good, time }) => (!types.length || types.includes(good.type)) && time >= from && time < until,
        )
        .map(show)
        .filter(({ mode }) => !call.text('mode') || mode === call.text('mode'))
        .filter(
          ({ present_status: state }) =>
            !call.text('present_status') || call.number('present_status') === state,
        )
      // The records are already finished, so `page` passes them on unchanged.
      return page(call, asked, (one) => one)
    },
    'GET auth/user/order/detail': (call) => {
      // The search covers only the user's own orders; another user's id ends as a missing order.
      const own = ledger.of(call.user.id).find(({ id }) => id === call.number('id'))
      return orderFor(world, call.user)(own ?? missing('订单不存在'))
    },
  }
}
