/*
 * Maps each kind of thing that can be commented on to its service calls, so that the code for
 * listing, writing and praising is the same for all. Callers look a kind up with `kindOf` and
 * build their parameters from `contentField`.
 */
import { isOwnName } from '@/packages/utils/ownEntry'
import type { Answer } from '@/services/envelope'
import { homeClient } from '@/services/api/homeClient'

/**
 * Loosely typed, since the name of the id's parameter is known only from the table.
 */
type Request = (params: Record<string, unknown>) => Answer

interface Kind {
  /** The service's name for the id of what is commented on. */
  contentField: string
  list: Request
  /**
   * Sent along with the id: post 5 is asked for with `list_type: 'tree'` and `dynamic_id: 5`.
   */
  query?: Record<string, unknown>
  /** The service sends all comments at once. */
  whole?: boolean
  head: Request
  write: Request
  /**
   * The call that praises comes first, the one that takes it back second. Without the pair,
   * praising a comment does nothing.
   */
  praise?: readonly [Request, Request]
}

/** What users comment on, and the calls that belong to it. */
export const commentKinds = {
  healthyCircle: {
    contentField: 'dynamic_id',
    list: homeClient.getHealthyCircleCommentList,
    query: { list_type: 'tree' },
    head: homeClient.getHealthyCircleCommentDetail,
    write: homeClient.commentHealthyCircleInfo,
    praise: [homeClient.praiseHealthyCircleComment, homeClient.cancelpPraiseHealthyCircleComment],
  },
  news: {
    contentField: 'information_id',
    list: homeClient.getInformationCommentList,
    head: homeClient.getNewsCommentDetailInfo,
    write: homeClient.commentInformationInfo,
  },
  video: {
    contentField: 'video_id',
    list: homeClient.getVideoCommonList,
    head: homeClient.getCommentDetailInfo,
    write: homeClient.commentVideoInfo,
    praise: [homeClient.praiseVideoComment, homeClient.cancelPraiseVideoComment],
  },
  courseSection: {
    contentField: 'course_section_id',
    list: homeClient.getCourseSectionCommentList,
    query: { list_type: 'tree' },
    whole: true,
    head: homeClient.getCourseSectionCommentDetailInfo,
    write: homeClient.commentCourseSectionInfo,
  },
} satisfies Record<string, Kind>

export type CommentKind = keyof typeof commentKinds
/**
 * Returning `Kind` lets callers read `praise` or `whole` from kinds that leave them out.
 */
export const kindOf = (kind: CommentKind): Kind => commentKinds[kind]
/**
 * Narrows a value of unknown origin before it goes to `kindOf`, which has no entry to give for
 * other names.
 */
export const isCommentKind = (kind: unknown): kind is CommentKind => isOwnName(commentKinds, kind)
