import { id, list, listOf, made, Mappable, number, text, type Id, type ViewOf } from '@/packages/mappable'
import { imageOf } from '@/services/models/fields'
import { bannerInfo } from '@/services/models/home/bannerInfo'
import { healthyCourse } from '@/services/models/home/course/courseOrLiving'
import { divisionTagInfo } from './divisionTagInfo'

/** What subjects and ranking lists have in common. `type` says what they hold: "course" or "live". */
const collection = {
  id,
  name: text,
  type: text,
  order: number,
  status: number,
  logo: text,
  logoUrl: imageOf('o'),
  createdTime: number,
  updatedTime: number,
  liveIds: list<Id>(),
  lives: listOf(healthyCourse),
}

export const subjectInfo = new Mappable(collection)

export const rankInfo = new Mappable({
  ...collection,
  bannerUrl: imageOf('o'),
  backgroundColor: made((colour) => (colour as string | null) || '#000000'),
  subName: text,
  courseIds: list<Id>(),
  courses: listOf(healthyCourse),
})
export type RankInfo = ViewOf<typeof rankInfo>

/** The top of the course home and of the live home. */
export const healthyCourseHomeModel = new Mappable({
  banners: listOf(bannerInfo),
  subjects: listOf(subjectInfo),
  rankList: listOf(rankInfo),
  recommend: listOf(healthyCourse),
  divisionTags: listOf(divisionTagInfo),
})
export type HealthyCourseHome = ViewOf<typeof healthyCourseHomeModel>
