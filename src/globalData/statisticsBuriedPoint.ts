import { defineRecord } from '@/packages/global-data'

/** When the day's first start was last reported. */
export const StatisticsBuriedPoint = defineRecord<{ uvBuriedPointTimestamp: number | '' }>(
  'StatisticsBuriedPoint',
  { uvBuriedPointTimestamp: '' },
  { persistent: true },
)
