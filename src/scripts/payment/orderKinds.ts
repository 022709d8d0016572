import type { Id } from '@/packages/mappable'
import { ownEntry } from '@/packages/utils/ownEntry'
import { paymentClient } from '@/services/api/paymentClient'
import type { Answer } from '@/services/envelope'
import type { OrderAnswer } from '@/services/models/my/order/placedOrder'

/** How a payment goes out: WeChat Pay, Alipay, or the user's own gold beans. */
export type PayChannel = 'wxpay' | 'alipay' | 'wallet'

/** 1 asks what an order would cost, 0 places it. */
export interface OrderTerms {
  confirm: 0 | 1
  /** How many are bought; only gifts may be more than one. */
  num?: number
  coupon_id?: Id
}

/** What can be ordered, and what becomes of it. */
export interface OrderKind {
  order(id: Id, terms: OrderTerms): Answer<OrderAnswer>
  /** Bought for others: the buyer chooses how many, and shares them afterwards. */
  isGift: boolean
  /** What is learned from it. Packages hold courses, or lives. */
  lesson?: 'course' | 'live'
  /** On iPhones, Apple's store alone sells memberships and gold beans, and these beans pay for courses and lives. */
  channels: Record<'android' | 'ios', readonly PayChannel[]>
  /** Where the user goes on from the page that says that it is paid. */
  button: { title: string; type: 'backToVip' | 'backToBalance' | 'toMyCourses' | 'giveToFriend' }
}

const boughtInApp = { android: ['wxpay', 'alipay'], ios: [] } as const
const boughtWithBeans = { android: ['wxpay', 'alipay', 'wallet'], ios: ['wallet'] } as const

const orderLesson = {
  course: (id: Id, terms: object) => paymentClient.confirmVideoCourseOrder({ course_id: id, ...terms }),
  live: (id: Id, terms: object) => paymentClient.confimLiveCourseOrder({ live_id: id, ...terms }),
}

const lessonKind = (lesson: 'course' | 'live', isGift: boolean): OrderKind => ({
  order: (id, terms) => orderLesson[lesson](id, { ...terms, present: isGift ? 1 : 0 }),
  isGift,
  lesson,
  channels: boughtWithBeans,
  button: isGift
    ? { title: '赠送好友', type: 'giveToFriend' }
    : { title: '查看购买课程', type: 'toMyCourses' },
})

/** All that the app sells, by `payContentType`. A package is ordered like one course or live, by an id of its own. */
export const orderKinds = {
  vip: {
    order: (id, { confirm }) => paymentClient.confimVipOrder({ vip_config_id: id, confirm }),
    isGift: false,
    channels: boughtInApp,
    button: { title: '返回我的会员', type: 'backToVip' },
  },
  goldenBean: {
    order: (id, { confirm }) => paymentClient.confimGoldenBeanOrder({ config_id: id, confirm }),
    isGift: false,
    channels: boughtInApp,
    button: { title: '返回我的余额', type: 'backToBalance' },
  },
  liveCourse: lessonKind('live', false),
  liveCourseGift: lessonKind('live', true),
  liveCoursePackage: lessonKind('live', false),
  liveCoursePackageGift: lessonKind('live', true),
  videoCourse: lessonKind('course', false),
  videoCourseGift: lessonKind('course', true),
  videoCoursePackage: lessonKind('course', false),
  videoCoursePackageGift: lessonKind('course', true),
} satisfies Record<string, OrderKind>

export type PayContentType = keyof typeof orderKinds
export const isPayContentType = (type: unknown): type is PayContentType =>
  ownEntry(orderKinds, type) !== undefined

/** The kind that a page was opened for. Links open pages too, and can name anything. */
export const orderKindOf = (type: string | undefined): OrderKind | undefined => ownEntry(orderKinds, type)
