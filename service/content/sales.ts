import { picture, type Picture } from '../pictures/address.ts'
import { allCourses, allLives, type Course, type Live } from './catalog.ts'

export type LessonKind = 'course' | 'live'

type Bundle = [
  kind: LessonKind,
  title: string,
  headline: string,
  summary: string,
  price: number,
  holds: string[],
]

/** Courses or lives that are sold together, named by their titles. */
const bundles: Bundle[] = [
  [
    'course',
    '血压血糖尿酸必修套餐',
    '稳住三项',
    '三项指标常常一起升高，一次学会管理',
    39,
    ['高血压管理必修课', '糖友的一日三餐', '告别痛风：尿酸管理实战'],
  ],
  [
    'course',
    '新手爸妈安心套餐',
    '安心育儿',
    '从孕期到辅食，陪你走过最忙的两年',
    129,
    ['好孕四十周', '儿童常见病家庭护理', '辅食添加从零开始'],
  ],
  ['course', '全家健康入门套餐', '健康入门', '免费领取，先从小事做起', 0, ['刷牙这件小事', '颈椎自救指南']],
  [
    'live',
    '名医夜话直播套餐',
    '名医夜话',
    '睡眠、减重与压力，三场聊透',
    29.9,
    ['睡眠门诊夜话：为什么越躺越清醒', '减重平台期突破方法', '压力大的时候，试试正念'],
  ],
  [
    'live',
    '孕期与新生儿护理直播系列课（含往期回放、课后答疑与专家资料包）',
    '孕期护理',
    '孕期营养门诊、皮肤护理与发热处理，直播结束后可以反复回看',
    24.9,
    ['孕期营养门诊直播间', '湿疹宝宝的保湿课', '孩子反复发烧，专家在线答疑'],
  ],
]

export const allPackages = bundles.map(([kind, title, headline, summary, price, holds], index) => {
  const lessons: readonly (Course | Live)[] = kind === 'course' ? allCourses : allLives
  const found = lessons.filter((lesson) => holds.includes(lesson.title))
  const [first] = found
  if (!first || found.length !== holds.length) throw new Error(`${title} holds what is not taught`)
  return {
    id: 3501 + index,
    kind,
    title,
    headline,
    summary,
    price,
    art: first.subject.art,
    holds: found.map(({ id }) => id),
  }
})
export type Package = (typeof allPackages)[number]

/** What members pay for a course that has a price of its own for them. */
export function memberPriceOf({ price, isForMembers }: Pick<Course, 'price' | 'isForMembers'>) {
  if (isForMembers) return 0
  return price > 25 ? Math.floor(price / 2) : undefined
}

const day = 86_400

/** Memberships, with the field names of the service's answers but for `days`. */
export const vipPackages = [
  { name: '连续包月', mode: 'monthly', money: 15, org_price: 25, days: 31, is_consecutive: true },
  { name: '月卡', mode: 'monthly', money: 25, org_price: 30, days: 31, is_consecutive: false },
  { name: '季度卡', mode: 'quarter', money: 68, org_price: 90, days: 92, is_consecutive: false },
  { name: '年卡', mode: 'year', money: 238, org_price: 360, days: 366, is_consecutive: false },
].map((one, index) => ({ id: 601 + index, appleid: `health.vip.${one.mode}.${index + 1}`, ...one }))

/** What a code brings: a package of membership, once to each user. */
export const vipCodes: Record<string, number> = { HEALTHVIP: 602 }

/** Gold beans, one for each yuan; larger packages come with some more. */
export const beanPackages = [
  { price: 6, num: 6 },
  { price: 30, num: 30 },
  { price: 68, num: 72 },
  { price: 128, num: 138 },
  { price: 328, num: 360 },
  { price: 648, num: 728 },
].map((one, index) => ({
  id: 651 + index,
  appleid: `health.beans.${one.price}`,
  org_price: one.num,
  is_show_org_price: one.num > one.price ? 1 : 0,
  ...one,
}))

/** How many beans the app proposes to give to a video. */
export const tips = [6, 18, 66, 128, 288].map((num, index) => ({ id: 681 + index, num }))

export type GoodType = LessonKind | 'course_package' | 'live_package' | 'vip' | 'wallet' | 'present_bean'

/** What an order is about. */
export interface Good {
  type: GoodType
  id: number
  name: string
  price: number
  memberPrice?: number
  picture?: Picture
  /** What the buyer can then learn, and for how many days; 0 for ever. */
  lessons?: { kind: LessonKind; ids: number[]; days: number }
}

/** How many days a course can be watched: expensive ones for a year, 0 stands for ever. */
export const daysOf = ({ price }: { price: number }): number => (price >= 59 ? 365 : 0)

