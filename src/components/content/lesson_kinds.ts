import CourseOrLiving from '@/components/common/course_or_living_comp.vue'
import LiveNotice from '@/components/common/live_notice_comp.vue'
import type { Id } from '@/packages/mappable'
import type { Loose } from '@/packages/utils/readsAs'
import { bookLive } from '@/scripts/live/bookLive'
import { healthyCourse } from '@/services/models/home/course/courseOrLiving'
import { liveCourse } from '@/services/models/home/living/liveCourse'
import type { ContentKind } from './content_kinds'

// In a file of their own: the pages of lessons would otherwise load the cards and players of all kinds.
export const course: ContentKind = {
  mapper: healthyCourse,
  card: CourseOrLiving,
  takes: 'myHealthyCourseData',
  settings: { pageInfoType: 'homePage' },
  listen: (_lesson, { patch, booking }) => ({
    appointThisLive: ({ liveId: id = '', isAppoint }: { liveId?: Id; isAppoint: Loose }) =>
      bookLive({ id, appointStatus: isAppoint }, { ...booking, patch }),
  }),
}

export const live: ContentKind = {
  mapper: liveCourse,
  card: LiveNotice,
  takes: 'liveNoticeData',
  settings: { liveType: 'price' },
  columns: 2,
  // Only cards with the `liveType` "appoint" have the button.
  listen: (_live, { patch, booking }) => ({
    'appoint-this-live': (id: Id, appointStatus: Loose) =>
      bookLive({ id, appointStatus }, { ...booking, patch }),
  }),
}
