import { defineRecord } from '@/packages/global-data'

/** When the loading overlay was last asked to open and to close, and the window whose page asked for it. */
export const ActionHandleStatus = defineRecord<{
  openLoadingPop: number | ''
  closeLoadingPop: number | ''
  loadingWindow: string
}>('ActionHandleStatus', { openLoadingPop: '', closeLoadingPop: '', loadingWindow: '' })
