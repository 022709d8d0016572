/*
 * Mounts the cards, carousels and floating parts of the pages in a real browser and works them by
 * clicks, drags, keys and shell events. Results are read from three sides: the pages opened
 * according to `routes()`, the events that a card hands to its page, and the layout. A fresh shell
 * before each test clears the routes and the remembered states, and real timers come back after
 * each, because one carousel test replaces them.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { h, nextTick, reactive } from 'vue'
import { drag, tapAt } from '#tests/support/finger'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { SetShowDescribeInfo } from '@/globalData/SetShowDescribeInfo'
import { ShowClickMeStatus } from '@/globalData/ShowClickMeStatus'
import { StartupInfo } from '@/globalData/StartupInfo'
import { restUnseen } from '@/packages/page-entry/sight'
import { DefineRemoteFunction } from '@/packages/remote-func'
import CourseOrLiving from './course_or_living_comp.vue'
import CoverPicture from '@/components/picture/cover_picture.vue'
import DrugNameCard from './drug_name_card_comp.vue'
import EvaluationTest from './evaluation_test_comp.vue'
import FloatBox from './float_comp.vue'
import LiveNotice from './live_notice_comp.vue'
import ProfessionalDescribe from './professional_describe_comp.vue'
import PublishHealthyCircle from './publish_healthy_circle_comp.vue'
import SwipeCarousel from '@/components/picture/swipe_carousel.vue'
import TopBanner from './top_banner_comp.vue'

beforeEach(() => testShell().restart({ fresh: true }))
afterEach(() => vi.useRealTimers())

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time))
const click = (place: HTMLElement, selector: string) => place.querySelector<HTMLElement>(selector)!.click()
const centreOf = (element: Element) => {
  const { left, top, width, height } = element.getBoundingClientRect()
  return { x: left + width / 2, y: top + height / 2 }
}

const live = {
  id: 7,
  courseType: 'living',
  status: 1,
  title: '换季过敏怎么办',
  liveStatus: 0,
  appointStatus: 1,
}

test('a booking waits for the login and hands on the state of that moment', async () => {
  let logIn = () => {}
  testShell().use({ windowName: 'root', frameName: '' })
  // The login is held open here: keeping the reply's `success` lets the test decide when the user
  // has logged in.
  DefineRemoteFunction('loginToContinue', (reply) => (logIn = reply.success))
  const appoint = vi.fn()
  const props = reactive({
    myHealthyCourseData: live,
    pageInfoType: 'homePage',
    onAppointThisLive: appoint,
  })
  const place = mount(CourseOrLiving, props)
  click(place, '.is-appoint')
  // A short wait gives a booking that ignores the login the time to show itself.
  await wait(20)
  expect(appoint).not.toHaveBeenCalled()

  // The record changes between tap and login. The event must carry the 0 of this moment, not the 1
  // that was there when the button was tapped.
  props.myHealthyCourseData = { ...live, appointStatus: 0 }
  logIn()
  await vi.waitFor(() => expect(appoint.mock.calls).toEqual([[{ liveId: 7, isAppoint: 0 }]]))
  expect(routes()).toEqual([])
})

test.each([
  { showAppoint: 'no', buttons: 0 },
  { showAppoint: '', buttons: 1 },
])('with showAppoint "$showAppoint" a live has $buttons booking buttons', ({ showAppoint, buttons }) => {
  // An empty string must not count as a refusal, although it is as falsy as a missing value.
  const place = mount(CourseOrLiving, { myHealthyCourseData: live, pageInfoType: 'homePage', showAppoint })
  expect(place.querySelectorAll('button')).toHaveLength(buttons)
})

test('a course of the user without an end shows its state and its audience alone, and opens anywhere', () => {
  const course = { ...live, courseType: 'course', applyNum: 5, surplusDays: 3, overTime: '', studyStatus: 2 }
  const place = mount(CourseOrLiving, { myHealthyCourseData: course, pageInfoType: 'mine' })
  // The whole text is compared, so the three days left in the record must not appear: a course
  // without an end has nothing to count down.
  expect(place.innerText.split(/\s+/)).toEqual(['已学完', '换季过敏怎么办', '5人已报名'])
  click(place, '.head')
  expect(routes()).toEqual([['/video_course_detail', { courseId: 7 }]])
})

test("a live's button books it, or shows the stream; the rest of the card opens the live", () => {
  const appoint = vi.fn()
  const props = { liveNoticeData: live, liveType: 'appoint', onAppointThisLive: appoint }
  click(mount(LiveNotice, props), 'button')
  // This card passes the id and the booking state as two arguments, unlike the course card, which
  // hands over one object.
  expect(appoint.mock.calls).toEqual([[7, 1]])
  expect(routes()).toEqual([])

  const onAir = { ...live, liveStatus: 2, price: 0, liveUrl: 'https://live.example/7' }
  const place = mount(LiveNotice, { ...props, liveNoticeData: onAir })
  // The first click starts at the span within a button and leads to the stream; the second starts
  // at the button element itself and leads to the live's page.
  click(place, 'button span')
  click(place, 'button')
  expect(routes()).toEqual([
    ['https://live.example/7', { liveId: 7, isLogin: true }],
    ['/live_course_detail', { liveId: 7 }],
  ])
})

test.each([
  { isTest: '1', windowName: 'main', opened: ['/test_result', { id: 3, comeFromHome: 'yes' }] },
  { isTest: 0, windowName: 'search_win', opened: ['/test_by_myself', { id: 3 }] },
])('a health test ($isTest) opens $opened.0 for a logged-in user', async ({ isTest, windowName, opened }) => {
  let isLoggedIn = false
  // The login function is defined while the shell calls itself root. The window name of the case
  // is set afterwards, so that it is the one in force when the card is mounted.
  testShell().use({ windowName: 'root', frameName: '' })
  // Without a login the call gets no answer at all, and the card must simply stay where it is.
  DefineRemoteFunction('loginToContinue', (reply) => isLoggedIn && reply.success())
  testShell().use({ windowName })
  const place = mount(EvaluationTest, { evaluationTestData: { id: 3, isTest } })
  click(place, 'article')
  await wait(20)
  expect(routes()).toEqual([])
  isLoggedIn = true
  click(place, 'button')
  await vi.waitFor(() => expect(routes()).toEqual([opened]))
})

test('a card keeps its hit while the page has none, and reports each tap once', async () => {
  const info = vi.fn()
  const hit = { id: 1, name: '感冒', fieldData: { content: '<p>多喝水<img src=x onerror="alert(1)"></p>' } }
  const props = reactive({ drugData: hit as typeof hit | null, onClickInfo: info })
  const place = mount(DrugNameCard, props)
  click(place, '.more')
  click(place, '.cover')
  expect(info.mock.calls.map(([{ type }]) => type)).toEqual(['more', 'play'])
  // The handler in the hit's content must not reach the page as an attribute of any element.
  expect(place.querySelector('[onerror]')).toBeNull()
  // The page drops its hit while the card is still shown; the card goes on with the last one it
  // had.
  props.drugData = null
  await nextTick()
  expect(place.innerText).toContain('感冒')
})

test('a summary is cut as text, however large the pictures in it are', () => {
  // The picture between the two sentences is far taller than two lines. If it took part in the
  // layout, the second sentence would be pushed out of the summary or the box would grow.
  const content = '<p>多喝水。</p><p><img width="300" height="300"></p><p>早睡。</p>'
  const place = mount(DrugNameCard, { drugData: { id: 1, fieldData: { content } } })
  const lines = place.querySelector<HTMLElement>('.two-lines')!
  expect(lines.offsetHeight).toBeLessThanOrEqual(40)
  expect(lines.innerText).toContain('早睡')
})

const post = {
  id: 5,
  type: 'default',
  content: '坚持快走三个月',
  images: ['/a.png', '/b.png', '/c.png'],
  isPraise: 1,
  praiseNum: 12,
  user: { showname: '已注销' },
}

test('three pictures of a post share a row where the width is no round number', () => {
  const { style } = document.documentElement
  const usual = style.fontSize
  // An unusual root font size and the width of 411 make sizes given in rem come out uneven.
  style.fontSize = '110px'
  // The style belongs to the document, not to the mounted card, so it would otherwise last into
  // later tests.
  onTestFinished(() => void (style.fontSize = usual))
  const card = () => h(PublishHealthyCircle, { healthyCircleData: post })
  const place = mount(() => h('div', { style: 'width: 411px' }, card()))
  const rows = [...place.querySelectorAll('.square')].map((picture) => picture.getBoundingClientRect().top)
  // If the three widths added up to more than the row, the last picture would wrap and the set
  // would hold two positions.
  expect([rows.length, new Set(rows).size]).toEqual([3, 1])
})

test('a post opens what is tapped and leaves all changes to its page', async () => {
  const act = vi.fn()
  const share = vi.fn()
  const place = mount(PublishHealthyCircle, {
    healthyCircleData: post,
    healthyCircleType: 'needFooterBar',
    hasDeleteIcon: 'homePage',
    onHealthyCircleBar: act,
    onShareSourseType: share,
  })
  click(place, '.avatar')
  // The author's account is closed, so a tap on the avatar gives a message and no route, as the
  // list of routes below confirms.
  expect(testShell().calls('toast')).toHaveLength(1)
  click(place, '.square:last-child')
  click(place, 'footer span')
  const list = post.images.map((url) => ({ type: 'image', url }))
  // Pictures are counted from 0, so the last of three opens the preview at 2, with the whole list
  // to leaf through.
  expect(routes()).toEqual([
    ['/preview_pop', { resourseObj: { firstIndex: 2, list } }],
    ['/healthy_circle_detail', { healthyCircleId: 5, type: 'default' }],
  ])

  for (const name of ['抱抱', '评论', '分享']) click(place, `[aria-label=${name}]`)
  // Each event carries the post's praise state as it is. The card does not flip it on a hug, since
  // that is left to the page.
  expect(act.mock.calls.map(([event]) => event)).toEqual([
    { id: 5, type: 'hug', praiseStatus: 1 },
    { id: 5, type: 'comment', praiseStatus: 1 },
    { id: 5, type: 'forword', praiseStatus: 1 },
  ])
  // The share window is given the name of a function on `window` instead of the function itself.
  // Calling it by that name plays the part of the share window giving its answer.
  const [path, params] = routes().at(-1) as [string, { callback: { callback: string } }]
  expect(path).toBe('/share_pop')
  ;(Reflect.get(window, params.callback.callback) as (answer: unknown) => void)({ shareType: 'qq' })
  expect(share.mock.calls).toEqual([[{ shareType: 'qq' }]])
})

test('pictures are loaded when they come near the screen', async () => {
  const place = mount(CoverPicture, { src: '/far.png', style: 'margin: 2500px 0; width: 100px' })
  const cover = place.firstElementChild as HTMLElement
  await wait(100)
  expect(cover.querySelector('img')).toBeNull()
  // The box has its height before there is an image in it: 100 wide at 16 to 9 gives 56.25, which
  // `offsetHeight` rounds to 56. Loading therefore moves nothing.
  expect(cover.offsetHeight).toBe(56)
  window.scrollTo(0, 1500)
  await vi.waitFor(() => expect(cover.querySelector('img')).not.toBeNull())
  // The scroll position belongs to the window, which the next tests share.
  window.scrollTo(0, 0)
})

test('a tap on a banner opens its own link, also where a loop repeats it', () => {
  const links = ['/health_test', '/health_course', 'https://example.com/']
  const topBannerData = links.map((href) => ({ image: { o: '/a.png' }, hrefType: 'href', href }))
  const place = mount(TopBanner, { topBannerData })
  for (const slide of place.querySelectorAll<HTMLElement>('.slide')) slide.click()
  // The loop draws the three banners twice, so six slides are tapped and each copy must open the
  // link of its original. The dots still count three.
  expect(routes().flat()).toEqual([...links, ...links])
  expect(place.querySelectorAll('.dots i')).toHaveLength(3)
})

/** Goes far enough to turn the slide also when it is slow. */
function swipe(place: HTMLElement, towards: 'left' | 'right') {
  const { x, y } = centreOf(place)
  // The path is centred on the slide. For a width of 400, a swipe to the left starts 160 right of
  // the middle and goes 320 to the left.
  const way = place.clientWidth * (towards === 'left' ? -0.8 : 0.8)
  return drag({ x: x - way / 2, y }, { x: way })
}

