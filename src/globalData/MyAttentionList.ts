import { defineRecord } from '@/packages/global-data'

/** The follow state that a topic had before its follow button was tapped. */
export const MyAttentionList = defineRecord<{ storeStatus: number | string }>('MyAttentionList', {
  storeStatus: '',
})
