/*
 * Pays through WeChat: asks the phone whether the app is installed, then hands it the order.
 * Either step that fails rejects with a `PaymentRecord`, not an `Error`.
 */
import { callModule } from '@/model/tool/callModule'
import { shell } from '@/packages/shell'
import type { PaymentRecord } from './payment'

const unpaid: PaymentRecord = { status: false }

export const WxPayPlus = {
  async getPayOrderInfo(payData: object): Promise<PaymentRecord> {
    const isInstalled = shell.nativeModule('wxPlus')?.isInstalled
    // A missing `wxPlus` module makes `callModule` reject, which counts as not installed.
    const { installed } = await callModule(isInstalled, undefined).catch(() => ({ installed: false }))
    if (!installed) throw { ...unpaid, installed: false, describe: '当前设备未安装微信客户端' }
    const orderInfo = await callModule(shell.nativeModule('wxPayPlus')?.payOrder, payData).catch(() =>
      Promise.reject(unpaid),
    )
    return { status: true, orderInfo }
  },
}
