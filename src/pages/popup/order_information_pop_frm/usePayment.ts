import { ref } from 'vue'
import type { Id } from '@/packages/mappable'
import { answerOpener, defineCallback } from '@/packages/remote-callback'
import { route } from '@/packages/route-func'
import { pause } from '@/packages/utils'
import { closeIfSoldElsewhere, endPayment, notePayment } from '@/scripts/payment/openPayments'
import type { PayChannel, PayContentType } from '@/scripts/payment/orderKinds'
import { payBy, PayOf, type PayOutcome } from '@/scripts/payment/payFunc'
import { tellNewPrice } from '@/scripts/payment/tellNewPrice'
import type { Popup } from '@/scripts/popup/usePopup'
import { attempt } from '@/scripts/request/call'
import { withOverlay } from '@/scripts/request/overlay'
import { messagePop } from '@/scripts/tool/messagePop'
import { onAppear, onReturn } from '@/scripts/window/onAppear'
import { paymentClient } from '@/services/api/paymentClient'
import { hasContent } from '@/services/envelope'
import type { PlacedOrder } from '@/services/models/my/order/placedOrder'
import type { usePricing } from './usePricing'

/** Milliseconds until the page with the result lies over the sheet. */
const resultTime = 800
/** How many milliseconds that page may take to come. */
const patience = 3000
/** Milliseconds for the answer of another app after the user has come back from it. */
const answerTime = 1000
/** Milliseconds until the overlay gives up. The sheet beneath it must not stay locked if the other app never opened. */
const overlayTime = 60_000

/** Places the order and pays it, once, however often its button is tapped. */
export function usePayment(
  popup: Popup,
  payContentType: PayContentType,
  configId: Id,
  pricing: Pick<ReturnType<typeof usePricing>, 'place' | 'dropCoupon'>,
) {
  const isSoldElsewhere = closeIfSoldElsewhere(popup, payContentType, configId)
  /** "over": this order can't be paid any more, and only closing is left. */
  const stage = ref<'choosing' | 'paying' | 'over'>('choosing')

  /**
   * Called if the user is back before the page with the result has shown: the sheet itself then has to say how the
   * payment ended, or the user might pay again.
   */
  let missResult = () => {}
  onAppear(() => missResult())

  /** Set while another app is paying, which may never answer if the user leaves it by the phone's own keys. */
  let lookAfter: (() => void) | undefined
  function lookAfterIn(time: number) {
    const own = lookAfter
    setTimeout(() => own === lookAfter && own?.(), time)
  }
  onReturn(() => lookAfterIn(answerTime))

  /**
   * Whenever the user may be back from the other app without its answer, lets them leave the sheet, and asks the
   * service. Resolves once that says that the order is paid.
   */
  const paidMeanwhile = (code: string, letGo: () => void) =>
    new Promise<PayOutcome>((tell) => {
      lookAfter = () => {
        letGo()
        PayOf.checkPaySuccess(code, 0)
          .catch(({ describe }: PayOutcome) => {
            // The app may have answered by now.
            if (lookAfter) messagePop.toast(describe)
            return PayOf.checkPaySuccess(code)
          })
          .then(tell, () => undefined)
      }
      lookAfterIn(overlayTime)
    })

  /** Answers the opener and opens the page with the result. Tells whether it came to be seen. */
  function showResult(
    channel: PayChannel,
    order: PlacedOrder,
    { status, type }: PayOutcome,
  ): Promise<boolean> {
    answerOpener({ orderCode: order.code, payResultStatusType: status ? 'success' : 'fail' })
    return new Promise((tell) => {
      missResult = () => tell(false)
      setTimeout(missResult, patience)
      route('/payment_result', {
        payType: channel,
        payContentType,
        orderCode: order.code,
        orderInfo: order,
        payStatusType: type,
        resultCallback: defineCallback(
          (answer?: { type?: string }) => answer?.type === 'closePop' && tell(true),
        ),
      })
    })
  }

  /**
   * Tells how the payment ended, and closes the sheet. Until then the sheet can't be left: the user would not hear
   * that it is paid, and might buy it again.
   */
  async function finish(channel: PayChannel, order: PlacedOrder, known?: PayOutcome): Promise<void> {
    const release = popup.hold()
    // The overlay was taken away when the user came back from the other app.
    if (stage.value === 'over' && !known) messagePop.openLoading()
    const outcome = known ?? (await PayOf.checkPaySuccess(order.code).catch((other: PayOutcome) => other))
    if (outcome.type !== 'undetermined') endPayment(order.code, outcome.status)
    const isShown = await showResult(channel, order, outcome)
    release()
    if (isShown) await pause(resultTime)
    else messagePop.toast(outcome.describe)
    popup.close()
  }

  /** After a refusal, which may have been for the coupon. */
  async function reviewCoupon(uncover: () => void): Promise<void> {
    if ((await pricing.dropCoupon()) && !popup.closing) {
      uncover()
      await tellNewPrice('优惠券已失效')
    }
    stage.value = 'choosing'
  }

  /** Stops after each step if the user has closed the sheet in the meantime: then nothing is paid. */
  async function run(channel: PayChannel, uncover: () => void): Promise<void> {
    const { state, order, isAsShown } = await pricing.place()
    if (popup.closing) return
    if (state === 'lost') return popup.closeAfterToast()
    if (!order) return reviewCoupon(uncover)
    // What costs nothing is complete once it is placed.
    if (Number(order.price) === 0) return finish(channel, order)
    if (!isAsShown) {
      uncover()
      await tellNewPrice()
      stage.value = 'choosing'
      return
    }

    const { code } = order
    const params = await attempt(paymentClient.getPayParametersByPayType({ code, type: channel }), {
      needs: (data) => hasContent({ data }),
      opensLogin: true,
    })
    if (popup.closing || isSoldElsewhere()) return popup.close()
    if (params.state !== 'done') {
      stage.value = params.state === 'refused' ? 'over' : 'choosing'
      return
    }

    const release = popup.hold()
    const letGo = () => {
      release()
      uncover()
      stage.value = 'over'
    }
    const { data } = params.result
    notePayment(payContentType, configId, code)
    const answer = payBy(channel, (data?.pay ?? data) as object)
    // For the wallet the service itself answers, and nobody leaves before that.
    const payment = await (channel === 'wallet' ? answer : Promise.race([answer, paidMeanwhile(code, letGo)]))
    lookAfter = undefined
    if (payment === 'unpaid') endPayment(code, false)
    if (popup.closing) return
    if (payment !== 'unpaid') return finish(channel, order, typeof payment === 'object' ? payment : undefined)
    release()
    popup.close()
  }

  /** Until it is done, nothing else can be chosen or paid. */
  async function alone(work: (uncover: () => void) => Promise<void>): Promise<void> {
    // Once the sheet is gone, nobody would uncover the page again.
    if (stage.value !== 'choosing' || popup.closing) return
    stage.value = 'paying'
    await withOverlay(work)
  }

  return {
    stage,
    pay: (channel: PayChannel) => alone((uncover) => run(channel, uncover)),
    reviewCoupon: () => alone(reviewCoupon),
  }
}
