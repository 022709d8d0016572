import { AliPayPlus } from '@/model/payment/aliPay'
import { BalancePay } from '@/model/payment/balancePay'
import { IapPay, type IapConfig, type Transaction } from '@/model/payment/iapPay'
import type { PaymentRecord } from '@/model/payment/payment'
import { WxPayPlus } from '@/model/payment/wxPay'
import { pause } from '@/packages/utils'
import { openLogin, updateUserStatus } from '@/scripts/account/login'
import { attempt, resultOf } from '@/scripts/request/call'
import { messagePop } from '@/scripts/tool/messagePop'
import { paymentClient } from '@/services/api/paymentClient'
import type { PayChannel } from './orderKinds'

/** What has become of an order, as far as the service knows. */
export interface PayOutcome {
  status: boolean
  type: 'success' | 'fail' | 'undetermined'
  describe: string
}

const outcomes = {
  success: { status: true, type: 'success', describe: '支付成功' },
  fail: { status: false, type: 'fail', describe: '支付失败' },
  undetermined: { status: false, type: 'undetermined', describe: '订单确认中,请稍后查看' },
} satisfies Record<string, PayOutcome>

const pollRest = 2000

const askStatus = (code: string) =>
  attempt(paymentClient.checkPaymentResultStatus({ code }), { silent: true, opensLogin: true })

/** What the service says of an order's payment: "init" as long as that is open, and nothing if no answer came. */
const statusIn = (answer: Awaited<ReturnType<typeof askStatus>>) => resultOf(answer)?.data?.status

function outcomeOf(status: string | undefined): PayOutcome {
  if (status === 'success') return outcomes.success
  // Without an answer nobody knows: it may well be paid.
  return status && status !== 'init' ? outcomes.fail : outcomes.undetermined
}

/** How the payment of an order stands now. Absent where the login has ended: then a new one opens. */
export async function readOutcome(orderCode: string): Promise<PayOutcome | undefined> {
  const answer = await askStatus(orderCode)
  return answer.state !== 'done' && answer.needsLogin ? undefined : outcomeOf(statusIn(answer))
}

const channels = { wxpay: WxPayPlus, alipay: AliPayPlus, wallet: BalancePay }

let iap: IapPay | undefined
const iapModel = (config?: IapConfig) => (iap ??= new IapPay(config))

/** The one way in which pages pay. */
export const PayOf = {
  /**
   * Resolves once it is paid, and rejects with the record of a payment that isn't, or of which nobody knows. How
   * a purchase in Apple's store goes is told to `watchIapTransaction` alone.
   */
  toPayOf(
    payType: PayChannel | 'iap',
    payInfo: object,
    payConfig?: IapConfig,
  ): Promise<PaymentRecord> | void {
    return payType === 'iap'
      ? iapModel(payConfig).getPayOrderInfo(payInfo)
      : channels[payType].getPayOrderInfo(payInfo)
  },

  watchIapTransaction(callback: (transaction: Transaction) => void, config?: IapConfig): void {
    iapModel(config).watchIapReceiptWithRequestService(callback)
  },

  sendReceipts: () => iap?.sendReceipts(),

  /** Asks the service until it knows how the payment of an order ended. Rejects with any outcome but success. */
  async checkPaySuccess(orderCode: string, checkCount = 5): Promise<PayOutcome> {
    for (let attempt = 0; attempt <= checkCount; attempt++) {
      const status = statusIn(await askStatus(orderCode))
      if (status === 'success') return outcomes.success
      if (status !== 'init') throw outcomeOf(status)
      await pause(pollRest)
    }
    throw outcomes.undetermined
  },
}

/** Pays, and tells how far that is certain. After "unknown", only the service can say. */
export async function payBy(channel: PayChannel, payData: object): Promise<'paid' | 'unpaid' | 'unknown'> {
  try {
    return (await PayOf.toPayOf(channel, payData))?.status ? 'paid' : 'unpaid'
  } catch (record) {
    const { isUnknown, installed, describe } = (record ?? {}) as Partial<PaymentRecord>
    if (isUnknown) return 'unknown'
    // The user has read all other reasons in the payment company's app.
    if (describe && (channel === 'wallet' || installed === false)) messagePop.toast(describe)
    // The wallet may hold less than the record on this phone says. It gives no reason only where the login has ended.
    if (channel === 'wallet') (describe ? updateUserStatus : openLogin)()
    return 'unpaid'
  }
}
