import { defineRecord } from '@/packages/global-data'

/** A comment on a post, course section, news item or video was sent. */
export const CommentResourseDetailInfo = defineRecord<{ timestamp: number | '' }>(
  'CommentResourseDetailInfo',
  { timestamp: '' },
)
