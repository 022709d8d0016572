/*
 * Serves courses and lives: lists, details, recommendations, the sections of a course and how far
 * a user has played them. Lists are narrowed by `asked`, then paged and shown by a record builder
 * bound to the visitor. Packages share the detail paths, so `packageOr` tries them first. Sections
 * are not stored under ids of their own; a section id is worked out from the course and the place
 * in it, and is taken apart again here.
 */
import {
  allCourses,
  allDoctors,
  allLives,
  type Course,
  type Live,
  othersThan,
  taughtBy,
} from '../content/catalog.ts'
import { introduction, warning } from '../content/markup.ts'
import { divisionTags } from '../content/tags.ts'
import { allPackages, type Package } from '../content/sales.ts'
import { detail, toggle } from '../core/endpoints.ts'
import type { Call, Endpoint, Endpoints } from '../core/call.ts'
import { find, page } from '../core/lists.ts'
import { missing } from '../core/refusal.ts'
import { courseFor, liveFor, sectionFor } from '../records/lessons.ts'
import { packageFor } from '../records/packages.ts'
import type { World } from '../state/world.ts'
import { commentsOn } from './comments.ts'

/** The courses or lives that a list asks for: of a department, or of one doctor's ward. */
function asked<Item extends Course | Live>(call: Call, items: readonly Item[]): Item[] {
  const division = call.number('division_tag_id')
  // With `doctor_id` 0 the lookup is skipped and the value stays falsy, so items of all doctors
  // pass on to the filter.
  const doctor = call.number('doctor_id') && find(allDoctors, call.number('doctor_id'))
  // Both conditions apply together: the doctor narrows first, the department then filters what is
  // left. A subject without a leaf tag is checked as tag 0.
  return (doctor ? taughtBy(doctor, items) : items).filter(({ subject }) =>
    divisionTags.within(divisionTags.leaf(subject.name)?.id ?? 0, division),
  )
}

/** What the page of a course or live recommends below it. */
const related = <Item extends Course | Live>(items: readonly Item[], id: number): Item[] =>
  othersThan(find(items, id), items).slice(0, 5)

export function lessons(world: World): Endpoints {
  const courseById = (id: number) => allCourses.find((course) => course.id === id)
  const liveById = (id: number) => allLives.find((live) => live.id === id)
  // A section id is the course id times 100 plus the place counted from 1: 1203 is the third
  // lesson of course 12. This leaves room for 99 lessons in a course. Only the course is looked up
  // here, so whoever needs the lesson has to check the place as well.
  const sectionById = (id: number) => courseById(Math.floor(id / 100))

  /** Packages are asked for at the same path as the courses or lives that they hold. */
  const packageOr =
    (kind: Package['kind'], other: Endpoint): Endpoint =>
    (call) => {
      // Kind and id must both match. A package wins over a course or live with the same id, so the
      // ids of the two must not overlap.
      const bundle = allPackages.find((one) => one.kind === kind && one.id === call.number('id'))
      return bundle ? packageFor(world, call.visitor)(bundle) : other(call)
    }

  return {
    'GET course': (call) => page(call, asked(call, allCourses), courseFor(world, call.visitor)),
    'GET course/detail': packageOr(
      'course',
      detail(world, allCourses, courseFor, ({ subject, summary, lessons }) =>
        introduction(subject, summary, lessons),
      ),
    ),
    'GET course/rel-recommend': (call) =>
      page(call, related(allCourses, call.number('id')), courseFor(world, call.visitor)),
    ...toggle(world, 'course/store', courseById),
    'GET course/section': (call) => {
      const course = find(allCourses, call.number('course_id'))
      // `map` hands over the lesson and its index, so `sectionFor` counts places from 0, as the
      // section detail below does too.
      const list = course.lessons.map(sectionFor(world, call.visitor, course))
      return { list, total: list.length }
    },
    'GET course/section/detail': (call) => {
      const id = call.number('id')
      const course = sectionById(id) ?? missing()
      // Back to counting from 0: 1203 gives 2. An id ending in 00 gives -1, where no lesson
      // stands, so it ends in `missing()` like a place beyond the last lesson.
      const place = (id % 100) - 1
      const lesson = course.lessons[place] ?? missing()
      // Lists have only its first paragraph.
      const summary = lesson.paragraphs.join('\n\n')
      return { ...sectionFor(world, call.visitor, course)(lesson, place), summary }
    },
    ...commentsOn(world, 'course_section', 'course/section', 'course_section_id', sectionById),
    'POST auth/user/course/study-record': (call) => {
      const id = call.number('course_section_id')
      if (!sectionById(id)) missing()
      // One record for a user and a section: user 7 in section 1203 has the key `7/1203`. With 300
      // stored, a report of 40 leaves 300.
      const record = `${call.user.id}/${id}`
      // Who opens a lesson again starts from its beginning, but has learned what was played before.
      world.progress.set(record, Math.max(world.progress.get(record) ?? 0, call.number('progress')))
      return null
    },

    'GET live': (call) => {
      const states = call.numbers('live_status')
      // Without any `live_status` all states pass; otherwise the state must be among those sent.
      const list = asked(call, allLives).filter(({ state }) => !states.length || states.includes(state))
      return page(call, list, liveFor(world, call.visitor))
    },
    'GET live/detail': packageOr(
      'live',
      detail(world, allLives, liveFor, ({ subject }) => introduction(subject) + warning(subject)),
    ),
    'GET live/rel-recommend': (call) =>
      page(call, related(allLives, call.number('id')), liveFor(world, call.visitor)),
    ...toggle(world, 'live/store', liveById),
    ...toggle(world, 'live/attention', liveById),
  }
}
