/*
 * Hands an order to the native Alipay module and turns its result code into a payment record. Only
 * code 9000 resolves; other outcomes reject with a record whose status is false.
 */
import { callModule } from '@/model/tool/callModule'
import { shell } from '@/packages/shell'
import type { PaymentRecord } from './payment'

interface Ending {
  describe: string
  /** Alipay itself doesn't know whether the money went out. */
  isUnknown?: boolean
}

const endings = new Map<number, Ending>([
  [9000, { describe: '支付成功' }],
  [8000, { describe: '正在处理中，支付结果未知', isUnknown: true }],
  [4000, { describe: '订单支付失败' }],
  [5000, { describe: '重复请求' }],
  [6001, { describe: '用户中途取消支付操作' }],
  [6002, { describe: '网络连接出错', isUnknown: true }],
  [6004, { describe: '支付结果未知', isUnknown: true }],
])

export const AliPayPlus = {
  async getPayOrderInfo(payData: unknown): Promise<PaymentRecord> {
    const { code } = await callModule(shell.nativeModule('aliPayPlus')?.payOrder, {
      orderInfo: payData,
    }).catch(() => Promise.reject({ status: false }))
    // Number() also matches codes that come as text. A code missing from the map gets no
    // description.
    const record = { status: Number(code) === 9000, code, ...endings.get(Number(code)) }
    if (!record.status) throw record
    return record
  },
}
