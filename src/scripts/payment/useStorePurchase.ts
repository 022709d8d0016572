import type { Transaction } from '@/model/payment/iapPay'
import { hasOpenSale, type ReceiptType } from '@/model/payment/iapReceiptCache'
import { shell } from '@/packages/shell'
import { asUser, openLogin, updateUserStatus } from '@/scripts/account/login'
import { once } from '@/scripts/request/once'
import { messagePop } from '@/scripts/tool/messagePop'
import { tellPaid, wantsToPayAgain } from './openPayments'
import { PayOf } from './payFunc'

const overlayDelay = 300
const overlayRest = 1000

interface StorePurchase {
  /** On any other system, orders are placed and paid in the order sheet. */
  isInStore: boolean
  /** Buys one product. A tap does nothing while another purchase is under way. */
  buy(appleid: string): Promise<unknown>
}

/**
 * Buying in Apple's store, for the pages that sell gold beans and memberships. Purchases that an earlier visit left
 * open are completed too; `successText` learns whether the user has bought something during this one, and waits for
 * nothing more of its kind.
 */
export function useStorePurchase(
  payContentType: ReceiptType,
  successText: (hasBought: boolean) => string,
): StorePurchase {
  const isInStore = shell.device.systemType === 'ios'
  const config = { payContentType }
  let hasBought = false
  let isBusy = false
  let hasFailed = false
  let overlay: ReturnType<typeof setTimeout> | undefined

  // The overlay has no time limit: the user may take their time in the store's own dialogs.
  const openOverlay = () => messagePop.openLoading('', '', false, 'always')
  const cover = (delay = 0) => void (overlay ??= setTimeout(openOverlay, delay))

  function end() {
    clearTimeout(overlay)
    setTimeout(() => {
      overlay = undefined
      messagePop.closeLoading()
      isBusy = false
    }, overlayRest)
  }

  const reactions: Partial<Record<NonNullable<Transaction['type']>, (told: Transaction) => void>> = {
    queue: () => cover(),
    complete: end,
    finish({ sold }) {
      const isOther = sold !== payContentType && sold !== 'unclear'
      const ownText = successText(hasBought && !hasOpenSale(payContentType))
      messagePop.toast(isOther ? '订单恢复成功' : ownText)
      updateUserStatus()
      end()
    },
    wait() {
      messagePop.toast('订单确认中，请稍后查看')
      // If the login has ended, nobody gets what was paid for before the next one.
      if (isBusy) openLogin()
      end()
    },
    fail() {
      hasFailed = true
      hasBought = false
      messagePop.toast('支付失败，请重试')
      end()
    },
  }
  if (isInStore) PayOf.watchIapTransaction((told) => told.type && reactions[told.type]?.(told), config)

  /** Asks whoever may have paid already. What the service takes meanwhile is not sold again; what Apple refuses is. */
  async function isWantedAgain(): Promise<boolean> {
    hasFailed = false
    PayOf.sendReceipts()
    if (!(await wantsToPayAgain())) return false
    if (hasFailed || hasOpenSale(payContentType)) return true
    tellPaid()
    return false
  }

  return {
    isInStore,
    buy: (appleid) =>
      once(useStorePurchase, payContentType, async () => {
        if (isBusy || (hasOpenSale(payContentType) && !(await isWantedAgain()))) return
        await asUser(() => {
          isBusy = true
          hasBought = true
          cover(overlayDelay)
          PayOf.toPayOf('iap', { type: 'iap', appleid }, config)
        })
      }),
  }
}
