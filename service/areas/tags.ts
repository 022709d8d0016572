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
import { page } from '../core/lists.ts'
import { picture } from '../pictures/address.ts'
import type { World } from '../state/world.ts'

const listing =
  (tree: TagTree, show: (call: Call) => (tag: Tag) => object = () => (tag) => tag) =>
  (call: Call) => {
    const record = show(call)
    const grown = (tag: Tag): object => ({
      ...record(tag),
      items: tree.tags.filter(({ pid }) => pid === tag.id).map(grown),
    })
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

const artOf = (tag: Tag): string =>
  topics.find(([name]) => name === topicTags.first(tag.id)?.name)?.[1] ?? 'heart'

export function tags(world: World): Endpoints {
  const topic =
    ({ visitor }: Call) =>
    (tag: Tag) => ({
      ...tag,
      logo_url: picture('square', artOf(tag), tag.id),
      is_attention: world.marks.flag('topic-tag/attention', visitor?.id, tag.id),
      apply_num: world.marks.count('topic-tag/attention', tag.id),
      dynamic_num: world.posts.filter((post) => topicTags.within(post.topic, tag.id)).length,
    })
  return {
    'GET division-tag': listing(divisionTags),
    'GET emergency-tag': listing(emergencyTags),
    'GET self-rescue-tag': listing(selfRescueTags),
    'GET topic-tag': listing(topicTags, topic),
    ...toggle(world, 'topic-tag/attention', (id) => topicTags.byId(id)),
  }
}
