/*
 * Feeds the models small records as the service might send them and checks what comes out, above
 * all for values that are empty, null, zero or oddly typed. No request is made: each test calls
 * `map` directly. Most expectations name only the fields that matter, since `toMatchObject` lets
 * others pass, while `toEqual` is used where nothing more may appear.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { UserInfo } from './common/userInfo'
import { comment } from './home/comment/comment'
import { courseList } from './home/course/courseList'
import { healthyCourse } from './home/course/courseOrLiving'
import { courseSection } from './home/course/courseSection'
import { healthyCircle } from './home/healthyCircle/healthyCircle'
import { healthyCourseHomeModel } from './home/homePage/healthyCourseHome'
import { homeModel } from './home/homePage/homePageContent'
import { liveCourse } from './home/living/liveCourse'
import { user } from './home/user'
import { video } from './home/video/video'
import { myCourse } from './my/course/myCourse'

/**
 * Dayjs reads a text without an offset in the local time zone, so the tests carry no fixed zone of
 * their own.
 */
const seconds = (text: string) => dayjs(text).unix()

test('the signed-in user reads as the personal pages show it', () => {
  // Counts are cut, not rounded: 123456 is 12 whole ten-thousands and reads "12w+", and 250000000
  // reads "2亿+". Exactly 10000 stays a number, and text that is no number gives 0. `sub_total`
  // feeds two fields, one shortened and one as sent.
  const counts = {
    fans_num: 123456,
    comment_num: 10000,
    hug_num: 250000000,
    store_num: 'abc',
    sub_total: 1e8,
  }
  // Of the two avatar sizes, this model takes `b`. An age of 0 stays 0 but is titled as unknown.
  expect(
    UserInfo.map({
      ...counts,
      gender: 'w',
      age: 0,
      avatar_url: { b: '/b.png', o: '/o.png' },
      is_vip: 1,
      vip_overtime: seconds('2031-03-05'),
      is_bind_weibo: 1,
    }),
  ).toMatchObject({
    fansNum: '12w+',
    commentNum: 10000,
    hugNum: '2亿+',
    collectNum: 0,
    attentionNum: '1亿+',
    subTotal: 1e8,
    genderTitle: '女',
    age: 0,
    ageTitle: '未知',
    avatarUrl: '/b.png',
    isVip: true,
    vipOvertime: '2031.03.05',
    isBindApple: 1,
  })
  // What both user models agree on when hardly anything is sent: an expiry of 0 is empty text, not
  // a day in 1970. They differ in the blanks for `isVip`, `email` and `id`.
  const nobody = { vipOvertime: '', avatarUrl: '', age: null }
  expect(UserInfo.map({ vip_overtime: 0 })).toMatchObject({ ...nobody, isVip: false, email: '', id: 0 })
  expect(user.map({ vip_overtime: 0 })).toMatchObject({ ...nobody, isVip: 0, email: null, id: '' })
  // The text "0" is truthy in JavaScript, so a plain truth test would make this user a member.
  expect(UserInfo.map({ is_vip: '0', age: '0' })).toMatchObject({ isVip: false, ageTitle: '未知' })
})

test('courses and lives read alike, but for their pictures and rights', () => {
  // The null in `doctors` is deliberate: a live keeps it as one doctor with empty fields, so the
  // list still has one entry.
  const start = { start_time: seconds('2031-03-05 09:30'), over_time: 0, logo_url: null, doctors: [null] }
  const shown = { startTime: '03月05日 09:30', overTime: '', lecturer: { id: '', name: '', avatarUrl: '' } }
  expect(healthyCourse.map(start)).toMatchObject({ ...shown, logoUrl: '', canView: 0, courseType: 'course' })
  expect(liveCourse.map(start)).toMatchObject({
    ...shown,
    logoUrl: expect.stringMatching(/placeholder/),
    canView: false,
    courseType: 'living',
    viewNum: 0,
    doctors: [{ id: '', name: '' }],
  })
  expect(liveCourse.map({ view_num: 12345, doctors: [] })).toMatchObject({ viewNum: '1万+', doctors: [] })
})

test('posts and comments have an author without an id when the account is gone', () => {
  const nobody = { id: '', showname: '' }
  // Pictures come as records and leave as plain addresses, in the order they were sent.
  const posted = { post_time: seconds('2031-03-05 09:30'), image_urls: [{ o: '/1.png' }, { o: '/2.png' }] }
  expect(healthyCircle.map({ ...posted, user: null })).toMatchObject({
    user: nobody,
    postTime: '2031-03-05 09:30',
    images: ['/1.png', '/2.png'],
  })
  const sent = { created_time: seconds('2031-03-05') }
  // A comment and the replies in its `items` read differently: a reply leaves a missing
  // `replyUser` null and keeps its time in seconds, where the comment has a blank user and a
  // written date.
  expect(comment.map({ ...sent, items: [sent] })).toMatchObject({
    user: nobody,
    replyUser: nobody,
    createdTime: '2031年03月05日',
    items: [{ user: nobody, replyUser: null, createdTime: sent.created_time }],
  })
})

