import {
  id,
  list,
  listOf,
  made,
  Mappable,
  number,
  recordIn,
  recordOf,
  text,
  type Field,
  type Id,
  type ViewOf,
} from '@/packages/mappable'
import { dateOf } from '@/services/models/dates'
import { user, type User } from '@/services/models/home/user'

/** What all records of comments have. */
export const commentFields = {
  id,
  /** Markup, as the reply box makes it. */
  content: text,
  atUserIds: list<Id>(),
  replyNum: number,
  userId: number,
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

/** Whoever was answered, if anyone was. */
export const userOrNull: Field<User | null> = made((sent) => (recordIn(sent) ? user.map(sent) : null), null)

/** A reply that comes with the comment that it belongs to. */
export const replyComment = new Mappable({
  ...commentFields,
  user: recordOf(user),
  replyUser: userOrNull,
  /** Unix time in seconds. */
  createdTime: number,
})

/** A comment on a post, a video, a news item or a course section. */
export const comment = new Mappable({
  ...commentFields,
  user: recordOf(user),
  replyUser: recordOf(user),
  createdTime: dateOf('YYYY年MM月DD日'),
  items: listOf(replyComment),
})
export type Comment = ViewOf<typeof comment>
