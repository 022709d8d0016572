/*
 * Builds the requests for two attention lists; only the one of topic tags declares paging.
 */
import { get, type Paging } from '@/services/endpoints'

export const attentionClient = {
  getAttentionList: get('app/attention'),
  getMySpecialAttentionTopicList: get<Paging>('auth/user/special-attention-topic-tag'),
}