test('amounts stay as they were sent, and a missing one is 0', () => {
  // Turning "19.90" into a number would lose its last zero, so amounts stay text. Both the empty
  // text and null count as missing.
  const [sent, missing] = [
    { price: '19.90', wallet_balance: '268.50' },
    { price: '', wallet_balance: null },
  ]
  for (const lesson of [healthyCourse, liveCourse, courseSection]) {
    expect([lesson.map(sent).price, lesson.map(missing).price]).toEqual(['19.90', 0])
  }
  expect([UserInfo.map(sent).walletBalance, UserInfo.map(missing).walletBalance]).toEqual(['268.50', 0])
})

// Vitest spreads each row into arguments, so the third row needs double brackets to pass a list.
// The empty second post shows that bad pictures cost neither post its place in the result.
test.each([[{ o: '/1.png' }], ['/1.png'], [[null, '/1.png', { o: {} }]], [null]])(
  'a post whose pictures come as %j has none, and takes no other post away',
  (image_urls) =>
    expect(healthyCircle.map([{ image_urls }, {}]).map(({ images }) => images)).toEqual([[], []]),
)

test('a page of courses may come under either name', () => {
  expect(courseList.map({ total: 1, courses: [{ id: 4 }] })).toMatchObject({ total: 1, list: [{ id: 4 }] })
  expect(courseList.map({})).toEqual({ total: 0, list: [] })
})

// Seconds are rounded before they are split, so 59.6 becomes 60 and reads "01:00" rather than
// "00:60". Hours appear only when there are some. A missing duration is empty, unlike 0.
test.each([
  [undefined, ''],
  [0, '00:00'],
  [59.4, '00:59'],
  [59.6, '01:00'],
  [3599, '59:59'],
  [3725, '01:02:05'],
])('%s seconds read %s', (duration, clock) => {
  expect(courseSection.map({ media_data: { duration } }).showDuration).toBe(clock)
  expect(video.map({ media_duration: duration }).mediaDuration).toBe(clock)
})

// 0.29 * 100 is 28.999999999999996 in floating point, and cutting that down gives 28. Rounding
// instead would also turn 0.456 into 46.
test.each([
  [0.456, 45],
  [0.29, 28],
  [1, 100],
  [null, 0],
])('a progress of %s is %s percent', (progress, percent) => {
  expect(courseSection.map({ current_user_progress: progress }).studyDegree).toBe(percent)
})

test('the home feed has a list for every block, and its advert in either form', () => {
  // Null entries are dropped from these lists, and blocks that were not sent become empty lists.
  const { liveAdvance, ...lists } = homeModel.map({
    informations: [null, { id: 1 }],
    topic_tags: [null, { id: 2 }],
  })
  expect(liveAdvance).toEqual([])
  expect(lists).toMatchObject({
    modules: [],
    topicTags: [{ id: 2 }],
    informations: [{ id: 1 }],
    courses: [],
    dynamics: [],
  })

  // The film's path serves as the cover and, with the snapshot query added, as the still picture.
  // Only `showUrl` depends on `media_url`, which may be a record, plain text or null.
  const advert = (media_url: unknown) =>
    homeModel.map({ index_live_adv: { media_path: '/live.mp4', media_url } }).liveAdvance
  expect(advert({ o: '/o.png' })).toMatchObject({
    coverUrl: '/live.mp4',
    showImageUrl: '/live.mp4?x-oss-process=video/snapshot,t_10000,m_fast',
    showUrl: '/o.png',
  })
  expect(advert('/plain.png')).toMatchObject({ showUrl: '/plain.png' })
  expect(advert(null)).toMatchObject({ showUrl: '' })
})

test('the top of a course home holds lists, whatever the service leaves out', () => {
  const none = { banners: [], subjects: [], rankList: [], recommend: [], divisionTags: [] }
  expect(healthyCourseHomeModel.map({ banners: null, rank_list: null })).toEqual(none)
  const lives = [{ id: 4, title: '护心' }]
  // An empty colour falls back to black, and a picture record without an address to empty text.
  const { rankList, subjects } = healthyCourseHomeModel.map({
    rank_list: [{ type: 'live', lives, background_color: '', banner_url: { o: '/b.svg' }, logo_url: {} }],
    subjects: [{ id: 1, courses: lives }],
  })
  // Lives among courses read as courses do.
  expect(rankList).toMatchObject([
    {
      backgroundColor: '#000000',
      bannerUrl: '/b.svg',
      logoUrl: '',
      courses: [],
      lives: [{ courseType: 'course' }],
    },
  ])
  // Subjects lose the courses that were sent with them.
  expect(subjects[0]).not.toHaveProperty('courses')
})

test("one of the user's own courses is read from its two halves", () => {
  // A null lecturer still yields a record, so pages can read its name without a check.
  expect(
    myCourse.map({
      course: { id: 3, title: '睡个好觉', status: 1, lecturer: null },
      owner: { study_status: 1, over_time: seconds('2031-03-05'), surplus_days: 4 },
    }),
  ).toMatchObject({
    id: 3,
    courseType: 'course',
    lecturer: { name: '', field: '' },
    studyStatus: 1,
    overTime: '2031-03-05',
    surplusDays: 4,
  })
  expect(myCourse.map({ course: {}, owner: { over_time: 0 } })).toMatchObject({
    overTime: '',
    studyStatus: 0,
  })
})
