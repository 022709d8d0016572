import type { Tab } from '@/components/tabs/use_tabs'
import type { Id } from '@/packages/mappable'
import type { Topic } from '@/services/models/home/healthyCircle/circleHome'

type Tag = Tab<Id>

export const all: Tag = { title: '全部', type: -2 }
/** The posts that the editors recommend. */
export const discoveries: Tag = { title: '发现', type: -1 }

/** The tags over the posts. Once there, they change only when the service has more topics than they show. */
export function stripOf(topics: readonly Topic[], strip: readonly Tag[], hasDiscoveries: boolean): Tag[] {
  const tags = topics.map(({ id, name }) => ({ title: name, type: id }))
  if (strip.length === 0) return [all, ...(hasDiscoveries ? [discoveries] : []), ...tags]
  const hadTopics = strip.some((tag) => tag !== all && tag !== discoveries)
  return hadTopics && tags.length > strip.length - 1 ? [all, ...tags] : [...strip]
}

/** What the service is asked for under a tag. */
export function queryOf(type: Id): Record<string, unknown> {
  if (type === all.type) return {}
  return type === discoveries.type ? { recommend: 1 } : { topic_tag_id: type }
}
