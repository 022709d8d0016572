/*
 * Tests the page of a video course: free courses that are ordered on a tap, paid ones that lead to
 * the order sheet, gifts, and purchases that the page learns of late or from elsewhere. Each test
 * mounts course 7 and replaces `answers` between its steps. A newly loaded detail with `can_view:
 * 1` is what turns the page to 已订阅, so the tests change that answer first and then give the page
 * an occasion to load it. `orders` and `paths` show what was ordered and opened, and also what was
 * not.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answerOpened, asksForLogin, requests, routes, toasts } from '#tests/support/outcome'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { PaidOrder } from '@/globalData/PaidOrder'
import { UserToken } from '@/globalData/UserToken'
import { signal } from '@/packages/global-data'
import { pause } from '@/packages/utils'
import { notePayment } from '@/scripts/payment/openPayments'
import CourseDetail from './index.vue'

/**
 * Free, but not yet owned. The paid variants below spread this and set `is_free: 0` with a price
 * of 19.9.
 */
const course = { id: 7, title: '颈椎自救指南', is_free: 1, can_view: 0, price: 0 }
const trial = { id: 701, title: '先弄清原因', is_audition: 1, can_view: 0 }
const locked = { id: 702, title: '给自己做一次评估', is_audition: 0, can_view: 0 }
let answers: ReturnType<typeof obey>

// Makes no login: a test that needs one calls `logIn` before it mounts the page.
beforeEach(() => {
  testShell().restart({ fresh: true })
  testShell().use({ pageParam: () => ({ courseId: 7 }) })
  answers = obey()
  answers['course/detail'] = { data: course }
  answers['course/section'] = { data: { list: [trial, locked], total: 2 } }
  answers['course/order'] = { data: { order: { id: 9 } } }
})

const shows = (place: HTMLElement, text: string) =>
  vi.waitFor(() => expect(place.textContent).toContain(text))
/**
 * The catalogue comes with a request of its own, so the title has to be there before it can be
 * tapped.
 */
const tapSection = async (place: HTMLElement, { title }: { title: string }) => {
  await shows(place, title)
  ;[...place.querySelectorAll('h3')].find(({ textContent }) => textContent === title)?.click()
}
const orders = () => requests().filter(([call]) => call === 'post course/order')
const paths = () => routes().map(([path]) => path)

test.each([trial, locked])(
  '$title: without a login, a lesson of a free course opens only that',
  async (section) => {
    const place = mount(CourseDetail)
    await tapSection(place, section)
    await vi.waitFor(() => expect(asksForLogin()).toBe(true))
    // An order or a route that comes late would be missed without this wait.
    await pause(600)
    expect(orders()).toEqual([])
    expect(routes()).toEqual([])
  },
)

test('a free course is got before its trial opens, and refused it opens none', async () => {
  logIn()
  answers['course/order'] = { code: 400, message: '课程已下架' }
  const place = mount(CourseDetail)
  await tapSection(place, trial)
  await vi.waitFor(() => expect(toasts()).toEqual(['课程已下架']))
  expect(routes()).toEqual([])

  let answer: (given: object) => void = () => undefined
  // The order stays unanswered until `answer` is called, so both taps fall into the time of one
  // pending order.
  answers['course/order'] = new Promise((resolve) => (answer = resolve))
  await tapSection(place, trial)
  await tapSection(place, trial)
  // The refused order and the pending one; the second tap has added none.
  await vi.waitFor(() => expect(orders()).toHaveLength(2))
  expect(routes()).toEqual([])
  answer({ data: { order: { id: 9 } } })
  await vi.waitFor(() => expect(routes()).toEqual([['/minutia_detail', { courseSectionId: 701 }]]))
  expect(orders()).toHaveLength(2)
  // Still the refusal from the beginning: the order that succeeded says nothing.
  expect(toasts()).toHaveLength(1)
})

