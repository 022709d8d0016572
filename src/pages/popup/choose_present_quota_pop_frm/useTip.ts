import { ref } from 'vue'
import type { Id } from '@/packages/mappable'
import { updateUserStatus } from '@/scripts/account/login'
import { affords } from '@/scripts/payment/affords'
import { closeIfSoldElsewhere, endPayment, notePayment } from '@/scripts/payment/openPayments'
import { PayOf, type PayOutcome } from '@/scripts/payment/payFunc'
import { tellNewPrice } from '@/scripts/payment/tellNewPrice'
import type { Popup } from '@/scripts/popup/usePopup'
import { attempt, submit } from '@/scripts/request/call'
import { messagePop } from '@/scripts/tool/messagePop'
import { homeClient } from '@/services/api/homeClient'
import { myClient } from '@/services/api/myClient'

/** One of the amounts that the service offers, or an amount of the user's own. */
type Amount = { config_id: Id } | { num: number }

/** Gives beans from the wallet to a video, one tip at a time. `reload` shows what the service's amounts are by now. */
export function useTip(popup: Popup, videoId: Id, reload: () => Promise<unknown>) {
  const isGivenElsewhere = closeIfSoldElsewhere(popup, 'tip', videoId)
  const isPaying = ref(false)

  /** Pays, and tells how that ended; undefined after a refusal, of which the user has then been told. */
  async function pay(pay_code: unknown, code: string): Promise<PayOutcome['type'] | undefined> {
    const payment = await attempt(myClient.goldenBeanPay({ pay_code }), { silent: true, opensLogin: true })
    if (payment.state === 'done') return 'success'
    // The login that opens says enough: nothing was paid.
    if (payment.needsLogin) return undefined
    const ending =
      payment.state === 'refused'
        ? { type: undefined, describe: payment.reason || '支付失败' }
        : await PayOf.checkPaySuccess(code).catch((outcome: PayOutcome) => outcome)
    if (ending.type !== 'success') messagePop.toast(ending.describe)
    return ending.type
  }

  /** Stops after each step if the user has closed the sheet in the meantime: then nothing is given. */
  async function run(amount: Amount, beans: number): Promise<void> {
    const isPayable = await affords(beans)
    if (isPayable === false) messagePop.toast('您的账户余额不足')
    if (!isPayable || popup.closing) return
    const placed = await submit(homeClient.presentGoldBean({ confirm: 0, data_id: videoId, ...amount }), {
      needs: ({ order }) => order?.code,
      opensLogin: true,
    })
    const order = placed?.data?.order
    if (!order || popup.closing) return
    if (Number(order.price) > beans) {
      await reload()
      return tellNewPrice()
    }
    const { code, present_bean_order: gift } = order
    const params = await submit(myClient.getPayOrderInfo({ code, type: 'wallet' }), {
      needs: ({ pay_code }) => pay_code,
      opensLogin: true,
    })
    if (!params || popup.closing) return
    if (isGivenElsewhere()) return popup.close()

    // A user who left now would not hear that it is paid, and might give once more.
    const release = popup.hold()
    notePayment('tip', videoId, code)
    const ending = await pay(params.data?.pay_code, code)
    if (ending !== 'undetermined') endPayment(code, ending === 'success')
    release()
    updateUserStatus()
    if (ending === 'success') {
      messagePop.toast('赠送成功')
      popup.answer(gift?.bean_num)
    } else if (ending === 'undetermined') popup.close()
  }

  return {
    isPaying,
    async give(amount: Amount, beans: number): Promise<void> {
      if (isPaying.value) return
      isPaying.value = true
      await run(amount, beans).finally(() => (isPaying.value = false))
    },
  }
}
