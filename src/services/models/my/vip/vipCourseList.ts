import type { ServiceRecord } from '@/packages/mappable'
import { courseList } from '@/services/models/home/course/courseList'

/** The courses that members get at a discount. An answer that does not tell the discount counts as a failure. */
export const vipCourseList = {
  map(data: unknown) {
    if (!(data as ServiceRecord | null)?.config) throw new TypeError('No discount for members')
    return courseList.map(data)
  },
}
