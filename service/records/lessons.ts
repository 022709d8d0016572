/*
 * Turns courses, their lessons, lives and tests from the content catalogue into the records that
 * the service sends. Each maker takes the world and the visitor first and hands back a function
 * for one item, so that what depends on the visitor is prepared once for a whole list. What the
 * visitor has done comes from marks, belongings and progress; prices and people come from the
 * content. A lesson has no access rules of its own: sectionFor asks courseFor and copies them from
 * its course.
 */
import {
  audienceOf,
  type Course,
  leaderOf,
  type Live,
  spread,
  teachersOf,
  type Test,
} from '../content/catalog.ts'
import { daysOf, memberPriceOf } from '../content/sales.ts'
import type { Lesson } from '../content/syllabus.ts'
import { picture } from '../pictures/address.ts'
import type { World } from '../state/world.ts'
import { clip, lengthOf, tune } from './articles.ts'
import { doctorFor, lecturerFor, type Visitor } from './people.ts'

/**
 * In seconds, the unit of world.now(); startOf has to multiply by 1000 before it can make a Date
 * of that.
 */
const hour = 3600

/** Sections have no list of their own: the course's id and the lesson's number make up their id. */
export const sectionId = (course: number, lesson: number): number => course * 100 + lesson

/**
 * Price and access are told apart: is_free depends on price and membership, is_have on belongings
 * alone. A course that costs nothing and needs no subscription has can_view 1 for everybody,
 * signed in or not; for the others can_view repeats is_have, so is_free 1 does not by itself open
 * a course for members.
 */
export function courseFor(world: World, visitor: Visitor) {
  const { belongings, marks } = world
  const lecturer = lecturerFor(world, visitor)
  const doctor = doctorFor(world, visitor)
  return (course: Course) => {
    const { id, subject, price } = course
    // The end must lie ahead: a membership that ends at this very second has ended. Without a
    // visitor there is no membership.
    const isMember = visitor !== undefined && visitor.vipUntil > world.now()
    const free = price === 0 || (isMember && course.isForMembers) ? 1 : 0
    const days = daysOf(course)
    const owned = belongings.flag('course', visitor?.id, id)
    const leader = leaderOf(course)
    // Math.round keeps org_price whole: a price of 99 gives 158.4 and so 158. The times follow
    // from the ids: 3030 was created now, 3029 nine days ago, and an id above 3030 would lie in
    // the future.
    return {
      id,
      title: course.title,
      summary: course.summary,
      logo_url: picture('wide', subject.art, id, course.headline),
      main_logo_url: picture('wide', subject.art, id, course.headline),
      courseType: 'course',
      type: 'course',
      status: 1,
      price,
      org_price: Math.round(price * 1.6),
      is_show_org_price: free ? 0 : 1,
      vip_price: memberPriceOf(course) ?? 0,
      is_vip_course: memberPriceOf(course) === undefined ? 0 : 1,
      is_free: free,
      is_have: owned,
      can_view: price === 0 && !course.isSubscribed ? 1 : owned,
      is_limit_purchase_time: days ? '1' : '0',
      purchase_duration: days,
      purchase_duration_title: days ? `${days}天` : '',
      study_num: audienceOf(course),
      apply_num: audienceOf(course),
      course_section_num: course.lessons.length,
      lecturer_id: leader.id,
      lecturer: lecturer(leader),
      doctors: teachersOf(course).map(doctor),
      store_num: spread(id, 20, 2_000) + marks.count('course/store', id),
      is_store: marks.flag('course/store', visitor?.id, id),
      share_url: `/service/share/course/${id}`,
      created_time: world.now() - (3030 - id) * 9 * 24 * hour,
    }
  }
}

/**
 * The returned function fits lessons.map: the index counts from 0, numbers and ids from 1, so the
 * first lesson of course 3001 is 300101. What courseFor says is read once, when the maker is made,
 * so a purchase after that needs a new maker. Progress is kept under visitor and section, and is 0
 * where nothing is stored.
 */
