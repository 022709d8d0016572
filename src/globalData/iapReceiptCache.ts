import { defineRecord } from '@/packages/global-data'

/** What Apple's store has sold, and the service has not accepted yet. */
export interface StoredReceipt {
  transactionId: string
  receipt: string
}
type Stored = StoredReceipt[] | null

/** The receipts that each kind of page has to send, and what the pages tell each other. Empty lists are absent. */
export const IapReceiptCache = defineRecord<{
  receiptList: Stored
  balanceReceiptList: Stored
  vipReceiptList: Stored
  /** The kind that was bought last, until another page opens that sells something. */
  bought: string | null
  /** The window in which it was bought. */
  askedBy: string | null
  /** The kind that each window sells, by the window's name. Windows that have closed stay in here. */
  pages: Record<string, string>
}>('IapReceiptCache', {
  receiptList: null,
  balanceReceiptList: null,
  vipReceiptList: null,
  bought: null,
  askedBy: null,
  pages: {},
})
