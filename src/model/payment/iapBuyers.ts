import { IapBuyers, type PurchaseTap } from '@/globalData/iapBuyers'
import { UserToken } from '@/globalData/UserToken'
import { lastOf } from '@/packages/utils/lastOf'
import { isOwnName } from '@/packages/utils/ownEntry'

/**
 * Milliseconds in which the store answers a tap. Whoever has to agree to a child's purchase has a day for it. What is
 * open for longer was cancelled while no page could hear of it, and must not claim what others have bought.
 */
const answerTime = 2 * 24 * 60 * 60 * 1000

/** The taps that the store may still answer: none that an earlier version has kept, without their time. */
const openTaps = (): PurchaseTap[] =>
  IapBuyers.val('open').filter(({ time }) => Date.now() - time < answerTime)

export const notePurchase = (kind: string): void =>
  IapBuyers.val('open', [...openTaps(), { userId: UserToken.val('userId'), kind, time: Date.now() }])

/** Whether the user who is logged in was the last to tap, and the store has not answered yet. */
export const isWaiting = (): boolean => lastOf(openTaps())?.userId === UserToken.val('userId')

/** Whether the store may still answer a tap of the present user's for such a thing. */
export const isAwaited = (wanted: string): boolean =>
  openTaps().some(({ userId, kind }) => userId === UserToken.val('userId') && kind === wanted)

/** Forgets the last tap, which has sold nothing. A sale that comes now answers an earlier one. */
export const noteFailure = (): void => IapBuyers.val('open', openTaps().slice(0, -1))

/**
 * Keeps whose sale this is when it is first heard of: that of the last to tap, who may have logged out since. One
 * for which nobody has tapped renews the last membership. The store tells of each sale until it is finished.
 */
export function noteSale(transactionId: string): void {
  const { last, transactions, kinds } = IapBuyers.val()
  if (!transactionId || isOwnName(transactions, transactionId)) return
  const taps = openTaps()
  const tap = lastOf(taps)
  const buyer = tap?.userId ?? last
  IapBuyers.reset({
    open: taps.slice(0, -1),
    last: tap?.kind === 'vip' ? buyer : last,
    transactions: { ...transactions, [transactionId]: buyer },
    kinds: { ...kinds, ...(tap && { [transactionId]: tap.kind }) },
  })
}

/** What kind of thing a sale is of, as far as the tap that it answers has told. */
export const kindSold = (transactionId: string): string | undefined => IapBuyers.val('kinds')?.[transactionId]

/** Whether the present user may send the receipt: the service gives what was paid for to whoever sends it. */
export function isOwnSale(transactionId: string): boolean {
  const buyer = IapBuyers.val('transactions')[transactionId]
  return !buyer || buyer === UserToken.val('userId')
}
