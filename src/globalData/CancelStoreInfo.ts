import { defineSignal } from '@/packages/global-data'

/** Something was taken out of the user's collection. */
export const CancelStoreInfo = defineSignal('CancelStoreInfo')
