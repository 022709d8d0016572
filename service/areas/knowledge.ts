/*
 * Answers requests about diseases, symptoms and drugs: category trees, entries, details, marks,
 * and the courses, lives and videos that go with a keyword. `knowledge` returns a table from
 * method and path to handler. A handler picks entries from the catalog's shelves, turns them into
 * records with `show` for the visitor who asks, and in most cases hands both to `page`. The
 * handlers change no content; what users follow, praise or collect goes through `toggle`, and
 * `world.marks` is read again for the list of followed entries.
 */
import { allCourses, allLives, allVideos } from '../content/catalog.ts'
import {
  allEntries,
  commonOf,
  entryNames,
  type Entry,
  recommended,
  shelves,
} from '../content/knowledge/catalog.ts'
import type { Kind } from '../content/knowledge/sections.ts'
import { textOf } from '../content/search.ts'
import type { Tag } from '../content/tags.ts'
import { toggle } from '../core/endpoints.ts'
import type { Call, Endpoints } from '../core/call.ts'
import { entryOf } from '../core/fields.ts'
import { find, page } from '../core/lists.ts'
import { matching, questionOf } from '../core/matching.ts'
import { refuse } from '../core/refusal.ts'
import { picture } from '../pictures/address.ts'
import { videoFor } from '../records/articles.ts'
import { knowledgeFor } from '../records/knowledge.ts'
import { courseFor, liveFor } from '../records/lessons.ts'
import type { World } from '../state/world.ts'

/**
 * Keys are the values that a request may send as `type`; any other is refused in 'GET
 * common/category'.
 */
const commonKinds: Record<string, Kind> = {
  common_sickness: 'sickness',
  common_symptom: 'symptom',
  common_drug: 'drug',
}

/** How many drugs of each category, and how many courses, lives and videos, come before the user asks for more. */
const shownDrugs = 4
/**
 * These limits cut only the overview; 'GET common/recommend/input' pages through the full lists.
 */
const shownCourses = 4
/** Lives and videos stand in a row, in which a phone has room for no more. */
const shownInRow = 2

/**
 * Gives a handler, so the kind is bound once and the tree is grown anew at each request. Growth
 * starts from the tags of level 1 and hangs below a tag those whose `pid` is its id: under tag 7
 * come the tags with `pid` 7. It ends at tags that no other names as parent, which get empty
 * `children`.
 */
const categories = (kind: Kind) => () => {
  const { tree, entries } = shelves[kind]
  const grown = ({ id, name }: Tag): object => ({
    id,
    name,
    children: tree.tags.filter(({ pid }) => pid === id).map(grown),
  })
  // The total counts the entries of the kind, not its categories.
  return { list: tree.tags.filter(({ level }) => level === 1).map(grown), result_total: entries.length }
}

/** All that texts call it. */
const namesOf = (name: string) => entryNames.find((group) => group.includes(name)) ?? [name]

/**
 * The first of a category's facts serves as its summary; the others are left out.
 */
const headOf = ({ id, name, facts: [summary] }: Entry['category']) => ({ id, name, summary })

/**
 * Compares by the tree rather than by equal ids, so that an entry filed under a narrower category
 * can count for a broader one. The order of the shelf is kept.
 */
const within = (kind: Kind, category: number): Entry[] => {
  const { tree, entries } = shelves[kind]
  return entries.filter((entry) => tree.within(entry.category.id, category))
}

