import { IapBuyers } from '@/globalData/iapBuyers'
import { UserToken } from '@/globalData/UserToken'

export const notePurchase = (): void =>
  IapBuyers.val('open', [...IapBuyers.val('open'), UserToken.val('userId')])

/** The last tap was the user's, and the store has not answered it. */
export const isWaiting = (): boolean => IapBuyers.val('open').at(-1) === UserToken.val('userId')

/** The last tap has sold nothing: what comes now is somebody else's again. */
export const noteFailure = (): void => IapBuyers.val('open', IapBuyers.val('open').slice(0, -1))

/**
 * A sale may be confirmed when somebody else is logged in, and is told again until it is finished. One that nobody has
 * tapped for renews what was sold before.
 */
export function noteSale(transactionId: string): void {
  const { open, last, transactions } = IapBuyers.val()
  if (!transactionId || Object.hasOwn(transactions, transactionId)) return
  const buyer = open.at(-1) ?? last
  IapBuyers.reset({
    open: open.slice(0, -1),
    last: buyer,
    transactions: { ...transactions, [transactionId]: buyer },
  })
}

/** Whoever sends a receipt gets what it paid for. */
export function isOwnSale(transactionId: string): boolean {
  const buyer = IapBuyers.val('transactions')[transactionId]
  return !buyer || buyer === UserToken.val('userId')
}
