import type { Component } from 'vue'
import EvaluationTest from '@/components/common/evaluation_test_comp.vue'
import LatestInformation from '@/components/common/latest_information_comp.vue'
import PublishHealthyCircle from '@/components/common/publish_healthy_circle_comp.vue'
import VideoEncyclopedia from '@/components/common/video_encyclopedia_comp2.vue'
import SelfSavePicture, { type RescueTap } from '@/components/mine/self_save_picture_comp.vue'
import type { Id } from '@/packages/mappable'
import { postActions, type PostRules } from '@/scripts/circle/postActions'
import type { Change } from '@/scripts/list/patch'
import type { BookingRules } from '@/scripts/live/bookLive'
import type { Mapper } from '@/scripts/request/call'
import { rescueActions } from '@/scripts/video/rescueActions'
import { healthyCircle } from '@/services/models/home/healthyCircle/healthyCircle'
import { healthyTest } from '@/services/models/home/healthyTest/healthyTest'
import { information } from '@/services/models/home/information/information'
import { video } from '@/services/models/home/video/video'
import { knowledgeKinds } from './knowledge_kinds'
import { course, live } from './lesson_kinds'

/** Any item that a card can show. */
export interface ContentItem {
  id: Id
}

/** What the buttons on the cards of a page need. */
export interface ContentRules {
  /** Shows the change of one item on the page: `patch` of its `pagedList`, or a function like it. */
  patch: (id: Id, change: Change<ContentItem>) => unknown
  /** How the page books lives: the toasts and signals that go with it, if any. */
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
  ...knowledgeKinds,
} satisfies Record<string, ContentKind>

export type ContentType = keyof typeof contentKinds
export const contentKind = (type: ContentType): ContentKind => contentKinds[type]
