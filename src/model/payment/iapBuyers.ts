import { IapBuyers } from '@/globalData/iapBuyers'
import { UserToken } from '@/globalData/UserToken'

export const notePurchase = (): void => IapBuyers.val('last', UserToken.val('userId'))

/** A sale may be confirmed when somebody else is logged in, and is told again until it is finished. */
export function noteSale(transactionId: string): void {
  const { last, transactions } = IapBuyers.val()
  if (!transactionId || Object.hasOwn(transactions, transactionId)) return
  IapBuyers.val('transactions', { ...transactions, [transactionId]: last })
}

/** Whoever sends a receipt gets what it paid for. */
export function isOwnSale(transactionId: string): boolean {
  const buyer = IapBuyers.val('transactions')[transactionId]
  return !buyer || buyer === UserToken.val('userId')
}
