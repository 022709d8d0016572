import { callModule } from '@/model/tool/callModule'
import { IapReceiptCache as stored } from '@/globalData/iapReceiptCache'
import { shell, type StoreEvent } from '@/packages/shell'
import { isOwnSale, isWaiting, kindSold, noteFailure, notePurchase, notePutOff, noteSale } from './iapBuyers'
import { IapReceiptCache, type ReceiptType, type Stage } from './iapReceiptCache'

/** What a page hears of a purchase. */
export interface Transaction {
  /** Apple has sold it: the event brought a receipt. */
  status: boolean
  /** The kind of thing that was sold, where a tap has told. Any page takes what the pages of its kind have missed. */
  sold?: string
  type?: 'queue' | 'complete' | 'fail' | 'resume' | 'wait' | 'finish' | 'noHave'
  describe?: string
}
type Ending = Omit<Transaction, 'status'>

/** What a page hears, by the number with which the store tells a transaction's state. */
const states: Ending[] = [
  { type: 'queue', describe: '等待中' },
  { type: 'complete', describe: '支付成功' },
  { type: 'fail', describe: '支付失败' },
  { type: 'resume', describe: '已恢复购买' },
  { type: 'wait', describe: '交易等待被确认' },
]
const [failed, putOff] = [2, 4]
/** What a page hears, by the stage of the queue that sends the receipts. */
const endings: Partial<Record<Stage['status'], Ending>> = {
  end: { type: 'finish', describe: '购买成功' },
  stop: { type: 'wait', describe: '订单确认中' },
}

export interface IapConfig {
  payContentType?: ReceiptType
}

/** Whether it was this page that asked for the latest purchase. */
const hasAsked = () => stored.val('askedBy') === shell.windowName

/** Buys in Apple's store, which exists on iPhones only. */
export class IapPay {
  private readonly cache?: IapReceiptCache
  private readonly accepted = new Set<string>()
  private tell: (transaction: Transaction) => void = () => {}

  private readonly kind: ReceiptType

  constructor({ payContentType = '' }: IapConfig = {}) {
    this.kind = payContentType
    if (shell.device.systemType !== 'ios') return
    stored.val('bought', null)
    // An earlier page may have had a window of the same name.
    if (hasAsked()) stored.val('askedBy', null)
    stored.val('pages', { ...stored.val('pages'), [shell.windowName]: payContentType })
    this.cache = new IapReceiptCache(payContentType, (stage) => this.hearStage(stage))
    this.cache.check()
  }

  watchIapReceiptWithRequestService(callback: (transaction: Transaction) => void): void {
    if (!this.cache) return callback({ status: false, type: 'noHave', describe: '不支持当前支付方式' })
    this.tell = callback
    const store = shell.nativeModule('iap')
    store?.setTransactionListener({ autoFinishTransaction: false }, (event) => event && this.hearStore(event))
  }

  /** Tries again to hand over what the service has refused too often. */
  sendReceipts(): void {
    this.cache?.check()
  }

  /** The outcome comes as events to `hearStore`. Only a purchase that cannot even begin fails here. */
  getPayOrderInfo({ appleid }: { appleid?: string }): void {
    stored.val('bought', this.kind)
    stored.val('askedBy', shell.windowName)
    notePurchase(this.kind)
    callModule(shell.nativeModule('iap')?.purchase, { productId: appleid }).catch(() =>
      this.hearStore({ state: failed }),
    )
  }

  /** The store tells all pages that are open, also those beneath the one in which something is bought. */
  private isLeftToOther(transactionId: string): boolean {
    const { bought, askedBy, pages } = stored.val()
    // It may answer an earlier tap than the last.
    const sold = kindSold(transactionId) ?? bought
    if (!sold) return false
    const open = shell.windows().map(({ name }) => name)
    const isLeftToAsker = !hasAsked() && open.some((name) => name === askedBy)
    if (sold === this.kind) return sold === bought && isLeftToAsker
    return isLeftToAsker || open.some((name) => pages[name] === sold)
  }

  private hearStore({ state, receipt, transactionId = '' }: StoreEvent): void {
    if (receipt) noteSale(transactionId)
    else if (hasAsked() && state === failed) noteFailure()
    else if (hasAsked() && state === putOff) notePutOff()
    if (this.isLeftToOther(transactionId)) return
    if (!receipt) this.tell({ status: false, ...states[state] })
    // The service has it already. The store may report a sale again before it hears that it is finished.
    else if (this.accepted.has(transactionId)) this.finish(transactionId)
    else if (!isOwnSale(transactionId)) this.leaveToBuyer()
    else this.cache?.add({ transactionId, receipt })
  }

  /**
   * Another user's sale: the store will tell of it again when its buyer has a page open. If it has come in answer
   * to the present user's tap, their own purchase is over.
   */
  private leaveToBuyer(): void {
    if (!hasAsked() || !isWaiting()) return
    noteFailure()
    this.tell({ status: true, ...endings.stop })
  }

  private hearStage({ status, transactionId }: Stage): void {
    if (status === 'no') return
    if (status === 'end' && transactionId) {
      this.accepted.add(transactionId)
      this.finish(transactionId)
    }
    this.tell({ status: true, sold: kindSold(transactionId ?? ''), ...endings[status] })
  }

  private finish(transactionId: string): void {
    callModule(shell.nativeModule('iap')?.finishTransaction, { transactionId }).catch(() => undefined)
  }
}
