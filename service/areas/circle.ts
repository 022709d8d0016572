/*
 * Runs the feed of posts: reading, publishing, deleting and reporting them, with praise, storing
 * and comments added by shared helpers. The endpoints work on the world's one array of posts and
 * change it in place, so a new or deleted post shows in the next list. New posts go in at the
 * front, and postFor shapes each post for whoever asks.
 */
import { customFields } from '../content/documents.ts'
import { topicTags } from '../content/tags.ts'
import { toggle } from '../core/endpoints.ts'
import type { Endpoints } from '../core/call.ts'
import { find, page } from '../core/lists.ts'
import { missing, refuse } from '../core/refusal.ts'
import { sizes } from '../pictures/address.ts'
import { hotTopics, isRecommended, postFor } from '../records/circle.ts'
import type { World } from '../state/world.ts'
import { commentsOn } from './comments.ts'
import { bannersOf } from './home.ts'

export function circle(world: World): Endpoints {
  // These are taken from the world once. Replacing world.posts later would leave the endpoints on
  // the old array, and `now` is called on its own, so it must not depend on `this`.
  const { posts, marks, uploads, now } = world
  // Ids go on from the highest one at the start, and a deleted post's id is not given out again:
  // after 41 is deleted, the next is 42. There must be a post to start from, as Math.max() of
  // nothing is -Infinity.
  let lastId = Math.max(...posts.map(({ id }) => id))
  const postById = (id: number) => posts.find((post) => post.id === id)
  return {
    'GET app/dynamic': () => ({
      banners: bannersOf('topic_tag'),
      topic_tags: topicTags.tags.filter(({ level }) => level === 1),
      hot_topic_tags: hotTopics(world).slice(0, 8),
    }),
    'GET dynamic': (call) => {
      const author = call.number('user_id')
      const list = posts.filter(
        (post) =>
          topicTags.within(post.topic, call.number('topic_tag_id')) &&
          (!author || post.author === author) &&
          (!call.number('recommend') || isRecommended(post)),
      )
      return page(call, list, postFor(world, call.visitor))
    },
    'GET dynamic/detail': (call) => postFor(world, call.visitor)(find(posts, call.number('id'))),
    'POST dynamic': (call) => {
      const { user } = call
      const content = call.text('content')
      const images = call.texts('images')
      const media = call.text('media_path')
      // Text, a picture or a film is enough by itself; text of blanks alone does not count.
      if (!content.trim() && !images.length && !media) refuse('说点什么再发布吧')
      // Pictures and film are checked as one list, so a single unknown file refuses the whole
      // post.
      if (![...images, ...call.texts('media_path')].every((file) => uploads.has(file)))
        refuse('图片或视频还没有上传')
      // The id is drawn only after the checks, so a refused post uses none up.
      const post = {
        id: ++lastId,
        author: user.id,
        topic: call.number('topic_tag_id'),
        type: call.text('type') || 'default',
        content,
        images: images.map((file) => sizes(`/service/uploads/${file}`)),
        media: media && `/service/uploads/${media}`,
        time: now(),
      }
      posts.unshift(post)
      return postFor(world, user)(post)
    },
    ...toggle(world, 'dynamic/praise', postById),
    ...toggle(world, 'dynamic/store', postById),
    ...commentsOn(world, 'dynamic', 'dynamic', 'dynamic_id', postById),
    'GET auth/user/dynamic': (call) =>
      page(
        call,
        posts.filter(({ author }) => author === call.user.id),
        postFor(world, call.user),
      ),
    'DELETE auth/user/dynamic': (call) => {
      // Id and author are matched together: another user's post is answered just like one that
      // does not exist.
      const place = posts.findIndex(({ id, author }) => id === call.number('id') && author === call.user.id)
      // This has to stop the call, since splice(-1, 1) would remove the last post of the feed.
      if (place < 0) missing()
      posts.splice(place, 1)
      return null
    },
    'POST report': (call) => {
      const { id: user } = call.user
      if (call.text('source_type') !== 'dynamic') refuse('不支持举报该内容')
      // Type ids count from 1, as 'GET custom-field' hands them out: 1 is the first entry, while 0
      // looks at index -1, finds nothing and is refused.
      if (!customFields.report_type?.[call.number('report_type_id') - 1]) refuse('请选择举报类型')
      if (!call.text('content')) refuse('请输入举报描述')
      // The post is looked up before the mark is set, so an unknown id leaves no mark behind.
      marks.set('dynamic/report', user, find(posts, call.number('source_id')).id, true)
      return null
    },
  }
}
