/*
 * Lists the courses and lives that a user owns. Each ownership record is joined with its catalogue
 * entry first, because the filters need the source from the one and the price from the other.
 * Courses also get a study status, worked out from lesson progress on each call, and are filtered
 * by it before paging. Nothing here changes any state.
 */
import { allCourses, allLives } from '../content/catalog.ts'
import type { Call, Endpoints } from '../core/call.ts'
import { find, page } from '../core/lists.ts'
import { courseFor, liveFor, sectionId } from '../records/lessons.ts'
import type { Owned } from '../state/owned.ts'
import type { World } from '../state/world.ts'

/**
 * In seconds, so `until` and world.now() have to be in seconds too.
 */
const day = 86_400

/** The user's own courses and lives. */
export function belongings(world: World): Endpoints {
  // An empty filter lets everything through. `>` binds tighter than `===`, so the last line
  // compares two booleans: '1' keeps what has a price above 0, and any other text keeps what has
  // not.
  const asked = (call: Call, { source }: Owned, { price }: { price: number }) =>
    (!call.text('source_type') || call.text('source_type') === source) &&
    (!call.text('is_price') || (call.text('is_price') === '1') === price > 0)

  /** 0 before the first lesson, 2 once all were learned to their end. */
  function studyStatus(user: number, course: (typeof allCourses)[number]): 0 | 1 | 2 {
    // Section ids count lessons from 1, hence `index + 1`. A lesson without stored progress counts
    // as 0.
    const learned = course.lessons.map(
      (_lesson, index) => world.progress.get(`${user}/${sectionId(course.id, index + 1)}`) ?? 0,
    )
    // Progress of 0, 0.4 and 1 gives 1, and 1 and 1 gives 2. A course without lessons passes both
    // tests, so this one, coming first, makes it 0.
    if (learned.every((progress) => progress === 0)) return 0
    return learned.every((progress) => progress >= 1) ? 2 : 1
  }

  return {
    'GET auth/user/course': (call) => {
      const { user } = call
      const show = courseFor(world, user)
      const owned = world.belongings
        .of('course', user.id)
        .map((terms) => ({ terms, course: find(allCourses, terms.id) }))
        .map((one) => ({ ...one, status: studyStatus(user.id, one.course) }))
        .filter(({ terms, course }) => asked(call, terms, course))
        .filter(({ status }) => !call.text('study_status') || call.number('study_status') === status)
      // Days left are rounded up, so a day and a half shows as 2. Without an `until` the answer is
      // 0.
      return page(call, owned, ({ terms: { source, until }, course, status }) => ({
        course: show(course),
        owner: {
          source_type: source,
          study_status: status,
          over_time: until,
          surplus_days: until ? Math.ceil((until - world.now()) / day) : 0,
        },
      }))
    },
    'GET auth/user/live': (call) => {
      // The terms serve the filter alone and are dropped before paging: unlike a course, a live is
      // answered without an owner block.
      const owned = world.belongings
        .of('live', call.user.id)
        .map((terms) => ({ terms, live: find(allLives, terms.id) }))
        .filter(({ terms, live }) => asked(call, terms, live))
      return page(
        call,
        owned.map(({ live }) => live),
        liveFor(world, call.user),
      )
    },
  }
}
