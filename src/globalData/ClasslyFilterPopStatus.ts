import { defineRecord } from '@/packages/global-data'

/** Writing false closes an open filter popup. */
export const ClasslyFilterPopStatus = defineRecord('ClasslyFilterPopStatus', { status: false })
