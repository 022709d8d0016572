import { allCourses, allLives, allNews, allTests, allVideos, type Video } from '../content/catalog.ts'
import { allEntries, type Entry, shelves } from '../content/knowledge/catalog.ts'
import { hotKnowledge, hotWords, names, textOf } from '../content/search.ts'
import type { Subject } from '../content/subject.ts'
import { topicTags } from '../content/tags.ts'
import type { Call, Endpoints } from '../core/call.ts'
import { entryOf } from '../core/fields.ts'
import { page } from '../core/lists.ts'
import { matching, type Question, questionOf } from '../core/matching.ts'
import { refuse } from '../core/refusal.ts'
import { newsFor, videoFor } from '../records/articles.ts'
import { postFor } from '../records/circle.ts'
import { knowledgeFor } from '../records/knowledge.ts'
import { courseFor, liveFor, testFor } from '../records/lessons.ts'
import type { Post, World } from '../state/world.ts'

/** How many hits of each kind come before the user asks for one kind alone, and how many words complete a typed one. */
const shownHits = 3
const shownWords = 10

/** A search for this word finds everything, though few titles hold it. */
const everywhere = '健康'

const entryText = ({ words, category }: Entry) => [words, category.name].join()

function postText({ content, topic }: Post): string {
  const { name = '', pid = 0 } = topicTags.byId(topic) ?? {}
  return [content, name, topicTags.byId(pid)?.name, topicTags.first(topic)?.name].join()
}

interface Headed {
  title?: string
  name?: string
  keywords?: string
  subject?: Subject
}

const titleOf = ({ title, name }: Headed) => [title, name].join()

/** What something is called or is for, and the subject and department that it is filed under. */
const headOf = (item: Headed) =>
  [titleOf(item), item.keywords, item.subject?.name, ...(item.subject?.division ?? [])].join()

/** Items that are about the words, and among equals what is called by them first. */
function about<Item extends Headed>(items: readonly Item[], question: Question): Item[] {
  const called = new Set([...matching(items, question, titleOf), ...items])
  return matching([...called], question, headOf)
}

interface Kind {
  texts: string[]
  find: (question: Question) => object[]
}

/** One kind of content: its texts, and how the hits among it are found and shown. */
function among<Item extends object>(
  items: readonly Item[],
  text: (item: Item) => string,
  show: (item: Item) => object,
): Kind {
  const wholeText = (item: Item) => `${everywhere},${text(item)}`
  return {
    texts: items.map(wholeText),
    find(question) {
      // What is about the words comes before what only has them somewhere.
      return [...new Set([...about(items, question), ...matching(items, question, wholeText)])].map(show)
    },
  }
}

/** All kinds, by the names under which the app asks for them. */
function kindsFor(world: World, { visitor }: Call): Record<string, Kind> {
  const videos = (type: Video['type']) =>
    among(
      allVideos.filter((video) => video.type === type),
      (video) => `视频,${textOf(video)}`,
      videoFor(world, visitor),
    )
  const entries = (kind: keyof typeof shelves) =>
    among(shelves[kind].entries, entryText, knowledgeFor(world, visitor))
  return {
    emergency: videos('emergency'),
    self_rescue: videos('self_rescue'),
    course: among(allCourses, (course) => `课程,${textOf(course)}`, courseFor(world, visitor)),
    live: among(allLives, (live) => `直播,${textOf(live)}`, liveFor(world, visitor)),
    dynamic: among(world.posts, postText, postFor(world, visitor)),
    information: among(allNews, textOf, newsFor(world, visitor)),
    encyclopedia: videos('encyclopedia'),
    test_activity: among(
      allTests,
      ({ title, topic, summary }) => [title, topic, summary].join(),
      testFor(world, visitor),
    ),
    sickness: entries('sickness'),
    symptom: entries('symptom'),
    drug: entries('drug'),
  }
}

const read = (typed: string, kinds: Record<string, Kind>) =>
  questionOf(
    typed,
    Object.values(kinds).flatMap(({ texts }) => texts),
    names,
  )

/** What each kind that can be sorted is sorted by. */
const sortFields: Record<string, Record<string, string>> = {
  course: { price: 'price', hot: 'study_num' },
  live: { price: 'price', hot: 'show_reservation_num' },
}

/** Sorts all pages as one; without a direction the best hits come first. */
function sorted(call: Call, hits: object[]): object[] {
  const field = entryOf(entryOf(sortFields, call.text('type')) ?? {}, call.text('sort_way'))
  const direction = { asc: 1, desc: -1 }[call.text('sort_by')]
  if (!field || !direction) return hits
  const value = (hit: object) => Number((hit as Record<string, unknown>)[field])
  return hits.toSorted((one, other) => (value(one) - value(other)) * direction)
}

/** The search over all kinds of content, and the words that help to begin one. */
export const search = (world: World): Endpoints => ({
  'GET search': (call) => {
    const type = call.text('type')
    const kinds = kindsFor(world, call)
    const { find } = entryOf(kinds, type) ?? refuse('不支持的类型')
    return { type, ...page(call, sorted(call, find(read(call.text('keywords'), kinds))), (hit) => hit) }
  },
  'GET search/discover': (call) => {
    const words = call.text('keywords')
    const kinds = kindsFor(world, call)
    const question = read(words, kinds)
    const hits = Object.entries(kinds).map(([type, { find }]) => [type, find(question).slice(0, shownHits)])
    return { keywords: words, result: Object.fromEntries(hits) as Record<string, object[]> }
  },
  'GET search/hot-keywords': (call) => {
    const list = (call.text('type') === 'cms' ? hotKnowledge : hotWords).map((word) => ({ word }))
    return { list, total: list.length }
  },
  /**
   * The names of diseases, symptoms and drugs that hold what is typed, those first that begin with it; then what else
   * it may be about.
   */
  'GET search/cms': (call) => {
    const typed = call.text('keywords').trim()
    if (!typed) return []
    const alike = allEntries.map(({ name }) => name).filter((name) => name.includes(typed))
    const others = about(allEntries, read(typed, kindsFor(world, call))).map(({ name }) => name)
    return [
      ...new Set([...alike.toSorted((one, other) => one.indexOf(typed) - other.indexOf(typed)), ...others]),
    ].slice(0, shownWords)
  },
})
