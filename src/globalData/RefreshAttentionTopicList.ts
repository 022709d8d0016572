import { defineSignal } from '@/packages/global-data'

/** The user followed or unfollowed a topic. */
export const RefreshAttentionTopicList = defineSignal('RefreshAttentionTopicList')
