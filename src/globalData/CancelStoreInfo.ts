import { defineRecord } from '@/packages/global-data'

/** Something was taken out of the user's collection. */
export const CancelStoreInfo = defineRecord<{ timestamp: number | '' }>('CancelStoreInfo', { timestamp: '' })
