import { defineRecord } from '@/packages/global-data'

/** False once the user closed the medical-review notice. */
export const SetShowDescribeInfo = defineRecord(
  'SetShowDescribeInfo',
  { userSetIsShow: true },
  { persistent: true },
)
