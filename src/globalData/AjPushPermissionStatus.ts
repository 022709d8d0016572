import { defineRecord } from '@/packages/global-data'

/** `cancel`: the user declined the app's own prompt to switch notifications on. */
export const AjPushPermissionStatus = defineRecord(
  'AjPushPermissionStatus',
  { cancel: false },
  { persistent: true },
)
