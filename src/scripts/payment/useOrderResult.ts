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
 * What a page does about an order of the thing that it sells. What is paid must not be offered again, also when that is
 * confirmed only after the order sheet has given up waiting: from an order on, the page looks until it sees the owner.
 */
export function useOrderResult({ record, reload, onPaid = reload }: Sold) {
  let isOrdered = false
  const mayBePaid = () => isOrdered && !isSet(record.value?.canView)
  onReturn(() => {
    if (mayBePaid()) reload()
  })
  return {
    hearResult({ payResultStatusType }: OrderResult) {
      isOrdered = true
      if (payResultStatusType === 'success') onPaid()
    },
    /** Goes on to the next order, unless the last one turns out to be paid, or nobody can say. */
    sell: (open: () => void) =>
      once(useOrderResult, 'sell', async () => {
        if (mayBePaid()) {
          await reload()
          if (record.failed || !mayBePaid()) return
        }
        open()
      }),
  }
}
