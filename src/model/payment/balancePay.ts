import { balanceClient } from '@/services/api/balanceClient'
import { isRefused, messageOf } from '@/services/envelope'
import type { PaymentRecord } from './payment'

/** Pays with the user's own gold beans, which the service keeps. */
export const BalancePay = {
  async getPayOrderInfo({ pay_code }: { pay_code?: string }): Promise<PaymentRecord> {
    const lost = { status: false, isUnknown: true }
    const answer = await balanceClient.balancePay({ pay_code }).catch(() => Promise.reject(lost))
    // There is no answer after a 403: the user is being logged out, which says enough.
    if (!answer) throw { status: false }
    if (isRefused(answer))
      throw { status: false, code: answer.code, describe: messageOf(answer) || '支付失败' }
    return { status: true }
  },
}
