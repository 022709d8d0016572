import { defineRecord } from '@/packages/global-data'

/** A scanned VIP redemption code. */
export const VipScanInfo = defineRecord('VipScanInfo', { code: '' })