export function sectionFor(world: World, visitor: Visitor, course: Course) {
  const { can_view: canView, is_have: owned, is_free: free } = courseFor(world, visitor)(course)
  return ({ title, paragraphs }: Lesson, index: number) => ({
    id: sectionId(course.id, index + 1),
    num: index + 1,
    custom_num: `第${index + 1}节`,
    order: index + 1,
    course_id: course.id,
    title,
    summary: paragraphs[0],
    // Every third section is there to be listened to.
    ...(index % 3 === 2 ? { type: 'audio', media_url: tune } : { type: 'video', media_url: clip }),
    logo_url: picture('wide', course.subject.art, course.id + index),
    media_data: { duration: lengthOf(course.id + index) },
    duration: lengthOf(course.id + index),
    is_free: free,
    is_have: owned,
    can_view: canView,
    is_audition: index === 0 ? 1 : 0,
    audition_time: 8,
    price: 0,
    status: 1,
    current_user_progress: world.progress.get(`${visitor?.id}/${sectionId(course.id, index + 1)}`) ?? 0,
  })
}

/** Lives to come start on the next evenings, the others lie behind. */
function startOf(world: World, live: Live): number {
  // Half past seven in the evening of the current day, in the time zone of the process; setHours
  // returns milliseconds.
  const today = new Date(world.now() * 1000).setHours(19, 30, 0, 0) / 1000
  const place = live.id - 4001
  // A live that is running began twenty minutes ago whenever one asks, so its over_time stays
  // seventy minutes ahead.
  if (live.state === 1 || live.state === 2) return world.now() - 1200
  // In state 0, live 4001 starts tomorrow evening and 4002 the evening after. Otherwise the place
  // counts backwards: 4005 has place 4 and began four days ago.
  return today + (live.state === 0 ? place + 1 : -place) * 24 * hour
}

/**
 * The same page is sent as live_url below state 3 and as live_playback in state 3, so a client can
 * tell from the filled field which one it opens. A price or a subscription makes can_view depend
 * on belongings. Bookings add to show_reservation_num, while apply_num stays at the audience.
 */
export function liveFor(world: World, visitor: Visitor) {
  const { belongings, marks } = world
  const lecturer = lecturerFor(world, visitor)
  const doctor = doctorFor(world, visitor)
  return (live: Live) => {
    const { id, subject, price, state } = live
    const leader = leaderOf(live)
    const start = startOf(world, live)
    const page = `/service/live/${id}`
    return {
      id,
      title: live.title,
      summary: subject.why,
      logo_url: picture('wide', subject.art, id, live.headline),
      main_logo_url: picture('wide', subject.art, id, live.headline),
      courseType: 'living',
      type: 'live',
      status: 1,
      live_status: state,
      start_time: start,
      over_time: start + 1.5 * hour,
      // Before it begins, there is a waiting room.
      live_url: state < 3 ? page : '',
      live_playback: state === 3 ? page : '',
      view_num: state ? spread(id, 900, 66_000) : 0,
      price,
      is_free: price ? 0 : 1,
      is_have: belongings.flag('live', visitor?.id, id),
      can_view: price || live.isSubscribed ? belongings.flag('live', visitor?.id, id) : 1,
      can_chat: 0,
      apply_num: audienceOf(live),
      show_reservation_num: audienceOf(live) + marks.count('live/attention', id),
      appoint_status: marks.flag('live/attention', visitor?.id, id),
      is_store: marks.flag('live/store', visitor?.id, id),
      lecturer_id: leader.id,
      lecturer: lecturer(leader),
      doctors: teachersOf(live).map(doctor),
      share_url: `/service/share/live/${id}`,
    }
  }
}

/** Whether the answers to a test decide which questions come. */
export const isBranching = ({ questions }: Test): boolean => questions.some(({ leadsTo }) => leadsTo)

/**
 * One question with a leadsTo is enough to make the mode 'skip'; without any, the questions come
 * in 'sequence'.
 */
export function testFor({ marks }: World, visitor: Visitor) {
  return (test: Test) => ({
    id: test.id,
    title: test.title,
    summary: test.summary,
    mode: isBranching(test) ? 'skip' : 'sequence',
    question_num: test.questions.length,
    status: 1,
    is_test: marks.flag('test', visitor?.id, test.id),
    logo_url: picture('square', test.art, test.id),
    join_num: spread(test.id, 1_200, 96_000),
  })
}
