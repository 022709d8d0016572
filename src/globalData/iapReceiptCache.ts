import { defineRecord } from '@/packages/global-data'

/** What Apple's store has sold, and the service has not accepted yet. */
export interface StoredReceipt {
  transactionId: string
  receipt: string
}
type Stored = StoredReceipt[] | null

/** One list for each kind of purchase, gone when it is empty. */
export const IapReceiptCache = defineRecord<{
  receiptList: Stored
  balanceReceiptList: Stored
  vipReceiptList: Stored
}>('IapReceiptCache', { receiptList: null, balanceReceiptList: null, vipReceiptList: null })
