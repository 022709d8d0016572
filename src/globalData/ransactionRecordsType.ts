import { defineRecord } from '@/packages/global-data'

export interface TransactionType {
  id: number | string
  title: string
  mode: string
  type: string
}

/** What the transaction records are narrowed to: one kind of transaction, one month (in seconds). */
export const ransactionRecordsTypeInfo = defineRecord<{
  baicslistTypeInfo: Partial<TransactionType>
  timeInfoData: { fitterStartMonth?: string; fitterEndMonth?: number }
}>('ransactionRecordsTypeInfo', { baicslistTypeInfo: {}, timeInfoData: {} })
