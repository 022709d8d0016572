import { listOf, Mappable, recordOf } from '@/packages/mappable'
import { flag } from '@/services/models/fields'
import { healthyCourse } from '@/services/models/home/course/courseOrLiving'
import { liveCourse } from '@/services/models/home/living/liveCourse'
import { video } from '@/services/models/home/video/video'

/** What goes with a disease or symptom. A flag tells that there is more than the list holds. */
const result = new Mappable({
  course: listOf(healthyCourse),
  live: listOf(liveCourse),
  video: listOf(video),
  courseMore: flag,
  liveMore: flag,
  videoMore: flag,
})
export const relatedContent = new Mappable({ result: recordOf(result) })
