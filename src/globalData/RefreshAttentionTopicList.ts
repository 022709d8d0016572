import { defineRecord } from '@/packages/global-data'

/** The user followed or unfollowed a topic. */
export const RefreshAttentionTopicList = defineRecord<{ timestamp: number | '' }>(
  'RefreshAttentionTopicList',
  { timestamp: '' },
)
