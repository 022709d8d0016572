import { from, id, Mappable, number, or, recordIn, made, text, type Id } from '@/packages/mappable'
import { imageOf } from '@/services/models/fields'

const author = new Mappable({ showname: text, avatarUrl: imageOf('o') })

/** The latest post under a topic. */
const post = new Mappable({
  id,
  userShowname: from(
    'user',
    made((user) => author.map(recordIn(user)).showname),
  ),
  userAvatarUrl: from(
    'user',
    made((user) => author.map(recordIn(user)).avatarUrl),
  ),
  content: text,
})

/** A topic in a list of topics. */
export const mySpecialAttentionTopic = new Mappable({
  id,
  name: text,
  status: or<Id>(''),
  isAttention: number,
  dynamic: made((latest) => (recordIn(latest) ? post.map(latest) : null)),
  /** How many take part, for which the number of posts stands. */
  applyNum: from('dynamic_num', number),
})
