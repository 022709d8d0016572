import { allEntries, type Entry } from '../content/knowledge/catalog.ts'
import { type Kind, kindNames } from '../content/knowledge/sections.ts'
import type { Call, Endpoints } from '../core/call.ts'
import { entryOf } from '../core/fields.ts'
import { find, page } from '../core/lists.ts'
import { missing, refuse } from '../core/refusal.ts'
import { collectedBy } from '../records/favourites.ts'
import { knowledgeFor } from '../records/knowledge.ts'
import type { World } from '../state/world.ts'

/** How many of each kind the overview of what a user follows shows. */
const shownFollowed = 3

/** What a user has collected, and which diseases, symptoms and drugs they follow. */
export function favourites(world: World): Endpoints {
  const { marks } = world

  /** What the user has marked so of the knowledge base, the newest first. */
  const marked = (deed: 'store' | 'attention', { user }: Call): Entry[] =>
    marks.things(`${deed}/category`, user.id).map((id) => find(allEntries, id))
  const ofKind = (call: Call, entries: Entry[]): Entry[] => {
    const kind = call.text('source_type')
    if (!entryOf(kindNames, kind)) refuse('不支持的类型')
    return entries.filter((entry) => entry.kind === kind)
  }
  const collected = (call: Call, entries: Entry[]) =>
    page(call, entries, (entry) => ({
      ...knowledgeFor(world, call.user)(entry),
      store_time: marks.time('store/category', call.user.id, entry.id),
    }))

  return {
    'GET auth/user/store': (call) => {
      const [type, keyword] = [call.text('type'), call.text('keyword')]
      const wanted = collectedBy(world, call.user).filter(
        ({ filter, words }) => (!type || filter === type) && words.includes(keyword),
      )
      return page(call, wanted, ({ record }) => record)
    },
    'DELETE auth/user/store': (call) => {
      const { user } = call
      const { mark, record } =
        collectedBy(world, user).find(({ record }) => record.id === call.number('id')) ?? missing()
      marks.set(mark, user.id, record.source_id, false)
      return null
    },
    'GET store/category/list': (call) =>
      collected(
        call,
        marked('store', call).filter(({ name }) => name.includes(call.text('keyword'))),
      ),
    'GET store/category': (call) => collected(call, ofKind(call, marked('store', call))),

    'GET attention/category/list': (call) => {
      const followed = marked('attention', call)
      if (!followed.length) return null
      /** Nothing at all for a kind of which the user follows none: the answer leaves it out. */
      const first = (kind: Kind) => {
        const own = followed.filter((entry) => entry.kind === kind)
        return own.length ? own.slice(0, shownFollowed).map(knowledgeFor(world, call.user)) : undefined
      }
      return { sickness: first('sickness'), symptom: first('symptom'), drug: first('drug') }
    },
    'GET attention/category': (call) =>
      page(call, ofKind(call, marked('attention', call)), knowledgeFor(world, call.user)),
  }
}
