import type { Component } from 'vue'
import CourseOrLiving from '@/components/common/course_or_living_comp.vue'
import DrugNameCard from '@/components/common/drug_name_card_comp.vue'
import EvaluationTest from '@/components/common/evaluation_test_comp.vue'
import LatestInformation from '@/components/common/latest_information_comp.vue'
import LiveNotice from '@/components/common/live_notice_comp.vue'
import PublishHealthyCircle from '@/components/common/publish_healthy_circle_comp.vue'
import VideoEncyclopedia from '@/components/common/video_encyclopedia_comp2.vue'
import SelfSavePicture, { type RescueTap } from '@/components/mine/self_save_picture_comp.vue'
import type { Id } from '@/packages/mappable'
import type { Loose } from '@/packages/utils/readsAs'
import { postActions, type PostRules } from '@/scripts/circle/postActions'
import { openKnowledge } from '@/scripts/knowledge/knowledge'
import type { Change } from '@/scripts/list/patch'
import { bookLive, type BookingRules } from '@/scripts/live/bookLive'
import type { Mapper } from '@/scripts/request/call'
import { rescueActions } from '@/scripts/video/rescueActions'
import { entryOf, type KnowledgeKind } from '@/services/models/disease/knowledge'
import { healthyCourse } from '@/services/models/home/course/courseOrLiving'
import { healthyCircle } from '@/services/models/home/healthyCircle/healthyCircle'
import { healthyTest } from '@/services/models/home/healthyTest/healthyTest'
import { information } from '@/services/models/home/information/information'
import { liveCourse } from '@/services/models/home/living/liveCourse'
import { video } from '@/services/models/home/video/video'

/** Any item that a card can show. */
export interface ContentItem {
  id: Id
}

/** What the buttons on the cards of a page need. */
export interface ContentRules {
  /** Shows a change of one item: that of `pagedList`, or one like it. */
  patch: (id: Id, change: Change<ContentItem>) => unknown
  /** How the page books lives, if not without a word. */
  booking?: Omit<BookingRules, 'patch'>
  /** What the page does differently with posts. */
  posts?: Omit<PostRules<ContentItem>, 'patch'>
}

type Listeners = Record<string, (...args: never[]) => unknown>

/** One kind of content: how its items are read, and the card that shows them wherever a page has no own one. */
export interface ContentKind {
  mapper: Mapper<ContentItem>
  card: Component
  /** The property by which the card takes its item. */
  takes: string
  settings?: Readonly<Record<string, unknown>>
  /** The cards stand apart, in so many columns. */
  columns?: 1 | 2
  /** A line parts the rows. */
  lined?: boolean
  /** What the card's buttons do. */
  listen?: (item: Readonly<ContentItem>, rules: ContentRules) => Listeners
}

export const rescue: ContentKind = {
  mapper: video,
  card: SelfSavePicture,
  takes: 'selfSavePictrueData',
  lined: true,
  listen: (_video, { patch }) => {
    const act = rescueActions({ patch })
    return { clickVideoButtonBar: (tap: RescueTap) => act(tap) }
  },
}

export const encyclopedia: ContentKind = {
  mapper: video,
  card: VideoEncyclopedia,
  takes: 'videoData',
  columns: 2,
}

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

const knowledge = (kind: KnowledgeKind): ContentKind => ({
  mapper: entryOf[kind],
  card: DrugNameCard,
  takes: 'drugData',
  settings: { showType: 'weight500', showMore: true },
  lined: true,
  listen: ({ id }) => ({ clickInfo: () => openKnowledge(kind, id) }),
})

/** All kinds by the name under which the service searches them. */
export const contentKinds = {
  emergency: rescue,
  self_rescue: rescue,
  course,
  live,
  information: {
    mapper: information,
    card: LatestInformation,
    takes: 'latestInformationData',
    lined: true,
  },
  encyclopedia,
  test_activity: { mapper: healthyTest, card: EvaluationTest, takes: 'evaluationTestData', columns: 1 },
  dynamic: {
    mapper: healthyCircle,
    card: PublishHealthyCircle,
    takes: 'healthyCircleData',
    settings: { hasDeleteIcon: 'homePage', healthyCircleType: 'needFooterBar' },
    lined: true,
    listen: (post, { patch, posts }) => postActions({ overlay: true, ...posts, patch })(post),
  },
  sickness: knowledge('sickness'),
  symptom: knowledge('symptom'),
  drug: knowledge('drug'),
} satisfies Record<string, ContentKind>

export type ContentType = keyof typeof contentKinds
export const isContentType = (type: unknown): type is ContentType =>
  typeof type === 'string' && Object.hasOwn(contentKinds, type)
export const contentKind = (type: ContentType): ContentKind => contentKinds[type]