/** Diseases, symptoms and drugs: to look up, to read, and to follow, praise and collect. */
export function knowledge(world: World): Endpoints {
  // Works in two steps: the call binds the visitor, and the function that comes back can be given
  // to `map` or `page`.
  const show = ({ visitor }: Call) => knowledgeFor(world, visitor)

  // The name of the request field is built from the kind, so 'drug' reads `drug_category_id`.
  // Renaming a kind would change what the app has to send.
  const inCategory = (kind: Kind) => (call: Call) =>
    page(call, within(kind, call.number(`${kind}_category_id`)), show(call))

  // An id counts only together with its kind: the id of a drug sent with `source_type` 'sickness'
  // matches nothing. The path built from the deed, such as `attention/category`, is also the key
  // under which the list of followed entries looks.
  const mark = (deed: string) =>
    toggle(
      world,
      `${deed}/category`,
      (id, call) => allEntries.some((entry) => entry.id === id && entry.kind === call.text('source_type')),
      'source_id',
    )

  // Returns the lists uncut, since one caller needs their lengths and the other their pages. The
  // keys `course`, `live` and `video` are also what 'GET common/recommend/input' accepts as
  // `type`.
  const related = (call: Call) => {
    const texts = [...allCourses, ...allLives, ...allVideos].map(textOf)
    // One keyword becomes the whole group of names it belongs to, or a group of itself alone if no
    // group has it.
    const asked = namesOf(call.text('keywords'))
    // Where texts have it whole, its words alone tell nothing: 神经内科 is not about all that hurts a nerve.
    const isWhole = texts.some((text) => asked.some((name) => text.includes(name)))
    const question = questionOf(asked.join(' '), texts, isWhole ? [asked] : [])
    return {
      course: matching(allCourses, question, textOf).map(courseFor(world, call.visitor)),
      live: matching(allLives, question, textOf).map(liveFor(world, call.visitor)),
      video: matching(allVideos, question, textOf).map(videoFor(world, call.visitor)),
    }
  }

  return {
    'GET sickness/category': categories('sickness'),
    'GET symptom/category': categories('symptom'),
    'GET sickness/category/sickness': inCategory('sickness'),
    'GET symptom/category/rels': inCategory('symptom'),
    'GET drug/category/all/rels': (call) =>
      shelves.drug.categories.map((category) => {
        // All drugs of the category are gathered before the cut, so that `total` tells the full
        // number: of 9 drugs, 4 are listed and the total is 9.
        const drugs = within('drug', category.id)
        return {
          model: headOf(category),
          list: drugs.slice(0, shownDrugs).map(show(call)),
          total: drugs.length,
        }
      }),
    'GET drug/category/rels': (call) => ({
      model: headOf(find(shelves.drug.categories, call.number('drug_category_id'))),
      ...inCategory('drug')(call),
    }),

    'GET common/category': (call) => {
      const kind = entryOf(commonKinds, call.text('type')) ?? refuse('不支持的类型')
      // Numbers come from the place in the whole list, not in the page, so they run on from page
      // to page: the third entry has id 3 and order 2. The fields below the spread must stay
      // there, or the entry's own id would win.
      const entries = commonOf(kind)
      // The list has ids of its own; the disease, symptom or drug is its source.
      return page(call, entries, (entry) => ({
        ...show(call)(entry),
        id: entries.indexOf(entry) + 1,
        source_type: kind,
        source_id: entry.id,
        image: '',
        image_url: picture('avatar', entry.art, entry.id).o,
        order: entries.indexOf(entry),
      }))
    },
    'GET base/detail': (call) => {
      const entry = find(allEntries, call.number('id'))
      return { ...show(call)(entry), field_data: entry.sections }
    },

    'GET sickness': (call) => {
      const name = call.text('keywords')
      const own = [...shelves.sickness.entries, ...shelves.symptom.entries]
      // Stays undefined if no entry has exactly this name; then no neighbours are added and only
      // matches by words remain.
      const category = own.find((entry) => entry.name === name)?.category.id
      const wordsOf = ({ words }: Entry) => words
      const alike = matching(own, questionOf(namesOf(name).join(' '), own.map(wordsOf)), wordsOf)
      // Neighbours from the same category follow the better matches. Those already matched are
      // left out here, so none appears twice, and the entry asked about is dropped afterwards.
      const beside = own.filter((entry) => entry.category.id === category && !alike.includes(entry))
      return page(
        call,
        [...alike, ...beside].filter((entry) => entry.name !== name),
        show(call),
      )
    },
    'GET common/recommend/recommend': (call) => {
      // The `_more` flags compare the uncut lists with the limits: 5 courses give 4 and
      // `course_more` true, while exactly 4 give false.
      const { course, live, video } = related(call)
      return {
        keywords: call.text('keywords'),
        result: {
          course: course.slice(0, shownCourses),
          live: live.slice(0, shownInRow),
          video: video.slice(0, shownInRow),
          course_more: course.length > shownCourses,
          live_more: live.length > shownInRow,
          video_more: video.length > shownInRow,
        },
      }
    },
    'GET common/recommend/input': (call) =>
      page<object, object>(
        call,
        entryOf<object[]>(related(call), call.text('type')) ?? refuse('不支持的类型'),
        (item) => item,
      ),
    'GET common/recommend/by/user': (call) => page(call, recommended, show(call)),

    ...mark('attention'),
    ...mark('praise'),
    ...mark('store'),
    'GET attention/category/list/all': (call) => {
      // A visitor without an account is looked up as user 0 instead of being refused. Drugs can be
      // followed too, but are filtered out of this list.
      const followed = world.marks.things('attention/category', call.visitor?.id ?? 0)
      return page(
        call,
        followed.map((id) => find(allEntries, id)).filter(({ kind }) => kind !== 'drug'),
        show(call),
      )
    },
  }
}