/** What is ordered under this id; lives and courses are ordered like the packages that hold them. */
export function goodOf(kind: LessonKind | 'vip' | 'wallet', id: number): Good | undefined {
  const byId = (one: { id: number }) => one.id === id
  if (kind === 'vip') {
    const vip = vipPackages.find(byId)
    return (
      vip && {
        type: kind,
        id,
        name: `会员${vip.name}`,
        price: vip.money,
        picture: picture('square', 'sun', id),
      }
    )
  }
  if (kind === 'wallet') {
    const beans = beanPackages.find(byId)
    return beans && { type: kind, id, name: `充值${beans.num}金豆`, price: beans.price }
  }
  const bundle = allPackages.find((one) => byId(one) && one.kind === kind)
  if (bundle) {
    const { title, price, art, headline, holds } = bundle
    return {
      type: `${kind}_package`,
      id,
      name: title,
      price,
      picture: picture('wide', art, id, headline),
      lessons: { kind, ids: holds, days: 0 },
    }
  }
  const lesson = kind === 'course' ? allCourses.find(byId) : allLives.find(byId)
  if (!lesson) return undefined
  const { title, price, subject, headline } = lesson
  return {
    type: kind,
    id,
    name: title,
    price,
    memberPrice: kind === 'course' ? memberPriceOf(lesson) : undefined,
    picture: picture('wide', subject.art, id, headline),
    lessons: { kind, ids: [id], days: kind === 'course' ? daysOf(lesson) : 0 },
  }
}

export const tipFor = ({ id, title }: { id: number; title: string }, beans: number): Good => ({
  type: 'present_bean',
  id,
  name: `打赏视频《${title}》`,
  price: beans,
})

interface Rule {
  /** From how much on it counts. */
  full: number
  /** Yuan off, or the share of the price that is paid. */
  off?: number
  rate?: number
}

export interface CouponKind extends Rule {
  id: number
  name: string
  description: string
  /** How long it can be used, from the day it is claimed. */
  seconds: number
  /** The ids of the courses or lives that it is limited to. */
  courses?: number[]
  lives?: number[]
  /** Not for orders, so no page of coupons shows it. */
  other?: boolean
  /** Only a redemption code brings it. */
  code?: string
}

/** Whether it can be used for this course, live or package. */
export function isGoodFor({ courses, lives, other }: CouponKind, kind: LessonKind, id: number): boolean {
  const meant = { course: courses, live: lives }[kind]
  return !other && (courses || lives ? Boolean(meant?.includes(id)) : true)
}

const idsOf = (items: readonly { id: number; price: number }[]) =>
  items.filter(({ price }) => price > 0).map(({ id }) => id)

const couponKinds: Omit<CouponKind, 'id' | 'seconds'>[] = [
  { name: '新人立减券', full: 15, off: 10, description: '全部课程与直播可用，每笔订单限用一张' },
  { name: '课程直播八折券', full: 30, rate: 0.8, description: '全部课程与直播可用，不与会员价同享' },
  {
    name: '心脑健康专享券',
    full: 19.9,
    off: 5,
    courses: idsOf(allCourses).slice(0, 2),
    description: '仅限指定课程使用',
  },
  { name: '学习季折扣券', full: 1, rate: 0.85, description: '全部课程与直播可用' },
  {
    name: '直播专享券',
    full: 9.9,
    rate: 0.57,
    lives: idsOf(allLives),
    description: '仅限付费直播使用',
  },
  {
    name: '全场课程、直播与课程套餐通用的大额满减优惠券（每笔订单限用一张）',
    full: 99,
    off: 40,
    description:
      '适用于全部课程、直播与课程套餐；请在有效期内使用，逾期作废，不可兑换现金，也不可转让给他人。',
  },
  { name: '线下体检抵用券', full: 0, off: 100, other: true, description: '到店使用' },
  { name: '亲友赠课券', full: 50, off: 20, description: '购买与赠送均可使用' },
  { name: '学习充电券', full: 9.9, off: 3, description: '全部课程与直播可用' },
  {
    name: '兑换专享五折券',
    full: 1,
    rate: 0.5,
    code: 'HEALTH50',
    description: '兑换码专享，全部课程与直播可用',
  },
  { name: '暖心券', full: 20, off: 5, description: '全部课程与直播可用' },
  { name: '学习九折券', full: 39, rate: 0.9, description: '全部课程与直播可用，不与会员价同享' },
  {
    name: '急救员认证立减券',
    full: 99,
    off: 30,
    courses: idsOf(allCourses.filter(({ title }) => title.includes('急救'))),
    description: '仅限急救课程使用',
  },
  { name: '健康礼券', full: 68, off: 18, description: '全部课程、直播与课程套餐可用' },
]

export const allCoupons: CouponKind[] = couponKinds.map((kind, index) => ({
  ...kind,
  id: 701 + index,
  seconds: (7 + index * 6) * day,
}))
