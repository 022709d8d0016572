import { defineRecord } from '@/packages/global-data'

/**
 * Whose Apple's sales are, by the ids of users: the store itself knows its own customer only. `open` have tapped and wait
 * for its answer, which may take days, the last one last; `last` was sold something last. Each transaction keeps its buyer
 * from the moment it was first heard of. Empty where nobody knows.
 */
export const IapBuyers = defineRecord<{ open: string[]; last: string; transactions: Record<string, string> }>(
  'IapBuyers',
  { open: [], last: '', transactions: {} },
  { persistent: true },
)
