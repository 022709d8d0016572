import { IapBuyers } from '@/globalData/iapBuyers'
import { UserToken } from '@/globalData/UserToken'
import { lastOf } from '@/packages/utils/lastOf'
import { isOwnName } from '@/packages/utils/ownEntry'

export const notePurchase = (): void =>
  IapBuyers.val('open', [...IapBuyers.val('open'), UserToken.val('userId')])

/** Whether the user who is logged in was the last to tap, and the store has not answered yet. */
export const isWaiting = (): boolean => lastOf(IapBuyers.val('open')) === UserToken.val('userId')

/** Forgets the last tap, which has sold nothing. A sale that comes now answers an earlier one. */
export const noteFailure = (): void => IapBuyers.val('open', IapBuyers.val('open').slice(0, -1))

/**
 * Keeps whose sale this is when it is first heard of: that of the last to tap, who may have logged out since. One
 * for which nobody has tapped renews what was sold last. The store tells of each sale until it is finished.
 */
export function noteSale(transactionId: string): void {
  const { open, last, transactions } = IapBuyers.val()
  if (!transactionId || isOwnName(transactions, transactionId)) return
  const buyer = lastOf(open) ?? last
  IapBuyers.reset({
    open: open.slice(0, -1),
    last: buyer,
    transactions: { ...transactions, [transactionId]: buyer },
  })
}

/** Whether the present user may send the receipt: the service gives what was paid for to whoever sends it. */
export function isOwnSale(transactionId: string): boolean {
  const buyer = IapBuyers.val('transactions')[transactionId]
  return !buyer || buyer === UserToken.val('userId')
}