test.each([
  { stopsOnSwipe: true, expected: 1 },
  { stopsOnSwipe: false, expected: 2 },
])('slides go on after a swipe, unless it stops them: $stopsOnSwipe', async ({ stopsOnSwipe, expected }) => {
  // The slides move by themselves only when the test says so, not while a slow finger is still swiping.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const items = ['a', 'b', 'c', 'd']
  const slides = { default: ({ item }: { item: string }) => item }
  const place = mount(() => h(SwipeCarousel<string>, { items, interval: 900, stopsOnSwipe }, slides))
  const current = () => [...place.querySelectorAll('.slide')].findIndex((slide) => slide.matches('.current'))
  await swipe(place, 'left')
  await vi.waitFor(() => expect(current()).toBe(1))
  // Exactly one interval passes. Slides that stop on a swipe stay at index 1, the others move on
  // to 2.
  vi.advanceTimersByTime(900)
  await nextTick()
  expect(current()).toBe(expected)
})

test.each([
  [
    'beneath another window',
    () => testShell().sendEvent('viewdisappear'),
    () => testShell().sendEvent('viewappear'),
  ],
  [
    'while the user is in another app',
    () => testShell().sendEvent('pause'),
    () => testShell().sendEvent('resume'),
  ],
  ['scrolled away', () => scrollTo(0, 1500), () => scrollTo(0, 0)],
])('slides rest %s, and go on afterwards', async (_where, leave, comeBack) => {
  restUnseen()
  const items = ['a', 'b', 'c', 'd']
  const slides = { default: ({ item }: { item: string }) => item }
  const place = mount(() => h(SwipeCarousel<string>, { items, interval: 50, loop: true }, slides))
  // The margin makes the page long enough for the case that scrolls the slides out of sight.
  place.style.marginBottom = '3000px'
  const current = () => place.querySelector('.current')?.textContent
  const goesOn = async () => {
    const before = current()
    await vi.waitFor(() => expect(current()).not.toBe(before))
  }
  const rests = async () => {
    const before = current()
    // The wait spans four intervals of 50, so slides that still run would have turned by then.
    await wait(200)
    expect(current()).toBe(before)
  }
  await goesOn()
  leave()
  // A turn may still be under way when the slides are left, so the check is repeated until one
  // whole wait passes without a change.
  await vi.waitFor(rests)
  comeBack()
  await goesOn()
})

