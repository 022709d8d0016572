import { onAppear } from '@/scripts/window/onAppear'
import type { OrderResult } from './openOrder'

interface Reloads {
  /** Loads what the page shows of the thing. */
  reload: () => unknown
  /** The same after a payment that is certain, where the page does more then. */
  onPaid?: () => unknown
}

/**
 * What a page does with the result of an order: what is paid must not be offered again, also when that is confirmed
 * only after the order sheet has given up waiting.
 */
export function useOrderResult({ reload, onPaid = reload }: Reloads) {
  let mayBePaid = false
  onAppear(() => {
    if (mayBePaid) reload()
    mayBePaid = false
  })
  return ({ payResultStatusType }: OrderResult) => {
    mayBePaid = payResultStatusType !== 'success'
    if (!mayBePaid) onPaid()
  }
}
