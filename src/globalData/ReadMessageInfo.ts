import { defineSignal } from '@/packages/global-data'

/** The messages of a category were marked read. */
export const ReadMessageInfo = defineSignal('ReadMessageInfo')