test('slides that come late go round all the same', async () => {
  const props = reactive({ items: [] as string[], loop: false })
  const place = mount(() =>
    h(SwipeCarousel<string>, props, { default: ({ item }: { item: string }) => item }),
  )
  await wait(50)
  Object.assign(props, { items: ['a', 'b', 'c', 'd'], loop: true })
  await wait(50)
  // From the first slide, a swipe to the right reaches the last one only in a loop. That shows
  // that `loop`, too, is taken over after mounting with an empty list.
  await swipe(place, 'right')
  await vi.waitFor(() => expect(place.querySelector('.current')?.textContent).toBe('d'))
})

test('slides go on after a touch that meets them moving, and once a finger has left under which they changed', async () => {
  const props = reactive({ items: ['a', 'b', 'c', 'd'], interval: 50, loop: true, stopsOnSwipe: true })
  const place = mount(() =>
    h(SwipeCarousel<string>, props, { default: ({ item }: { item: string }) => item }),
  )
  const current = () => place.querySelector('.current')?.textContent
  const goOn = async () => {
    const before = current()
    await vi.waitFor(() => expect(current()).not.toBe(before))
  }
  await goOn()
  // A drag without any distance is a mere touch. It must not leave the slides stopped, even though
  // `stopsOnSwipe` is set.
  await drag(centreOf(place), {})
  await goOn()
  // The list grows while the finger is down, and 20 pixels are a short way to pull.
  await drag(centreOf(place), { x: -20 }, () => props.items.push('e'))
  await goOn()
})

