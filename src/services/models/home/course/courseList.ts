import { made, Mappable, number, type ServiceRecord } from '@/packages/mappable'
import { healthyCourse, type HealthyCourse } from './courseOrLiving'

const courses = (value: unknown): HealthyCourse[] =>
  Array.isArray(value) ? value.map((course: ServiceRecord | null) => healthyCourse.map(course)) : []

/** One page of courses; some answers name their list `courses`. */
export const courseList = new Mappable({
  total: number,
  list: made((list, source) => Object.assign(courses(list), courses(source.courses))),
})
