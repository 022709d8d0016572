import { defineRecord } from '@/packages/global-data'

/**
 * Whose Apple's sales are, by the ids of users: the store itself knows its own customer only. `last` has tapped last;
 * each transaction keeps its buyer from the moment it was first heard of. Empty where nobody knows.
 */
export const IapBuyers = defineRecord<{ last: string; transactions: Record<string, string> }>(
  'IapBuyers',
  { last: '', transactions: {} },
  { persistent: true },
)