test('the keyboard turns to the slides it reaches, and they rest meanwhile', async () => {
  const props = { items: ['a', 'b', 'c'], interval: 50, loop: true }
  const place = mount(() =>
    h(SwipeCarousel<string>, props, { default: ({ item }: { item: string }) => item }),
  )
  await wait(50)
  for (const item of props.items) {
    await userEvent.tab()
    // Four intervals pass with the focus on the slide; it must still be the current one, or the
    // focus would sit on a slide out of view.
    await wait(200)
    expect(place.querySelector('.current')?.textContent).toBe(item)
  }
})

test('the assistant docks at the nearer side, hides its hint and opens on a tap', async () => {
  const info = vi.fn()
  const place = mount(FloatBox, { searchType: 'live_course', onClickInfo: info })
  const robot = place.firstElementChild as HTMLElement
  const left = () => Math.round(robot.getBoundingClientRect().left)
  const width = document.documentElement.clientWidth
  const banned = () => info.mock.calls.map(([{ isBanned }]) => isBanned as boolean)

  const start = centreOf(robot)
  // Distances are relative to the start, so this ends at 40 from the left edge whatever the width
  // of the window.
  await drag(start, { x: 40 - start.x, y: -200 })
  await vi.waitFor(() => expect(left()).toBe(0))
  expect(robot.matches('.mirrored')).toBe(true)
  expect(ShowClickMeStatus.val('status')).toBe(false)
  await vi.waitFor(() => expect(robot.innerText).toBe(''))
  // The first report of the drag bans and the last one lifts the ban, so the page is not left
  // banned once the robot has docked.
  expect(banned()[0]).toBe(true)
  expect(banned().at(-1)).toBe(false)

  // Released exactly in the middle, it goes to the right side.
  const now = centreOf(robot)
  await drag(now, { x: width / 2 - now.x })
  // The robot's left edge ends 66 short of the full width: in a window of 360 that is 294.
  await vi.waitFor(() => expect(left()).toBe(width - 66))
  // Neither of the two drags may count as a tap; only the click that follows opens the search.
  expect(routes()).toEqual([])
  robot.click()
  expect(routes()).toEqual([['/voice_search', { searchType: 'live_course' }]])
})

test('a tap on the hint of the assistant opens it, too', async () => {
  const place = mount(FloatBox)
  await tapAt(centreOf(place.querySelector('.hint')!))
  await vi.waitFor(() => expect(routes()).toEqual([['/voice_search', {}]]))
  await vi.waitFor(() => expect(place.innerText).toBe(''))
})

test('the review notice comes with the start-up answer, and once closed stays away', async () => {
  const place = mount(ProfessionalDescribe)
  // Until the start-up answer is there the notice shows nothing, so it cannot flash up and vanish
  // again.
  expect(place.innerText).toBe('')
  StartupInfo.val('data', { vide_document_switch: 1, title: '' })
  await vi.waitFor(() => expect(place.innerText).toBe('本文经岚维医生医学专业审核'))
  click(place, 'button')
  await vi.waitFor(() => expect(place.innerText).toBe(''))
  expect(routes()).toEqual([])
  // Unlike the restart before each test, this one does not ask for a fresh shell, and the user's
  // choice has to outlast it.
  testShell().restart()
  expect(SetShowDescribeInfo.val('userSetIsShow')).toBe(false)
})
