import { isSet, type Loose } from '@/packages/utils/readsAs'
import type { LoadedRecord } from '@/scripts/list/loadedRecord'
import { once } from '@/scripts/request/once'
import { onReturn } from '@/scripts/window/onAppear'
import type { OrderResult } from './openOrder'

interface Sold {
  /** Set for whoever owns the thing. */
  record: Pick<LoadedRecord<{ canView?: Loose }>, 'value' | 'failed'>
  /** Loads the record, and whatever else the page shows of it. */
  reload: () => unknown
  /** The same after a payment that is certain, where the page does more then. */
  onPaid?: () => unknown
}

/**
 * What a page does about an order of the thing that it sells. What is owned must not be offered again, also when its
 * payment is confirmed only after the order sheet has given up waiting, or was made on another phone: once the sheet was
 * opened, the page looks until it sees the owner.
 */
export function useOrderResult({ record, reload, onPaid = reload }: Sold) {
  let wasWanted = false
  const mayBeOwned = () => wasWanted && !isSet(record.value?.canView)
  onReturn(() => {
    if (mayBeOwned()) reload()
  })
  return {
    hearResult({ payResultStatusType }: OrderResult) {
      wasWanted = true
      if (payResultStatusType === 'success') onPaid()
    },
    /** Opens the order sheet, but not once more for what turns out to be owned, or where nobody can say. */
    sell: (open: () => void) =>
      once(useOrderResult, 'sell', async () => {
        if (mayBeOwned()) {
          await reload()
          if (record.failed || !mayBeOwned()) return
        }
        wasWanted = true
        open()
      }),
  }
}
