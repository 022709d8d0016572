import { spread } from '../content/catalog.ts'
import { type Tag, topicTags } from '../content/tags.ts'
import type { Comment, Post, World } from '../state/world.ts'
import { countsFor } from './articles.ts'
import { userFor, type Visitor } from './people.ts'

export function postFor(world: World, visitor: Visitor) {
  const user = userFor(world, visitor)
  const counts = countsFor(world, 'dynamic', visitor)
  return (post: Post) => ({
    id: post.id,
    user_id: post.author,
    user: user(world.accounts.byId(post.author)),
    topic_tag_id: post.topic,
    topic_tag: topicTags.byId(post.topic) ?? null,
    type: post.type,
    content: post.content,
    image_urls: post.images,
    media_url: post.media,
    media_path: post.media,
    // A phone's own film shows its still; those of the editors have a cover.
    media_data: post.media
      ? { image: post.images[0]?.o ?? `${post.media}?x-oss-process=video/snapshot` }
      : null,
    created_time: post.time,
    post_time: post.time,
    updated_time: post.time,
    recommend: isRecommended(post) ? 1 : 0,
    report_num: world.marks.count('dynamic/report', post.id),
    ...counts(post.id),
    // The posts that were here first are popular already; those of users start at nothing.
    praise_num: world.marks.count('dynamic/praise', post.id) + popularity(post),
    store_num: world.marks.count('dynamic/store', post.id) + Math.round(popularity(post) / 4),
    share_num: world.sharesOf('dynamic', post.id) + Math.round(popularity(post) / 9),
  })
}

/** The editors have picked some of the posts that were here first. */
export const isRecommended = ({ seeded, id }: Post): boolean => Boolean(seeded) && id % 3 !== 0

const popularity = ({ seeded, id }: Post) => (seeded ? spread(id, 6, 420) : 0)

export function commentFor(world: World, visitor: Visitor) {
  const { accounts, comments, marks } = world
  const user = userFor(world, visitor)
  return (comment: Comment) => {
    const answered = comments.find(({ id }) => id === comment.answers)
    return {
      id: comment.id,
      content: comment.content,
      at_user_ids: [],
      reply_num: world.below(comment.id).length,
      user_id: comment.author,
      user: user(accounts.byId(comment.author)),
      reply_user_id: answered?.author ?? 0,
      reply_user: answered ? user(accounts.byId(answered.author)) : null,
      praise_num:
        marks.count('comment/praise', comment.id) + (comment.seeded ? spread(comment.id, 0, 68) : 0),
      is_praise: marks.flag('comment/praise', visitor?.id, comment.id),
      status: 1,
      created_time: comment.time,
      updated_time: comment.time,
      pid: comment.pid,
      comment_id: comment.answers,
      source_id: comment.sourceId,
      source_type: comment.source,
    }
  }
}

/** A head comment together with its replies, as the lists of type "tree" send it. */
export function threadFor(world: World, visitor: Visitor) {
  const show = commentFor(world, visitor)
  return (head: Comment) => ({
    ...show(head),
    items: world.below(head.id).map(show),
  })
}

/** The single topics under which most has been written. */
export function hotTopics({ posts }: World): Tag[] {
  const writtenIn = ({ id }: Tag) => posts.filter(({ topic }) => topic === id).length
  return topicTags.tags
    .filter((tag) => tag.level === 3 && writtenIn(tag) > 0)
    .sort((one, other) => writtenIn(other) - writtenIn(one))
}
