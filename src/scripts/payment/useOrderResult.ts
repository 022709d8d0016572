import { PaidOrder } from '@/globalData/PaidOrder'
import { onSignal } from '@/packages/global-data'
import { isSet, type Loose } from '@/packages/utils/readsAs'
import { asUser } from '@/scripts/account/login'
import type { LoadedRecord } from '@/scripts/list/loadedRecord'
import { once } from '@/scripts/request/once'
import { onReturn } from '@/scripts/window/onAppear'
import type { OrderResult } from './openOrder'

interface Sold {
  /** `canView` is set when the user owns the thing. */
  record: Pick<LoadedRecord<{ canView?: Loose }>, 'value' | 'failed'>
  /** Loads the record, and whatever else the page shows of it. */
  reload: () => unknown
  /** Takes the place of `reload` after a payment that is certain, where more has to be loaded then. */
  onPaid?: () => unknown
}

/**
 * What a page does about an order of the thing that it sells, which must not be offered again once it is owned.
 * The payment may be confirmed only after the order sheet has given up waiting, or be made on another phone. So,
 * once the sheet was opened, the page loads anew at each return of its user, until the thing is theirs.
 */
export function useOrderResult({ record, reload, onPaid = reload }: Sold) {
  let wasWanted = false
  const isOwned = () => isSet(record.value?.canView)
  const mayBeOwned = () => wasWanted && !isOwned()
  onReturn(() => {
    if (mayBeOwned()) reload()
  })
  // Another page may have sold the same, or a package that holds it.
  onSignal(PaidOrder, () => {
    if (!isOwned()) reload()
  })
  return {
    hearResult(result: OrderResult) {
      wasWanted = true
      if (result.payResultStatusType === 'success') onPaid()
    },
    /**
     * Opens the order sheet. From the second time on it looks first whether the thing is owned by now. If so, or if that
     * can't be read, nothing opens.
     */
    sell: (open: () => unknown) =>
      once(useOrderResult, 'sell', () =>
        asUser(async () => {
          if (mayBeOwned()) {
            await reload()
            if (record.failed || !mayBeOwned()) return
          }
          wasWanted = true
          await open()
        }),
      ),
  }
}
