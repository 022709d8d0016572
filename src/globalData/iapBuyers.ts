import { defineRecord } from '@/packages/global-data'

/**
 * Which user of the app has bought what in Apple's store, by their ids: the store knows its own customer only.
 * `open` are those who have tapped to buy and wait for the store's answer, the last to tap last; it may take
 * days. `last` was sold something last. `transactions` keeps the buyer of each from the moment it was first heard
 * of, or an empty text where nobody knows.
 */
export const IapBuyers = defineRecord<{ open: string[]; last: string; transactions: Record<string, string> }>(
  'IapBuyers',
  { open: [], last: '', transactions: {} },
  { persistent: true },
)
