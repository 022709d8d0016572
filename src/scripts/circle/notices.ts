import { pagedList, type PagedList } from '@/scripts/list/pagedList'
import { markRead } from '@/scripts/message/markRead'
import { myClient } from '@/services/api/myClient'
import type { Answer } from '@/services/envelope'
import { commentInfo, type CommentInfo } from '@/services/models/my/comment/commentInfo'

interface Kind {
  request: (params: Record<string, unknown>) => Answer
  query?: Record<string, unknown>
  /** The service's name for the notices that count as read with this list. */
  readType: string
  emptyText: string
  /** What the notice says, where nobody has written anything. */
  news?: string
}

/** What users are told about their posts and comments. */
export const noticeKinds = {
  sendToMe: {
    request: myClient.getOtherReplyCommentList,
    readType: 'comment_me',
    emptyText: '暂无评论',
  },
  mySend: {
    request: myClient.getMySendCommentList,
    readType: 'comment_me',
    emptyText: '暂无评论',
  },
  likeMe: {
    request: myClient.getMyPraiseList,
    query: { source_type: 'comment' },
    readType: 'praise_me',
    emptyText: '暂无用户点赞过您',
    news: '恭喜您，您收获了一个赞',
  },
  hugMe: {
    request: myClient.getMyPraiseList,
    query: { source_type: 'dynamic' },
    readType: 'hug_me',
    emptyText: '暂无用户拥抱过您',
    news: '恭喜您，您收获了一个拥抱',
  },
  collectMe: {
    request: myClient.getStoreMyDynamicList,
    query: { source_type: 'dynamic' },
    readType: 'store_me',
    emptyText: '暂无用户收藏过您',
    news: '恭喜您，您的动态被收藏了',
  },
} satisfies Record<string, Kind>

export type NoticeKind = keyof typeof noticeKinds
export const noticeKind = (kind: NoticeKind): Kind => noticeKinds[kind]

/** The notices of one kind; the service hears that they are read. */
export function notices(kind: NoticeKind): PagedList<CommentInfo> {
  const { request, query, readType, news } = noticeKind(kind)
  let isRead = false

  return pagedList({
    request(params) {
      const answer = request(params)
      // Comments are marked as read when their list opens, other notices whenever some of them load.
      if (!isRead || news) void markRead(readType)
      isRead = true
      return answer
    },
    mapper: commentInfo,
    query: () => query ?? {},
  })
}