test('a locked lesson of a free course opens at once, and the course follows without a word', async () => {
  logIn()
  const place = mount(CourseDetail)
  await tapSection(place, locked)
  await vi.waitFor(() => expect(paths()).toEqual(['/minutia_detail']))
  // The lesson is open and no order has been sent yet, whereas the trial above had to wait for its
  // order.
  expect(orders()).toEqual([])
  await pause(100)
  // Tapped again before the lesson is there, it orders nothing more, also when the first answer is quick.
  await tapSection(place, locked)
  answers['course/detail'] = { data: { ...course, can_view: 1 } }
  await shows(place, '已订阅')
  // Gives a surplus order from the second tap time to appear before the orders are compared.
  await pause(200)
  expect(orders()).toEqual([['post course/order', { course_id: 7, confirm: 0, present: 0 }]])
  expect(toasts()).toEqual([])
})

test('what the user owns is not for sale after a login over the page', async () => {
  answers['course/detail'] = { data: { ...course, is_free: 0, price: 19.9 } }
  const place = mount(CourseDetail)
  await shows(place, '购买')
  const views = () => requests().filter(([call]) => call === 'get log').length
  const details = () => requests().filter(([call]) => call === 'get course/detail').length
  const before = views()
  answers['course/detail'] = { data: { ...course, is_free: 0, price: 19.9, can_view: 1 } }
  answers['course/section'] = { data: { list: [{ ...trial, can_view: 1, current_user_progress: 0.29 }] } }
  // Logs in while the page is open, which loads the course and its catalogue again with the
  // answers set above.
  UserToken.val('token', 'Bearer 1')
  await shows(place, '已订阅')
  // 0.29 × 100 is 28.999999999999996 in floating point, which fits the 28% shown: the rest is cut
  // off and not rounded.
  await shows(place, '28%')
  expect(place.textContent).not.toContain('试听')
  // The detail was loaded twice, at the start and after the login, but the login logged no further
  // view of the page.
  expect([views(), details()]).toEqual([before, 2])
})

const tapMain = (place: HTMLElement) => place.querySelector<HTMLElement>('footer .main')?.click()

// Three occasions on which the page has to ask again whether the course is paid. In the last one
// the user taps the buy button, and that tap must not open a second sheet.
test.each([
  ['comes back', () => testShell().sendEvent('viewappear')],
  ['is online again', () => testShell().sendEvent('online')],
  ['would buy it again', tapMain],
])('a payment that is confirmed late is seen when its user %s', async (_case, happen) => {
  logIn()
  const paid = { ...course, is_free: 0, price: 19.9 }
  const details = () => requests().filter(([call]) => call === 'get course/detail').length
  answers['course/detail'] = { data: paid }
  const place = mount(CourseDetail)
  await tapSection(place, locked)
  await answerOpened('/order_information_pop', { orderCode: 'a', payResultStatusType: 'fail' })
  expect(routes()[0]?.[1]).toMatchObject({ type: 'videoCourse', configId: 7 })
  // The page goes on asking whether the course is paid, after an answer that came too early and after a failure.
  testShell().sendEvent('viewappear')
  // The second load still finds the course unpaid. The third one, from the tap below, fails and
  // gives the single toast.
  await vi.waitFor(() => expect(details()).toBe(2))
  answers['course/detail'] = { status: 500 }
  tapMain(place)
  await vi.waitFor(() => expect(toasts()).toHaveLength(1))
  answers['course/detail'] = { data: { ...paid, can_view: 1 } }
  await pause(50)
  // The service would confirm the payment by now, but nothing has made the page ask for it yet.
  expect(place.textContent).not.toContain('已订阅')
  happen(place)
  await shows(place, '已订阅')
  expect(paths()).toEqual(['/order_information_pop'])
})

test('a course whose payment turns out to be confirmed is shown as owned, and not sold', async () => {
  logIn()
  answers['course/detail'] = { data: { ...course, is_free: 0, price: 19.9 } }
  answers['pay/result'] = { data: { status: 'success' } }
  const place = mount(CourseDetail)
  await shows(place, '购买')
  // Notes a payment with the order code 'a' for this course, so that the tap below finds one to
  // ask about. `pay/result` calls it a success, and no order sheet opens.
  notePayment('videoCourse', String(course.id), 'a')
  answers['course/detail'] = { data: { ...course, is_free: 0, price: 19.9, can_view: 1 } }
  tapMain(place)
  await shows(place, '已订阅')
  expect(paths()).not.toContain('/order_information_pop')
})

