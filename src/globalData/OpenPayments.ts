import { defineRecord } from '@/packages/global-data'

/**
 * Payments that were begun on this phone and may still be confirmed: what each order sells, and to which user, by the
 * order's code.
 */
export const OpenPayments = defineRecord<{ orders: Record<string, string> }>(
  'OpenPayments',
  { orders: {} },
  { persistent: true },
)
