import type { CourseFilter } from '@/globalData/MyCourseFilterSection'

export type FilterKey = Exclude<CourseFilter['filterType'], ''>
type Filters = Partial<Record<FilterKey, Record<string, CourseFilter['filterTypeValue']>>>

const ofLives: Filters = {
  is_price: { 全部: '', 付费: 1, 免费: 2 },
  source_type: { 全部: '', 直接购买: 'general', 好友赠送: 'present' },
}
const ofCourses: Filters = {
  study_status: { 全部: '', 未学习: 0, 学习中: 1, 已完成: 2 },
  ...ofLives,
}

/** The options of each filter, in the order of the labels that a header of this type has. */
export const filtersOf = (headerType?: string): Filters =>
  headerType === 'sectionCourse' ? ofCourses : headerType === 'liveCourse' ? ofLives : {}
