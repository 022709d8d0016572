import { defineRecord } from '@/packages/global-data'

/** Both fields are empty until the start page has looked at the connection for the first time. */
export const NetworkStatusModel = defineRecord<{ isOnline: boolean | ''; networkType: string }>(
  'NetworkStatusModel',
  { isOnline: '', networkType: '' },
  { persistent: true },
)
