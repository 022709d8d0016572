import { from, id, Mappable, number, or, recordOf, text } from '@/packages/mappable'
import { dateOf } from '@/services/models/dates'
import { imageOf } from '@/services/models/fields'
import { lecturer } from '@/services/models/home/lecturer'

const course = new Mappable({
  id,
  courseType: from('courseType', or('course')),
  logoUrl: imageOf('o'),
  courseSectionNum: number,
  title: text,
  status: number,
  applyNum: number,
  lecturer: recordOf(lecturer),
})

/** What the user has of the course. */
const ownership = new Mappable({
  studyStatus: number,
  overTime: dateOf('YYYY-MM-DD'),
  surplusDays: number,
})

/** One of the user's own courses, which the service sends apart from what the user has of it. */
export const myCourse = {
  map(data: unknown) {
    const sent = (data ?? {}) as { course?: unknown; owner?: unknown }
    return { ...course.map(sent.course), ...ownership.map(sent.owner) }
  },
}
export type MyCourse = ReturnType<typeof myCourse.map>
