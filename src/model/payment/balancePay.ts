import { balanceClient } from '@/services/api/balanceClient'
import { isRefused } from '@/services/envelope'
import type { PaymentRecord } from './payment'

/** Pays with the user's own gold beans, which the service keeps. */
export const BalancePay = {
  async getPayOrderInfo({ pay_code }: { pay_code?: string }): Promise<PaymentRecord> {
    const lost = { status: false, isUnknown: true }
    const answer = await balanceClient.balancePay({ pay_code }).catch(() => Promise.reject(lost))
    if (!answer || isRefused(answer)) throw { status: false, code: answer?.code }
    return { status: true }
  },
}