test('what was bought on another phone is not offered twice', async () => {
  logIn()
  answers['course/detail'] = { data: { ...course, is_free: 0, price: 19.9 } }
  const place = mount(CourseDetail)
  await shows(place, '购买')
  tapMain(place)
  await vi.waitFor(() => expect(paths()).toEqual(['/order_information_pop']))
  // The order sheet was refused, and closed without an answer.
  answers['course/detail'] = { data: { ...course, is_free: 0, price: 19.9, can_view: 1 } }
  // The page must look at the course again before it sells: the detail now says that it is owned,
  // so the sheet from the first tap remains the only one.
  tapMain(place)
  await shows(place, '已订阅')
  expect(paths()).toEqual(['/order_information_pop'])
})

test('what another page has sold meanwhile is not offered again', async () => {
  answers['course/detail'] = { data: { ...course, is_free: 0, price: 19.9 } }
  const place = mount(CourseDetail)
  await shows(place, '购买')
  answers['course/detail'] = { data: { ...course, is_free: 0, price: 19.9, can_view: 1 } }
  // Nothing is tapped here; the signal alone makes the page load the course again.
  signal(PaidOrder)
  await shows(place, '已订阅')
})

// In the first case the order comes back with a price, in the second it fails although the course
// is owned by then. Either way the page goes by the newly loaded detail, and its one toast is not
// 订阅成功.
test.each([
  ['costs by now', { data: { order: { id: 9, price: '19.90' } } }, '购买', { is_free: 0, price: 19.9 }],
  ['was got, though the answer was lost', { status: 500 }, '已订阅', { can_view: 1 }],
])('a free course that %s is shown as it is', async (_case, answer, button, change) => {
  logIn()
  // Answers the page's question at once with button 1, as there is no dialog to tap.
  testShell().use({ confirm: (_options, done) => done?.({ buttonIndex: 1 }) })
  const place = mount(CourseDetail)
  await shows(place, '订阅')
  answers['course/order'] = answer
  answers['course/detail'] = { data: { ...course, ...change } }
  tapMain(place)
  await shows(place, button)
  expect(toasts()).toHaveLength(1)
  expect(toasts()).not.toContain('订阅成功')
})

test('a free gift that costs by now is not given', async () => {
  logIn()
  const place = mount(CourseDetail)
  await shows(place, '订阅')
  answers['course/order'] = { data: { order: { id: 9, price: 19.9 } } }
  answers['course/detail'] = { data: { ...course, is_free: 0, price: 19.9 } }
  place.querySelector<HTMLElement>('[aria-label=送礼]')?.click()
  await answerOpened('/phone_relation_pop', undefined)
  await shows(place, '购买')
  // A gift is ordered with `present: 1` and a number, where the user's own order above has
  // `present: 0` and none.
  expect(orders()).toEqual([['post course/order', { course_id: 7, confirm: 0, present: 1, num: 1 }]])
  // The answer to the order names a price of 19.9, so no further page opens after the first sheet.
  expect(paths()).toEqual(['/phone_relation_pop'])
})

test('related courses wait for the catalogue, which can be asked for again when it did not come', async () => {
  let fail: (answer: object) => void = () => undefined
  // Holds the catalogue back until `fail` is called, so the page can be seen while it waits.
  answers['course/section'] = new Promise((resolve) => (fail = resolve))
  answers['course/rel-recommend'] = { data: { list: [{ id: 8, title: '办公室拉伸' }] } }
  const place = mount(CourseDetail)
  await shows(place, course.title)
  await pause(50)
  expect(place.textContent).not.toContain('相关推荐')
  // A failure ends the wait as well: the related courses appear next to the offer to load the
  // catalogue again.
  fail({ status: 500 })
  await shows(place, '重新加载')
  expect(place.textContent).toContain('相关推荐')
  // The service may count lessons that it does not send.
  answers['course/section'] = { data: { list: [trial], total: 3 } }
  await page.getByRole('button', { name: '重新加载' }).click()
  await shows(place, trial.title)
  // One lesson of a total of 3 has come, so the related courses do not wait for the total to be
  // reached.
  expect(place.textContent).toContain('相关推荐')
})
