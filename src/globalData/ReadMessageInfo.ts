import { defineRecord } from '@/packages/global-data'

/** The messages of a category were marked read. */
export const ReadMessageInfo = defineRecord<{ timestamp: number | '' }>('ReadMessageInfo', { timestamp: '' })
