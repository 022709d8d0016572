/*
 * Describes the course window as two frames of one page, with courseType "course" or "living".
 */
import { framesOf, type WindowTable } from '../entry'

export const myCourseHeader = {
  my_course: {
    isLogin: true,
    headerType: 'sectionCourse',
    frames: framesOf('mine/my_course_frm', 'courseType', {
      my_healthy_course_frm: 'course',
      my_living_course_frm: 'living',
    }),
  },
} satisfies WindowTable
