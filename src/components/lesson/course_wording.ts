import { yuan } from '@/components/price/yuan'
import { isSet, readsAs, type Loose } from '@/packages/utils/readsAs'

type Count = number | string

/** The fields of a course or live that its cards put into words. */
export interface Lesson {
  courseType?: string
  price?: Loose
  vipPrice?: Loose
  isFree?: Loose
  canView?: Loose
  liveStatus?: Loose
  startTime?: string
  appointStatus?: Loose
  studyNum?: Count
  applyNum?: Count
  showReservationNum?: Count
}
type Wording = (lesson: Lesson) => string

/** What stands in the place of the price, by the kind of card. */
export const priceOf = {
  card({ canView, isFree, price }) {
    if (readsAs(canView, 1)) return '进入学习'
    if (readsAs(isFree, 1)) return '免费'
    // Some lives come without these fields: their price is shown as it was sent.
    return readsAs(isFree, 0) && readsAs(canView, 0) ? yuan(price) : String(price ?? '')
  },
  notice: ({ price }) => (readsAs(price, 0) ? '免费' : yuan(price)),
  home({ canView, isFree, price }) {
    if (isSet(canView)) return '进入学习'
    return isSet(isFree) ? '免费' : `¥${price}`
  },
  member: ({ vipPrice }) => (Number(vipPrice) > 0 ? `VIP ¥${vipPrice}` : 'VIP 免费'),
} satisfies Record<string, Wording>

const booked: Wording = ({ showReservationNum }) => `${showReservationNum || 0}人已预约`
const learning: Wording = ({ studyNum }) => `${studyNum || 0}人已学习`

/** How many people take part, by the kind of card. */
export const audienceOf = {
  card(lesson) {
    if (lesson.courseType === 'course') return learning(lesson)
    return readsAs(lesson.liveStatus, 0) ? booked(lesson) : `${lesson.applyNum || 0}人已参与`
  },
  own: (lesson) => (lesson.courseType === 'living' ? booked(lesson) : `${lesson.applyNum || 0}人已报名`),
  notice: booked,
  home: learning,
} satisfies Record<string, Wording>

/** Whether a live is on air, and otherwise when it starts. */
export const liveTimeOf: Wording = ({ liveStatus, startTime = '' }) =>
  readsAs(liveStatus, 1) ? '正在直播' : `直播时间：${startTime}`

interface LiveButton {
  text: string
  /** A tap books the live, or cancels the booking. */
  books?: boolean
  /** The field with the address that a tap opens. */
  shows?: 'liveUrl' | 'livePlayback'
}
const startedLives: (LiveButton & { states: number[] })[] = [
  { states: [1, 2], text: '直播中', shows: 'liveUrl' },
  { states: [3, 9], text: '回放', shows: 'livePlayback' },
]

/** The button of a live; without a text when the state is none that it knows. */
export function liveButtonOf({ liveStatus, appointStatus }: Lesson): LiveButton {
  if (readsAs(liveStatus, 0)) {
    const text = readsAs(appointStatus, 0) ? '预约' : readsAs(appointStatus, 1) ? '已预约' : ''
    return { text, books: true }
  }
  return startedLives.find(({ states }) => states.some((state) => readsAs(liveStatus, state))) ?? { text: '' }
}

/** How far the user is with a course of their own. `look` names the state's colour. */
export function studyStateOf(studyStatus: Loose) {
  if (readsAs(studyStatus, 0)) return { text: '未开始', look: 'waiting' }
  return readsAs(studyStatus, 1) ? { text: '学习中', look: 'studying' } : { text: '已学完', look: 'finished' }
}
