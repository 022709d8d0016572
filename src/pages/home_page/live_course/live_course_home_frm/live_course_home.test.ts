/*
 * Checks the home page of the lives, which loads a preview and a list separately. The served
 * handler works as a small service: bookings change `state.booked`, later answers are built from
 * it, and the path in `state.down` gets no answer. `asked` and `loads` count the requests for list
 * and preview, so the tests can tell which half came anew after a tap, a signal or a failure.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { doubleTapOver } from '#tests/support/double_tap'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { toasts } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { AppointmentLivingCourse } from '@/globalData/AppointmentLivingCourse'
import LiveCourseHome from './index.vue'

const preview = { id: 5, title: '入秋护心', live_status: 0 }
const listed = { id: 6, title: '肩颈放松', live_status: 0, status: 1, courseType: 'living' }

/** What the service knows: each booking, and whether each of its answers comes. */
const state = { booked: new Set<number>(), down: '' }
/** The states that each load of the list has asked for, and its page. */
let asked: string[] = []
/**
 * How often the preview was asked for.
 */
let loads = 0

beforeEach(() => {
  testShell().restart({ fresh: true })
  logIn()
  // The handler and the tests share this one object, so its fields are replaced and not the
  // object.
  Object.assign(state, { booked: new Set(), down: '' })
  asked = []
  loads = 0
  const shown = (live: typeof preview) => ({ ...live, appoint_status: state.booked.has(live.id) ? 1 : 0 })
  serve((path, query, { method, body }) => {
    // Stands first, so a failed booking changes nothing in the service. The whole path is
    // compared: 'live' does not stop 'live/attention'.
    if (path === state.down) return undefined
    if (path === 'live/attention') {
      // A booking names the live in its body, a cancellation in its query.
      if (method === 'post') state.booked.add(Number(body.id))
      else state.booked.delete(Number(query.get('id')))
      return {}
    }
    // Counts and answers at once: after the increment the number is at least 1, so the object is
    // returned.
    if (path === 'app/home/live') return ++loads && { recommend: [shown(preview)] }
    // For example '3,9 1' for states 3 and 9 on page 1; without any state only ' 1' is left.
    asked.push([query.getAll('live_status[]').join(), query.get('page')].join(' '))
    return { list: [shown(listed)], total: 1 }
  })
})

/**
 * Waits for a text of the part that is expected to come, which is the preview when the list is
 * down.
 */
const open = async (text = listed.title) => {
  const place = mount(LiveCourseHome)
  await vi.waitFor(() => expect(place.textContent).toContain(text))
  return place
}
const previewButton = (place: HTMLElement) => place.querySelector<HTMLElement>('.preview button')!
const listButton = (place: HTMLElement) => place.querySelector<HTMLElement>('.card button')!
const signals = () =>
  testShell()
    .calls('sendEvent')
    .filter(({ args }) => args[0] === AppointmentLivingCourse.changed).length

test('each tab asks for its states, the chosen one for the same again, and a signal keeps it', async () => {
  const place = await open()
  const tap = (title: string) =>
    [...place.querySelectorAll<HTMLElement>('[role=tab]')]
      .find(({ textContent }) => textContent.trim() === title)
      ?.click()
  // The number is the total of list requests after the tap. The load on mounting is the first, and
  // '回放' twice in a row makes 3 and 4.
  for (const [title, count] of [
    ['直播', 2],
    ['回放', 3],
    ['回放', 4],
    ['全部', 5],
    ['回放', 6],
  ] as const) {
    tap(title)
    await vi.waitFor(() => expect(asked).toHaveLength(count))
  }
  // A booking made elsewhere. The seventh request asks for '3,9' again, so the chosen tab has
  // stayed.
  AppointmentLivingCourse.val('timestamp', 1)
  await vi.waitFor(() => expect(asked).toHaveLength(7))
  expect(asked).toEqual([' 1', '0,1,2 1', '3,9 1', '3,9 1', ' 1', '3,9 1', '3,9 1'])
})

test('a live is booked on its preview without a signal, and the list comes anew', async () => {
  const place = await open()
  previewButton(place).click()
  await vi.waitFor(() => expect(previewButton(place).textContent.trim()).toBe('已预约'))
  await vi.waitFor(() => expect(asked).toHaveLength(2))
  // The preview came without a count, so the booking makes it 1.
  expect(place.querySelector('.preview')?.textContent).toContain('1人已预约')
  // The preview changed by itself: it was loaded once, while the list was asked for a second time.
  expect([signals(), loads, toasts()]).toEqual([0, 1, []])
})

test('a live is booked in the list with one signal, after which all comes anew', async () => {
  const place = await open()
  listButton(place).click()
  // Both halves load again after the signal, each for the second time.
  await vi.waitFor(() => expect([loads, asked.length]).toEqual([2, 2]))
  expect(listButton(place).textContent.trim()).toBe('已预约')
  expect([signals(), toasts()]).toEqual([1, []])

  // From here on the service does not answer bookings, so the cancellation fails.
  state.down = 'live/attention'
  await doubleTapOver()
  listButton(place).click()
  await vi.waitFor(() => expect(toasts()).toHaveLength(1))
  // Still booked, with no second signal and no further load of the preview.
  expect([listButton(place).textContent.trim(), signals(), loads]).toEqual(['已预约', 1, 2])
})

// Each row names the path that fails and a text from the half that still has to appear.
test.each([
  ['app/home/live', listed.title],
  ['live', preview.title],
])('without %s the rest of the page is there, and another try', async (path, rest) => {
  state.down = path
  const place = await open(rest)
  const retry = () =>
    [...place.querySelectorAll('button')].filter(({ textContent }) => textContent === '重新加载')
  // One button, as only the failed half offers another try; the tabs stay in both cases.
  await vi.waitFor(() => expect(retry()).toHaveLength(1))
  expect(place.querySelectorAll('[role=tab]')).toHaveLength(3)
  state.down = ''
  retry()[0]?.click()
  // The half that was missing is there now.
  await vi.waitFor(() => expect(place.textContent).toContain(path === 'live' ? listed.title : preview.title))
  expect(retry()).toHaveLength(0)
})
