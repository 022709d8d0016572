import { defineSignal } from '@/packages/global-data'

/** A reply to a comment was sent, or the praise of a comment changed. */
export const CommentSuccessInfo = defineSignal('CommentSuccessInfo')
