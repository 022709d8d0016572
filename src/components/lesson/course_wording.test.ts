/*
 * Tables of lessons with the exact wording expected for prices, audiences and live states. The
 * same lesson may read differently in each place that shows it, so a row lists all places side by
 * side.
 */
import { expect, test } from 'vitest'
import { audienceOf, liveButtonOf, liveTimeOf, priceOf, type Lesson } from './course_wording'

/**
 * Escaped because it looks like a plain space in the source but does not equal one.
 */
const nbsp = '\u00a0'

// The card goes by `canView` first, then `isFree`, then the price. The notice looks at the price
// alone, so 0 and '0.00' are free there whatever `isFree` says. Without `isFree`, the card shows
// the bare number.
test.each<[Lesson, Record<'card' | 'notice' | 'home', string>]>([
  [
    { isFree: 0, canView: 0, price: 9.9 },
    { card: `¥${nbsp}9.9`, notice: `¥${nbsp}9.9`, home: '¥9.9' },
  ],
  [
    { isFree: 0, canView: 0, price: 0 },
    { card: `¥${nbsp}0`, notice: '免费', home: '¥0' },
  ],
  [
    { isFree: 1, canView: 0, price: 9.9 },
    { card: '免费', notice: `¥${nbsp}9.9`, home: '免费' },
  ],
  [
    { isFree: 1, canView: 1, price: '0.00' },
    { card: '进入学习', notice: '免费', home: '进入学习' },
  ],
  [
    { canView: false, price: 9.9 },
    { card: '9.9', notice: `¥${nbsp}9.9`, home: '¥9.9' },
  ],
])('the price of %j', (lesson, expected) => {
  const { card, notice, home } = priceOf
  expect({ card: card(lesson), notice: notice(lesson), home: home(lesson) }).toEqual(expected)
})

test('members have a price of their own', () => {
  // A missing member price reads as free, just like 0.
  expect([{ vipPrice: 5 }, { vipPrice: 0 }, {}].map(priceOf.member)).toEqual([
    'VIP ¥5',
    'VIP 免费',
    'VIP 免费',
  ])
})

/**
 * Three different numbers, so the text reveals which count was used.
 */
const counts = { studyNum: 1, applyNum: 2, showReservationNum: 3 }

// Home uses `studyNum` in each row. The other two depend on the course type, and the card also on
// the live status: 3 booked before the start, 2 taking part later.
test.each<[Lesson, Record<'card' | 'own' | 'home', string>]>([
  [{ courseType: 'course' }, { card: '1人已学习', own: '2人已报名', home: '1人已学习' }],
  [
    { courseType: 'living', liveStatus: 0 },
    { card: '3人已预约', own: '3人已预约', home: '1人已学习' },
  ],
  [
    { courseType: 'living', liveStatus: 3 },
    { card: '2人已参与', own: '3人已预约', home: '1人已学习' },
  ],
])('the audience of %j', (kind, expected) => {
  const lesson = { ...counts, ...kind }
  const { card, own, home } = audienceOf
  expect({ card: card(lesson), own: own(lesson), home: home(lesson) }).toEqual(expected)
})

// Before the start, the button depends on `appointStatus` and has no text if that is missing.
// Status 9 offers the replay, whereas 4 leaves the button empty.
test.each<[Lesson, time: string, button: string]>([
  [{ liveStatus: 0, appointStatus: 0 }, '直播时间：10月18日 19:30', '预约'],
  [{ liveStatus: 0, appointStatus: 1 }, '直播时间：10月18日 19:30', '已预约'],
  [{ liveStatus: 0 }, '直播时间：10月18日 19:30', ''],
  [{ liveStatus: 1 }, '正在直播', '直播中'],
  // Both 1 and 2 mean that the live is on air, but with 2 only the button says so.
  [{ liveStatus: 2 }, '直播时间：10月18日 19:30', '直播中'],
  [{ liveStatus: 9 }, '直播时间：10月18日 19:30', '回放'],
  [{ liveStatus: 4 }, '直播时间：10月18日 19:30', ''],
])('a live in the state %j', (state, time, button) => {
  const live = { ...state, startTime: '10月18日 19:30' }
  expect([liveTimeOf(live), liveButtonOf(live).text]).toEqual([time, button])
})
