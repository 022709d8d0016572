import type { ServiceRecord } from '@/packages/mappable'
import { courseList } from '@/services/models/home/course/courseList'

/** What members learn for less. An answer without their discount is a broken one. */
export const vipCourseList = {
  map(data: unknown) {
    if (!(data as ServiceRecord | null)?.config) throw new TypeError('No discount for members')
    return courseList.map(data)
  },
}
