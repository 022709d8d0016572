import { allCourses, allDoctors, allLives, type Course, type Live, taughtBy } from '../content/catalog.ts'
import { introduction } from '../content/markup.ts'
import { divisionTags } from '../content/tags.ts'
import { allPackages, type Package } from '../content/sales.ts'
import { detail, toggle } from '../core/endpoints.ts'
import type { Call, Endpoint, Endpoints } from '../core/call.ts'
import { find, page, take } from '../core/lists.ts'
import { missing } from '../core/refusal.ts'
import { chaptersOf, courseFor, liveFor, sectionFor } from '../records/lessons.ts'
import { packageFor } from '../records/packages.ts'
import type { World } from '../state/world.ts'
import { commentsOn } from './comments.ts'

/** The courses or lives that a list asks for: of a department, or of one doctor's ward. */
function asked<Item extends Course | Live>(call: Call, items: readonly Item[]): Item[] {
  const division = call.number('division_tag_id')
  const doctor = call.number('doctor_id') && find(allDoctors, call.number('doctor_id'))
  return (doctor ? taughtBy(doctor, items) : items).filter(({ subject }) =>
    divisionTags.within(divisionTags.leaf(subject.name)?.id ?? 0, division),
  )
}

const others = <Item extends { id: number }>(items: readonly Item[], id: number): Item[] =>
  take(items, 5, id + 1).filter((item) => item.id !== id)

export function lessons(world: World): Endpoints {
  const courseById = (id: number) => allCourses.find((course) => course.id === id)
  const liveById = (id: number) => allLives.find((live) => live.id === id)
  const sectionsOf = (call: Call, course: Course) =>
    chaptersOf(course).map(sectionFor(world, call.visitor, course))
  const sectionById = (id: number) => courseById(Math.floor(id / 100))

  /** Packages are asked for at the same path as the courses or lives that they hold. */
  const packageOr =
    (kind: Package['kind'], other: Endpoint): Endpoint =>
    (call) => {
      const bundle = allPackages.find((one) => one.kind === kind && one.id === call.number('id'))
      return bundle ? packageFor(world, call.visitor)(bundle) : other(call)
    }

  return {
    'GET course': (call) => page(call, asked(call, allCourses), courseFor(world, call.visitor)),
    'GET course/detail': packageOr(
      'course',
      detail(world, allCourses, courseFor, ({ subject, summary }) => introduction(subject, summary)),
    ),
    'GET course/rel-recommend': (call) =>
      page(call, others(allCourses, call.number('id')), courseFor(world, call.visitor)),
    ...toggle(world, 'course/store', courseById),
    'GET course/section': (call) => {
      const list = sectionsOf(call, find(allCourses, call.number('course_id')))
      return { list, total: list.length }
    },
    'GET course/section/detail': (call) => {
      const id = call.number('id')
      const course = sectionById(id) ?? missing()
      return sectionsOf(call, course).find((section) => section.id === id) ?? missing()
    },
    ...commentsOn(world, 'course_section', 'course/section', 'course_section_id', sectionById),
    'POST auth/user/course/study-record': (call) => {
      const id = call.number('course_section_id')
      if (!sectionById(id)) missing()
      const record = `${call.user.id}/${id}`
      // Who opens a lesson again starts from its beginning, but has learned what was played before.
      world.progress.set(record, Math.max(world.progress.get(record) ?? 0, call.number('progress')))
      return null
    },

    'GET live': (call) => {
      const states = call.numbers('live_status')
      const list = asked(call, allLives).filter(({ state }) => !states.length || states.includes(state))
      return page(call, list, liveFor(world, call.visitor))
    },
    'GET live/detail': packageOr(
      'live',
      detail(world, allLives, liveFor, ({ subject }) => introduction(subject)),
    ),
    'GET live/rel-recommend': (call) =>
      page(call, others(allLives, call.number('id')), liveFor(world, call.visitor)),
    ...toggle(world, 'live/store', liveById),
    ...toggle(world, 'live/attention', liveById),
  }
}
