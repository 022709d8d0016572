/*
 * Maps a live broadcast, with its lecturer and doctors, into the view that lists and pages read.
 * The fields stand apart from the model because `livingCoursePackage` spreads them too, so a
 * change to them reaches both.
 */
import placeholder from '@/assets/common/placeholder_icon.png'
import {
  from,
  id,
  list,
  Mappable,
  number,
  or,
  recordOf,
  sentNumber,
  sentText,
  text,
  type Id,
  type ViewOf,
} from '@/packages/mappable'
import { formatNumber2 } from '@/packages/utils/formatCount'
import { dateOf } from '@/services/models/dates'
import { amount, countOf, everyOf, flag, imageOf } from '@/services/models/fields'
import { doctor } from '@/services/models/home/doctor/doctor'
import { courseLecturer } from '@/services/models/home/lecturer'

/** What lives and packages of them have in common. */
export const liveFields = {
  id,
  title: text,
  summary: text,
  content: text,
  logoUrl: imageOf('o', placeholder),
  mainLogoUrl: imageOf('o', placeholder),
  startTime: dateOf('MM月DD日 HH:mm'),
  overTime: dateOf('MM月DD日 HH:mm'),
  viewNum: countOf(formatNumber2),
  isFree: sentNumber,
  price: amount,
  canChat: number,
  type: sentText,
  chatId: or<Id | null>(null),
  status: sentNumber,
  /** 0 to come, 1 and 2 on air, 3 over with a playback, 9 over without one yet. */
  liveStatus: sentNumber,
  liveUrl: text,
  livePlayback: text,
  livePlaybackData: or<unknown>(null),
  lecturerId: id,
  lecturer: recordOf(courseLecturer),
  doctors: everyOf(doctor),
  doctorIds: list<Id>(),
  divisionTags: list<unknown>(),
  divisionTagIds: list<Id>(),
  recommend: sentNumber,
  recommendIndex: sentNumber,
  applyNum: number,
  showReservationNum: number,
  isHave: sentNumber,
  isStore: sentNumber,
  /** 1 when the user has booked a reminder. */
  appointStatus: sentNumber,
  canView: flag,
  shareUrl: text,
}

/**
 * The two marks tell a live from a course once both stand in one list: `healthyCourse` has the
 * same fields with other defaults.
 */
export const liveCourse = new Mappable({
  ...liveFields,
  componentType: from('componentType', or('livingCourse')),
  courseType: from('courseType', or('living')),
})
/**
 * `viewNum` has already been through `formatNumber2` and `price` may be text such as "19.90", so
 * neither is ready for arithmetic. `canView` is a boolean here but a number in `HealthyCourse`.
 */
export type LiveCourse = ViewOf<typeof liveCourse>
