import { IapReceiptCache as stored, type StoredReceipt } from '@/globalData/iapReceiptCache'
import { UserToken } from '@/globalData/UserToken'
import { isSet } from '@/packages/utils/readsAs'
import { pause } from '@/packages/utils'
import { paymentClient } from '@/services/api/paymentClient'
import { isRefused } from '@/services/envelope'
import { isAwaited, isOwnSale, kindSold } from './iapBuyers'

/** The state of the queue or, right after a receipt was sent, what has become of that. */
const stages = {
  /** Nothing is waiting. */
  no: -1,
  start: 1,
  /** The receipt will be sent again, or is waiting for its turn. */
  underway: 2,
  /** Refused too often: it stays stored, for the next check. */
  stop: 3,
  /** Accepted. */
  end: 4,
} as const

export interface Stage {
  code: (typeof stages)[keyof typeof stages]
  status: keyof typeof stages
  transactionId?: string
}

const longestTry = 6
const rest = 2000

const lists = { '': 'receiptList', balance: 'balanceReceiptList', vip: 'vipReceiptList' } as const
export type ReceiptType = keyof typeof lists

/** Whether what was sold is of this kind, as far as anybody can tell. */
const mayBe = (kind: ReceiptType, sold?: string): boolean => sold === kind || sold === 'unclear'

/**
 * Whether the present user may have paid already: the store has not answered a tap, or the service not taken a receipt.
 * That may stand in any list: a page that opens takes whatever the store has sold meanwhile.
 */
export const hasOpenSale = (kind: ReceiptType): boolean =>
  isAwaited(kind) ||
  Object.entries(lists).some(([type, name]) =>
    (stored.val(name) ?? []).some(
      ({ transactionId }) => isOwnSale(transactionId) && mayBe(kind, kindSold(transactionId) ?? type),
    ),
  )

/** Takes a receipt out of a list, and tells whether it was still there. */
function takeOut(name: (typeof lists)[ReceiptType], transactionId: string): boolean {
  const list = stored.val(name) ?? []
  const left = list.filter((other) => other.transactionId !== transactionId)
  stored.val(name, left.length > 0 ? left : null)
  return left.length < list.length
}

async function isAccepted(receipt: string): Promise<boolean> {
  try {
    const answer = await paymentClient.applePayUpReceipt({ receipt })
    return Boolean(answer && !isRefused(answer) && isSet(answer.data?.status))
  } catch {
    return false
  }
}

/**
 * Sends the receipts of one kind of purchase until the service accepts them, each while its buyer is logged in. All
 * pages share the stored list, so it is read anew each time: a receipt is in it from its arrival until it is accepted.
 */
export class IapReceiptCache {
  /** How often each receipt was sent since the last check. */
  private sends = new Map<string, number>()
  private isHandle = false

  constructor(
    private readonly receiptType: ReceiptType,
    private readonly report: (stage: Stage) => void,
  ) {
    UserToken.watch(() => this.check())
  }

  add(receipt: StoredReceipt): void {
    const { transactionId } = receipt
    const isSame = (other: StoredReceipt) => other.transactionId === transactionId
    const own = lists[this.receiptType]
    const holder = Object.values(lists).find((name) => stored.val(name)?.some(isSame))
    if (holder && holder !== own) {
      // The store tells every page of every unfinished purchase: those of another kind have a queue of their own.
      if (!mayBe(this.receiptType, kindSold(transactionId))) return
      takeOut(holder, transactionId)
    }
    if (holder !== own) stored.val(own, [...this.list, receipt])
    this.check()
  }

  /** Sends whatever the user has bought, also what was refused too often before. */
  check(): void {
    this.sends = new Map()
    // What is being sent is not the present user's: its buyer has logged out, and waits for it no longer.
    if (!this.next()) this.tell(this.isHandle ? 'stop' : 'no')
    else if (this.isHandle) this.tell('underway')
    else void this.send()
  }

  private get list(): StoredReceipt[] {
    return stored.val(lists[this.receiptType]) ?? []
  }

  private tell(status: keyof typeof stages, transactionId?: string): void {
    this.report({ code: stages[status], status, ...(transactionId && { transactionId }) })
  }

  /** The receipt whose turn it is: those that were sent least often come first. */
  private next(): StoredReceipt | undefined {
    const sent = ({ transactionId }: StoredReceipt) => this.sends.get(transactionId) ?? 0
    return this.list
      .filter((receipt) => isOwnSale(receipt.transactionId) && sent(receipt) < longestTry)
      .sort((one, other) => sent(one) - sent(other))[0]
  }

  private async send(): Promise<void> {
    this.isHandle = true
    this.tell('start')
    for (let receipt = this.next(); receipt; receipt = this.next()) {
      const { transactionId } = receipt
      if (await isAccepted(receipt.receipt)) {
        // Another page may have sent it too, and told its user.
        if (takeOut(lists[this.receiptType], transactionId)) this.tell('end', transactionId)
      } else {
        const sends = (this.sends.get(transactionId) ?? 0) + 1
        this.sends.set(transactionId, sends)
        this.tell(sends < longestTry ? 'underway' : 'stop', transactionId)
      }
      if (this.next()) await pause(rest)
    }
    this.isHandle = false
  }
}
