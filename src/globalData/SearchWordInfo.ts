/*
 * Shares one search text between pages; it is empty at first.
 */
import { defineRecord } from '@/packages/global-data'

export const searchKeyWodsInfo = defineRecord('searchKeyWodsInfo', { keyWords: '' })
