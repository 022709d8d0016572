import { defineRecord } from '@/packages/global-data'

/** One tap to buy: by whom, what kind of thing, and when. */
export interface PurchaseTap {
  userId: string
  kind: string
  time: number
  /**
   * Absent while Apple's dialog is open for it. `late`: Apple has put it off until somebody else agrees. `unclear`:
   * of different things that were put off, one was sold or refused since, and Apple does not say which. `lost`: the app
   * was closed over the dialog, and something has been sold since.
   */
  state?: 'late' | 'unclear' | 'lost'
}

/**
 * Which user of the app has bought what in Apple's store, by their ids: the store knows its own customer only.
 * `open` are the taps that the store has not answered with a sale or a refusal, the latest last. `last` was sold a
 * membership last: only these renew. `transactions` keeps the buyer of each from the moment it was first heard of, or an
 * empty text where nobody knows. `kinds` keeps what kind of thing each has sold, where a tap has told:
 * "unclear" where it may have answered any of several.
 */
export const IapBuyers = defineRecord<{
  open: PurchaseTap[]
  last: string
  transactions: Record<string, string>
  kinds: Record<string, string> | null
}>('IapBuyers', { open: [], last: '', transactions: {}, kinds: null }, { persistent: true })
