import { picture } from '../pictures/address.ts'
import { diary, posts } from './circle.ts'
import { doctors, lecturers } from './experts.ts'
import { gistOf } from './films.ts'
import { courses, lives } from './lessons.ts'
import { emergencies, selfRescues } from './rescues.ts'
import type { Subject } from './subject.ts'
import { subjects } from './subjects.ts'
import { lessonsOf } from './syllabus.ts'
import { divisionTags, emergencyTags, selfRescueTags, topicTags } from './tags.ts'
import { tests } from './tests.ts'

const everySubject = [...subjects, ...emergencies, ...selfRescues]

function subjectOf(name: string): Subject {
  const subject = everySubject.find((one) => one.name === name)
  if (!subject) throw new Error(`No subject is called ${name}`)
  return subject
}

/** A number between the two that looks random but is the same for the same id. */
export const spread = (id: number, low: number, high: number): number =>
  low + ((Math.imul(id, 2_654_435_761) >>> 8) % (high - low + 1))

/** Deals the hands round, one card each, so that neighbours in a list are about different things. */
function deal<Card>(hands: Card[][]): Card[] {
  const rounds = Math.max(...hands.map((hand) => hand.length))
  return Array.from({ length: rounds }, (_, round) =>
    hands.flatMap((hand) => hand.slice(round, round + 1)),
  ).flat()
}

const numbered = <Item>(firstId: number, items: Item[]): (Item & { id: number })[] =>
  items.map((item, index) => ({ ...item, id: firstId + index }))

const experts = (firstId: number, list: typeof doctors) =>
  numbered(firstId, list).map((one) => ({ ...one, avatar: picture('doctor', one.gender, one.id) }))

export const allDoctors = experts(5001, doctors)
export const allLecturers = experts(5501, lecturers)
export type Expert = (typeof allDoctors)[number]

/** Those of the experts who teach the subject; who knows it best comes first. */
const knowing = (list: readonly Expert[], { name }: Subject): Expert[] =>
  list
    .filter(({ subjects }) => subjects.includes(name))
    .toSorted((one, other) => one.subjects.indexOf(name) - other.subjects.indexOf(name))

export const doctorsFor = (subject: Subject): Expert[] => knowing(allDoctors, subject)

/** Who speaks about the subject where no doctor does. */
export function lecturerOf(subject: Subject): Expert {
  const [lecturer] = knowing(allLecturers, subject)
  if (!lecturer) throw new Error(`Nobody speaks about ${subject.name}`)
  return lecturer
}

export const allNews = numbered(
  1001,
  deal(
    subjects.map((subject) =>
      subject.news.map(([title, summary]) => ({
        subject,
        title,
        summary,
        tag: divisionTags.leaf(subject.name)?.id ?? 0,
      })),
    ),
  ),
)
export type News = (typeof allNews)[number]

const videosOf = (type: 'emergency' | 'self_rescue' | 'encyclopedia', list: readonly Subject[]) => {
  const tree = { emergency: emergencyTags, self_rescue: selfRescueTags, encyclopedia: divisionTags }[type]
  return deal(
    list.map((subject) =>
      subject.videos.map((title) => ({
        type,
        subject,
        title,
        gist: gistOf(title) ?? subject.why,
        tag: tree.leaf(subject.name)?.id ?? 0,
      })),
    ),
  )
}

export const allVideos = numbered(2001, [
  ...videosOf('emergency', emergencies),
  ...videosOf('self_rescue', selfRescues),
  ...videosOf('encyclopedia', subjects),
])
export type Video = (typeof allVideos)[number]

export const allCourses = numbered(
  3001,
  courses.map(([title, subject, headline, summary, price, special]) => ({
    ...special,
    title,
    subject: subjectOf(subject),
    headline,
    summary,
    price,
    lessons: special?.isAnnounced ? [] : lessonsOf(title, subjectOf(subject), subjectOf),
  })),
)
export type Course = (typeof allCourses)[number]

export const allLives = numbered(
  4001,
  lives.map(([title, subject, headline, price, state, special]) => ({
    ...special,
    title,
    subject: subjectOf(subject),
    headline,
    price,
    state,
  })),
)
export type Live = (typeof allLives)[number]

/** The doctors who teach a course or live. */
export const teachersOf = (lesson: Course | Live): Expert[] =>
  lesson.hasNoDoctors ? [] : doctorsFor(lesson.subject)

/** The one whom lists name with a course or live: the first of those on its page. */
export const leaderOf = (lesson: Course | Live): Expert => teachersOf(lesson)[0] ?? lecturerOf(lesson.subject)

/** How many people take part in a live, or learn in a course: none before it has lessons. */
export function audienceOf(lesson: Course | Live): number {
  if ('state' in lesson) return spread(lesson.id, 60, 4_000)
  return lesson.lessons.length > 0 ? spread(lesson.id, 320, 26_000) : 0
}

export const taughtBy = <Lesson extends Course | Live>(
  doctor: Expert,
  lessons: readonly Lesson[],
): Lesson[] => lessons.filter((lesson) => teachersOf(lesson).includes(doctor))

export const allTests = numbered(6001, tests)
export type Test = (typeof allTests)[number]

const postsOf = (list: typeof posts) =>
  list.map(([topic, content, pictures, more]) => ({
    topic: topicTags.leaf(topic)?.id ?? 0,
    content,
    pictures,
    ...more,
  }))
export const firstPosts = postsOf(posts)
/** Those of the README's account. */
export const ownPosts = postsOf(diary)

/** The others of a list, what is most like the given one first: of its own subject, then of its ward, its department. */
export function othersThan<Item extends Course | Live>(given: Item, items: readonly Item[]): Item[] {
  const namesOf = ({ subject }: Item) => [...subject.division, subject.name]
  const likeness = (item: Item) => namesOf(item).filter((name) => namesOf(given).includes(name)).length
  return items.filter((item) => item !== given).toSorted((one, other) => likeness(other) - likeness(one))
}

/** Of all articles, courses or lives those about any of the subjects. */
export const about = <Item extends { subject: Subject }>(
  subjects: string[],
  items: readonly Item[],
): Item[] => items.filter(({ subject }) => subjects.includes(subject.name))
