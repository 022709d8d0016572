import { id, listOf, Mappable, number, text } from '@/packages/mappable'
import { imageOf } from '@/services/models/fields'
import { healthyCourse } from '@/services/models/home/course/courseOrLiving'
import { information } from '@/services/models/home/information/information'
import { liveCourse } from '@/services/models/home/living/liveCourse'

/** A topic of the health circle, with what the editors have for it. */
export const topicDetail = new Mappable({
  id,
  name: text,
  logoUrl: imageOf('o'),
  order: number,
  pid: number,
  status: number,
  createdTime: number,
  updatedTime: number,
  level: number,
  /** 1 when the user follows the topic. */
  isAttention: number,
  dynamicNum: number,
  courses: listOf(healthyCourse),
  lives: listOf(liveCourse),
  informations: listOf(information),
})
