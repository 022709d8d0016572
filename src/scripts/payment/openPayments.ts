import { OpenPayments } from '@/globalData/OpenPayments'
import { PaidOrder } from '@/globalData/PaidOrder'
import { UserToken } from '@/globalData/UserToken'
import { signal, watchRecord } from '@/packages/global-data'
import type { Id } from '@/packages/mappable'
import { asUser, updateUserStatus } from '@/scripts/account/login'
import type { Popup } from '@/scripts/popup/usePopup'
import { once } from '@/scripts/request/once'
import { withOverlay } from '@/scripts/request/overlay'
import { messagePop } from '@/scripts/tool/messagePop'
import { onAppear } from '@/scripts/window/onAppear'
import type { PayContentType } from './orderKinds'
import { readOutcome } from './payFunc'

type Sold = PayContentType | 'tip'

/** A thing and its buyer. As a text, since links bring ids as texts and lists as numbers. Memberships are all the same. */
const saleOf = (type: Sold, id: Id) => [UserToken.val('userId'), type, type === 'vip' ? '' : id].join()

const openOrders = (sale: string): string[] =>
  Object.entries(OpenPayments.val('orders')).flatMap(([code, other]) => (other === sale ? [code] : []))

/** Orders that this page has begun to pay, or that its user was asked about before it opened. */
const known = new Set<string>()

/** To be called before the money can go out: the page may be gone before it hears how that has ended. */
export function notePayment(type: Sold, id: Id, code: string): void {
  known.add(code)
  OpenPayments.val('orders', { ...OpenPayments.val('orders'), [code]: saleOf(type, id) })
}

/** Forgets an order whose end is known. Whoever has paid it has given up what was open before for the same thing. */
export function endPayment(code: string, isPaid: boolean): void {
  const { [code]: sale, ...others } = OpenPayments.val('orders')
  const left = Object.entries(others).filter(([, other]) => !isPaid || other !== sale)
  OpenPayments.val('orders', Object.fromEntries(left))
}

/** Asks whoever may have paid already: only they know whether they have given that up. */
export const wantsToPayAgain = (): Promise<boolean> =>
  messagePop.agrees('提醒', '上一笔支付还在确认，要再付一次吗？')

export const tellPaid = (): void => messagePop.toast('上一笔订单已支付成功')

/**
 * Whether something may be sold as far as earlier payments for it go. If not, the user has been told why. Whoever agrees
 * to pay again may have taken their time: a payment that was confirmed meanwhile still counts.
 */
async function isForSale(sale: string, isAgreed = false): Promise<boolean> {
  const orders = openOrders(sale)
  if (!orders.length) return true
  const read = async (code: string) => {
    const type = (await readOutcome(code))?.type
    if (type === 'success' || type === 'fail') endPayment(code, type === 'success')
    return type
  }
  const types = await withOverlay(() => Promise.all(orders.map(read)))
  if (types.includes('success')) {
    tellPaid()
    updateUserStatus()
    signal(PaidOrder)
    return false
  }
  // Where the login has ended, a new one opens instead.
  if (types.includes(undefined)) return false
  if (isAgreed || !types.includes('undetermined')) return true
  return (await wantsToPayAgain()) && isForSale(sale, true)
}

/**
 * Starts a purchase by calling `sell`, but first looks at earlier payments for the same thing. These may be confirmed long
 * after their user has left: what is paid by now is not sold again, and where that is still open, the user is asked.
 * Whatever costs money is to be sold through here, except in Apple's store, for which `useStorePurchase` asks.
 */
export function sellOnce(type: Sold, id: Id, sell: () => unknown): Promise<void> {
  const sale = saleOf(type, id)
  return once(sellOnce, sale, async () => {
    if (await isForSale(sale)) await asUser(sell)
  })
}

/**
 * Closes a sheet when its user comes back from another window that has begun to pay for the same thing. It would sell that
 * once more unasked; the tap that opens the next sheet asks. Tells whether one has begun.
 */
export function closeIfSoldElsewhere(sheet: Pick<Popup, 'close'>, type: Sold, id: Id): () => boolean {
  const orders = () => openOrders(saleOf(type, id))
  let isSold = false
  orders().forEach((code) => known.add(code))
  // How that has ended doesn't matter, and may not be known for long.
  watchRecord(OpenPayments, () => (isSold ||= orders().some((code) => !known.has(code))))
  onAppear(() => isSold && sheet.close())
  return () => isSold
}
