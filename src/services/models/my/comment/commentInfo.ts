import { made, Mappable, number, recordIn, recordOf, type ViewOf } from '@/packages/mappable'
import { dateOf } from '@/services/models/dates'
import { commentFields, userOrNull } from '@/services/models/home/comment/comment'
import { healthyCircle } from '@/services/models/home/healthyCircle/healthyCircle'
import { user } from '@/services/models/home/user'

const fields = { ...commentFields, dynamicId: number }
const time = dateOf('YYYY-MM-DD HH:mm')

/** The comment that a notice is about. */
export const comment = new Mappable({ ...fields, createdTime: number })

/** What somebody did to a user's post or comment, or the user to theirs. */
export const commentInfo = new Mappable({
  ...fields,
  /** Who did it. */
  user: recordOf(user),
  replyUser: userOrNull,
  createdTime: time,
  updatedTime: time,
  comment: made((sent) => (recordIn(sent) ? comment.map(sent) : null), null),
  /** The post. */
  source: recordOf(healthyCircle),
})
export type CommentInfo = ViewOf<typeof commentInfo>
