import { defineSignal } from '@/packages/global-data'

/** A comment on a post, course section, news item or video was sent. */
export const CommentResourseDetailInfo = defineSignal('CommentResourseDetailInfo')
