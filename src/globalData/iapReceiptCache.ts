import { defineRecord } from '@/packages/global-data'

/** What Apple's store has sold, and the service has not accepted yet. */
export interface StoredReceipt {
  transactionId: string
  receipt: string
}
type Stored = StoredReceipt[] | null

/**
 * One list for each kind of purchase, absent when it is empty. `bought` is the kind that was bought last. Each
 * page that sells anything clears it when it opens. `askedBy` is the window in which it was. `pages` tells which kind
 * each window sells, also of those that have closed since.
 */
export const IapReceiptCache = defineRecord<{
  receiptList: Stored
  balanceReceiptList: Stored
  vipReceiptList: Stored
  bought: string | null
  askedBy: string | null
  pages: Record<string, string>
}>('IapReceiptCache', {
  receiptList: null,
  balanceReceiptList: null,
  vipReceiptList: null,
  bought: null,
  askedBy: null,
  pages: {},
})
