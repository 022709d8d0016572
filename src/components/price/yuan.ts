import type { Loose } from '@/packages/utils/readsAs'

/** An amount behind the sign of its currency, as the service sends it. */
export const yuan = (amount: Loose): string => `¥\u00a0${amount ?? ''}`
