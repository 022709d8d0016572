import { defineRecord } from '@/packages/global-data'

/** A scanned coupon redemption code. */
export const ScanInfo = defineRecord('ScanInfo', { data: '' })
