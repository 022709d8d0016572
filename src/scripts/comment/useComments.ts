import { onMounted } from 'vue'
import { CommentSuccessInfo } from '@/globalData/CommentSuccessInfo'
import { onSignal, type Signal } from '@/packages/global-data'
import type { Id } from '@/packages/mappable'
import { pagedList, type PagedList } from '@/scripts/list/pagedList'
import { performAction, type ThingAction } from '@/scripts/request/performAction'
import { comment, type Comment } from '@/services/models/home/comment/comment'
import { kindOf, type CommentKind } from './kinds'

export interface PraisedComment {
  id: Id
  isPraise?: number
}

type PraiseRules = Pick<ThingAction<unknown>, 'login' | 'overlay'>

/** Praises a comment, or takes the praise back. */
export function praiseComment(
  kind: CommentKind,
  { id, isPraise }: PraisedComment,
  rules: PraiseRules & { apply: (flag: 0 | 1) => void; signals?: readonly Signal[] },
): void {
  const requests = kindOf(kind).praise
  if (requests) performAction({ ...rules, undo: isPraise === 1, requests, params: { id } })
}

/** The comments on one thing, with some of the replies to each. */
export function comments(kind: CommentKind, id: Id): PagedList<Comment> {
  const { contentField, list, query, whole } = kindOf(kind)
  return pagedList({
    request: whole ? ({ limit: _limit, page: _page, ...params }) => list(params) : list,
    mapper: comment,
    query: () => ({ ...query, [contentField]: id }),
    pageSize: whole ? Infinity : 10,
    // Some totals count the replies, too: the list would never reach them, and never end.
    endsByShortPage: true,
  })
}

export interface Discussion {
  kind: CommentKind
  id: Id
  list: PagedList<Comment>
  praise(comment: PraisedComment): void
}

/** The comments below a page's thing. They load anew when a reply is sent, or a comment praised, on any page. */
export function useComments(kind: CommentKind, id: Id, praiseRules: PraiseRules = {}): Discussion {
  const list = comments(kind, id)
  onMounted(list.refresh)
  onSignal(CommentSuccessInfo, list.renew)
  return {
    kind,
    id,
    list,
    praise: (praised) =>
      praiseComment(kind, praised, {
        ...praiseRules,
        apply: (isPraise) => list.patch(praised.id, { isPraise }),
      }),
  }
}
