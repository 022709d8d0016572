/*
 * Shares how a course list is narrowed: by which property, and to which value. At first nothing is
 * narrowed.
 */
import { defineRecord } from '@/packages/global-data'

export interface CourseFilter {
  filterType: '' | 'study_status' | 'is_price' | 'source_type'
  /** Empty for all. */
  filterTypeValue: number | string
}

export const MyCourseFilterSection = defineRecord<{ myCourseObj: CourseFilter }>('MyCourseFilterSection', {
  myCourseObj: { filterType: '', filterTypeValue: '' },
})
