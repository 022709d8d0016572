/*
 * Answers the requests for category trees and for the topic tags that a user follows. Three trees
 * are listed as they are. Topic tags also get a logo, the visitor's follow mark and their posts,
 * all read from the shared `world`. One key of its marks, `topic-tag/attention`, links the toggle
 * with the follow mark and both lists of followed tags, so it must stay the same in all these
 * places.
 */
import { about, allCourses, allLives, allNews, allTests } from '../content/catalog.ts'
import { topics } from '../content/circle.ts'
import {
  divisionTags,
  emergencyTags,
  selfRescueTags,
  type Tag,
  topicTags,
  type TagTree,
} from '../content/tags.ts'
import { toggle } from '../core/endpoints.ts'
import type { Call, Endpoints } from '../core/call.ts'
import { find, page } from '../core/lists.ts'
import { picture } from '../pictures/address.ts'
import { newsFor } from '../records/articles.ts'
import { hotTopics, postFor } from '../records/circle.ts'
import { courseFor, liveFor, testFor } from '../records/lessons.ts'
import type { World } from '../state/world.ts'

/**
 * Takes a tree first and the call later, so a route can be declared without a request. `show` may
 * turn a tag into a richer record; by default the tag goes out unchanged.
 */
const listing =
  (tree: TagTree, show: (call: Call) => (tag: Tag) => object = () => (tag) => tag) =>
  (call: Call) => {
    const record = show(call)
    // Calls itself for the tags whose `pid` is this tag's id, until a tag has none below it and
    // gets an empty `items`. A tag that was its own ancestor would make it run forever.
    const grown = (tag: Tag): object => ({
      ...record(tag),
      items: tree.tags.filter(({ pid }) => pid === tag.id).map(grown),
    })
    // The tree form compares `pid` even when it is 0; the flat form below takes 0 as no filter.
    const pid = call.number('pid')
    if (call.text('list_type') === 'tree')
      return page(
        call,
        tree.tags.filter((tag) => tag.pid === pid),
        grown,
      )
    const level = call.number('level')
    return page(
      call,
      tree.tags.filter((tag) => (!level || tag.level === level) && (!pid || tag.pid === pid)),
      record,
    )
  }

/**
 * Undefined when no topic has the name of the tag's first ancestor, so callers bring their own
 * fallback: the heart picture, or no subjects.
 */
const fieldOf = (tag: Tag) => topics.find(({ name }) => name === topicTags.first(tag.id)?.name)

export function tags(world: World): Endpoints {
  // Has the shape that `listing` expects of `show`: the call comes first, so `postFor` runs once
  // per request and not once per tag.
  const topic = ({ visitor }: Call) => {
    const show = postFor(world, visitor)
    return (tag: Tag) => {
      // The count covers all posts within the tag, but only the first one is turned into a record,
      // or null if there is none.
      const posts = world.posts.filter((post) => topicTags.within(post.topic, tag.id))
      return {
        ...tag,
        logo_url: picture('square', fieldOf(tag)?.art ?? 'heart', tag.id),
        is_attention: world.marks.flag('topic-tag/attention', visitor?.id, tag.id),
        dynamic_num: posts.length,
        dynamic: posts.slice(0, 1).map(show)[0] ?? null,
      }
    }
  }
  /** What a user follows: whole fields, which the tag picker offers, or single topics, which topic pages do. */
  const followed = (user: number | undefined, wholeFields: boolean) =>
    topicTags.tags.filter(
      ({ id, level }) =>
        (level === 1) === wholeFields && world.marks.flag('topic-tag/attention', user, id) === 1,
    )
  // Nests like `grown` above, but leaves the tags plain, without logo or posts.
  const itemsOf = (tag: Tag): object[] =>
    topicTags.tags.filter(({ pid }) => pid === tag.id).map((below) => ({ ...below, items: itemsOf(below) }))

  return {
    'GET topic-tag/page-detail': (call) => {
      const tag = find(topicTags.tags, call.number('id'))
      const subjects = fieldOf(tag)?.subjects ?? []
      return {
        ...topic(call)(tag),
        informations: about(subjects, allNews).slice(0, 3).map(newsFor(world, call.visitor)),
        lives: about(subjects, allLives).slice(0, 2).map(liveFor(world, call.visitor)),
        courses: about(subjects, allCourses).slice(0, 2).map(courseFor(world, call.visitor)),
      }
    },
    'GET app/attention': ({ visitor }) => ({ special_attention_topic_tags: followed(visitor?.id, false) }),
    'GET auth/user/special-attention-topic-tag': (call) =>
      page(call, followed(call.user.id, false), topic(call)),
    'GET auth/user/top-attention-topic-tag': (call) =>
      page(call, followed(call.user.id, true), (tag) => ({
        ...tag,
        items: itemsOf(tag),
        test_activity:
          allTests.filter((test) => test.topic === tag.name).map(testFor(world, call.user))[0] ?? null,
      })),
    'GET division-tag': listing(divisionTags),
    'GET emergency-tag': listing(emergencyTags),
    'GET self-rescue-tag': listing(selfRescueTags),
    'GET topic-tag': (call) =>
      call.number('hot') ? page(call, hotTopics(world), topic(call)) : listing(topicTags, topic)(call),
    ...toggle(world, 'topic-tag/attention', (id) => topicTags.byId(id)),
  }
}
