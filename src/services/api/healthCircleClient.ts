/*
 * Builds the requests for health tests and for the page of a topic, which can be followed and
 * unfollowed on one path.
 */
import type { Id } from '@/packages/mappable'
import { get, postForm, remove } from '@/services/endpoints'

/**
 * A test is named by `id` in its detail, but by `test_activity_id` for its questions and answers.
 * The second type argument of `submitTestAnswer` describes the data that comes back, here a record
 * with an `id`.
 */
export const healthCircleClient = {
  getTestQuestionDetail: get<'id'>('test-activity/detail'),
  getTestQuestionList: get<'test_activity_id'>('test-activity/question'),
  submitTestAnswer: postForm<'test_activity_id' | 'answer', { id: Id }>('test-activity/answer-record'),
  getTopicContentInfo: get<'id'>('topic-tag/page-detail'),
  attentionThisTopic: postForm<'id'>('topic-tag/attention'),
  cancelAttentionThisTopic: remove<'id'>('topic-tag/attention'),
}
