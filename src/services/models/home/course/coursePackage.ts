import { from, Mappable, type ViewOf } from '@/packages/mappable'
import { everyOf, imageOf } from '@/services/models/fields'
import { liveCourse, liveFields, type LiveCourse } from '@/services/models/home/living/liveCourse'
import { courseFields, healthyCourse, type HealthyCourse } from './courseOrLiving'

/** A package has one picture for all places. */
const pictures = { logoUrl: imageOf('o'), mainLogoUrl: from('logo_url', imageOf('o')) }

/** Courses that are sold together. */
export const healthyCoursePackage = new Mappable({
  ...courseFields,
  ...pictures,
  itemCourses: everyOf(healthyCourse),
})

/** Lives that are sold together. */
export const livingCoursePackage = new Mappable({
  ...liveFields,
  ...pictures,
  itemLives: everyOf(liveCourse),
})

/** Either of them, as the page shows it. */
export type LessonPackage = Pick<
  ViewOf<typeof livingCoursePackage>,
  'id' | 'title' | 'summary' | 'mainLogoUrl' | 'price' | 'isFree' | 'isStore' | 'lecturer' | 'shareUrl'
> & {
  canView: boolean | number
  itemCourses?: HealthyCourse[]
  itemLives?: LiveCourse[]
}
