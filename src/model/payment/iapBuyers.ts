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

const isPutOff = ({ state }: PurchaseTap) => state === 'late' || state === 'unclear'

/**
 * The tap that the store has answered, and the others. It doesn't say which: the one its dialog is open for, else the
 * first of those that were put off, since mostly they are answered in their order. Where these sell different things, all
 * of them become unclear.
 */
function takeAnswered(): { tap?: PurchaseTap; others: PurchaseTap[] } {
  let taps = openTaps()
  const isLate = lastOf(taps)?.state !== undefined
  const putOff = taps.filter(isPutOff)
  if (isLate && putOff.some(({ kind, state }) => kind !== putOff[0]?.kind || state === 'unclear')) {
    taps = taps.map((tap) => (isPutOff(tap) ? { ...tap, state: 'unclear' } : tap))
  }
  const tap = (isLate && taps.find(isPutOff)) || lastOf(taps)
  return { tap, others: taps.filter((other) => other !== tap) }
}

/** Whether the store's dialog is open for the user who is logged in. */
export function isWaiting(): boolean {
  const last = lastOf(openTaps())
  return last?.userId === UserToken.val('userId') && !last.state
}

/** Whether the store may still sell such a thing to the present user, by an earlier tap. */
export const isAwaited = (wanted: string): boolean =>
  openTaps().some(
    ({ userId, kind, state }) =>
      userId === UserToken.val('userId') && state !== 'lost' && (kind === wanted || state === 'unclear'),
  )

/** Forgets a tap that has sold nothing. A sale that comes now answers another one. */
export const noteFailure = (): void => IapBuyers.val('open', takeAnswered().others)

/**
 * The store's dialog has closed, and the sale may still come: somebody else has to agree to it. Where no tap is left for
 * the dialog, what was sold meanwhile has answered another one.
 */
export function notePutOff(): void {
  const taps = openTaps()
  const last = taps.pop()
  if (last) IapBuyers.val('open', [...taps, { ...last, state: last.state ? 'unclear' : 'late' }])
}

/**
 * Keeps whose sale this is when it is first heard of: that of whoever has tapped, who may have logged out since. One
 * for which nobody has tapped renews the last membership. The store tells of each sale until it is finished.
 */
export function noteSale(transactionId: string): void {
  const { last, transactions, kinds } = IapBuyers.val()
  if (!transactionId || isOwnName(transactions, transactionId)) return
  const { tap, others } = takeAnswered()
  const buyer = tap?.userId ?? last
  IapBuyers.reset({
    open: others.map((other) => (isPutOff(other) ? other : { ...other, state: 'lost' })),
    last: tap?.kind === 'vip' ? buyer : last,
    transactions: { ...transactions, [transactionId]: buyer },
    kinds: { ...kinds, ...(tap && { [transactionId]: tap.state === 'unclear' ? tap.state : tap.kind }) },
  })
}

/** What kind of thing a sale is of, as far as the tap that it answers has told. It may be "unclear". */
export const kindSold = (transactionId: string): string | undefined => IapBuyers.val('kinds')?.[transactionId]

/** Whether the present user may send the receipt: the service gives what was paid for to whoever sends it. */
export function isOwnSale(transactionId: string): boolean {
  const buyer = IapBuyers.val('transactions')[transactionId]
  return !buyer || buyer === UserToken.val('userId')
}
