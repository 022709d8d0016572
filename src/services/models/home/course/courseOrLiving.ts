import {
  from,
  id,
  Mappable,
  number,
  or,
  recordOf,
  sent,
  sentNumber,
  sentText,
  text,
  type Id,
  type ViewOf,
} from '@/packages/mappable'
import { dateOf } from '@/services/models/dates'
import { amount, everyOf, imageOf } from '@/services/models/fields'
import { doctor } from '@/services/models/home/doctor/doctor'
import { courseLecturer } from '@/services/models/home/lecturer'

/** What courses and packages of them have in common. */
export const courseFields = {
  id,
  title: text,
  name: sentText,
  summary: text,
  content: text,
  logoUrl: imageOf('o'),
  mainLogoUrl: imageOf('o'),
  isVipCourse: number,
  liveStatus: sentNumber,
  liveUrl: sentText,
  livePlayback: sentText,
  createdTime: sentNumber,
  lecturerId: sent<Id>(),
  lecturer: recordOf(courseLecturer),
  recommend: sentNumber,
  recommendIndex: sentNumber,
  updatedTime: sentNumber,
  startTime: dateOf('MM月DD日 HH:mm'),
  overTime: dateOf('MM月DD日 HH:mm'),
  showReservationNum: number,
  viewNum: number,
  /** Zero or absent: withdrawn. */
  status: sentNumber,
  studyNum: number,
  applyNum: number,
  courseSectionNum: number,
  appointStatus: sentNumber,
  isStore: sentNumber,
  storeNum: number,
  isFree: number,
  isHave: sentNumber,
  /** Not zero: every section may be studied. */
  canView: number,
  price: amount,
  orgPrice: amount,
  canChat: sentNumber,
  chatId: or<Id | null>(null),
  type: sentText,
  isPraise: sentNumber,
  praiseNum: number,
  buyPrice: sent<number | string>(),
  vipPrice: amount,
  courseModality: text,
  masterTeacherId: sent<Id>(),
  virtualApplyNum: number,
  teacherType: sentText,
  teacherName: sentText,
  teacherSummary: sentText,
  teacherTitle: sentText,
  teacherAvatar: imageOf('o'),
  chatCloseTime: sentNumber,
  teacherAvatarFile: sentText,
  /** "1": whoever buys it may use it only for as long as `purchaseDurationTitle` says. */
  isLimitPurchaseTime: sent<number | string>(),
  purchaseDuration: number,
  purchaseDurationTitle: sentText,
  isShowOrgPrice: sentNumber,
  order: sentNumber,
  shareUrl: text,
  doctors: everyOf(doctor),
}

/** A course, or a live where the service lists it among courses: hence the fields of both. */
export const healthyCourse = new Mappable({
  ...courseFields,
  componentType: from('componentType', or('healthyCourse')),
  /** "course" opens the course detail, "living" the live detail. */
  courseType: from('courseType', or('course')),
})
export type HealthyCourse = ViewOf<typeof healthyCourse>
