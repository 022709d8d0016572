import {
  id,
  list,
  listOf,
  made,
  Mappable,
  number,
  recordOf,
  text,
  type Id,
  type ViewOf,
} from '@/packages/mappable'
import { dateOf } from '@/services/models/dates'
import { user } from '@/services/models/home/user'

const fields = {
  id,
  /** Markup, as the reply box makes it. */
  content: text,
  atUserIds: list<Id>(),
  replyNum: number,
  userId: number,
  user: recordOf(user),
  replyUserId: number,
  readAt: text,
  praiseNum: number,
  status: number,
  updatedTime: number,
  pid: number,
  commentId: number,
  sourceId: number,
  sourceType: text,
  isPraise: number,
}

/** A reply that comes with the comment that it belongs to. */
export const replyComment = new Mappable({
  ...fields,
  replyUser: made((sent) => sent && user.map(sent), null),
  /** Unix time in seconds. */
  createdTime: number,
})

/** A comment on a post, a video, a news item or a course section. */
export const comment = new Mappable({
  ...fields,
  replyUser: recordOf(user),
  createdTime: dateOf('YYYY年MM月DD日'),
  items: listOf(replyComment),
})
export type Comment = ViewOf<typeof comment>
