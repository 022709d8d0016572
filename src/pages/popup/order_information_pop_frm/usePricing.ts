import { ref, shallowRef } from 'vue'
import type { Id } from '@/packages/mappable'
import type { OrderKind } from '@/scripts/payment/orderKinds'
import { attempt, resultOf, type Ending } from '@/scripts/request/call'
import type { CouponRecord } from '@/services/models/my/coupon/coupon'
import type { OrderAnswer, PlacedOrder } from '@/services/models/my/order/placedOrder'

interface Choice {
  count: number
  coupon?: CouponRecord
}
type State = Ending<unknown>['state']

const costOf = ({ order }: OrderAnswer) => Number(order?.price)

/** What an order costs with what its buyer chooses, and the order once it is placed. */
export function usePricing(kind: OrderKind, id: Id) {
  const answer = shallowRef<OrderAnswer>({})
  const choice = shallowRef<Choice>({ count: 1 })
  const isPricing = ref(false)
  /** What the price shown was asked for: a refused choice falls back to it. */
  let priced = choice.value
  let newest = 0

  const ask = (confirm: 0 | 1, { count, coupon } = choice.value, silent = false) => {
    const terms = { confirm, num: count, ...(coupon && { coupon_id: coupon.id }) }
    return attempt(kind.order(id, terms), { needs: ({ order }) => order, opensLogin: true, silent })
  }

  return {
    answer,
    choice,
    isPricing,

    /** Asks for the price of another choice. An answer that comes after a later question is ignored. */
    async price(change: Partial<Choice> = {}): Promise<State | undefined> {
      const own = ++newest
      choice.value = { ...choice.value, ...change }
      isPricing.value = true
      const ending = await ask(1)
      if (own !== newest) return undefined
      isPricing.value = false
      const sent = ending.state === 'done' ? ending.result.data : undefined
      if (sent?.order) {
        priced = choice.value
        answer.value = sent
      } else choice.value = priced
      return ending.state
    },

    /**
     * Gives up a coupon that has run out since it was chosen, and shows the price without it. To be called after a
     * refusal: with that coupon, the service would refuse whatever follows, too. Tells whether the coupon is gone.
     */
    async dropCoupon(): Promise<boolean> {
      const { count, coupon } = choice.value
      if (!coupon) return false
      const sent = resultOf(await ask(1, { count }, true))?.data
      // What is still offered was refused for another reason.
      if (!sent?.order || sent.can_use_coupons?.some(({ id: other }) => other === coupon.id)) return false
      priced = choice.value = { count }
      answer.value = sent
      return true
    },

    /**
     * Places the order as it is shown. Without an order in the answer, there is nothing to pay. `isAsShown`: it costs
     * what its buyer has seen.
     */
    async place(): Promise<{ state: State; order?: PlacedOrder; isAsShown: boolean }> {
      const shown = costOf(answer.value)
      const ending = await ask(0)
      const placed = ending.state === 'done' ? ending.result.data : undefined
      if (placed?.order) answer.value = placed
      const isAsShown = Object.is(costOf(answer.value), shown)
      return { state: ending.state, order: placed?.order ?? undefined, isAsShown }
    },
  }
}
