import { defineRecord } from '@/packages/global-data'

/** When the loading overlay was last asked to open and to close. */
export const ActionHandleStatus = defineRecord<{ openLoadingPop: number | ''; closeLoadingPop: number | '' }>(
  'ActionHandleStatus',
  { openLoadingPop: '', closeLoadingPop: '' },
)
