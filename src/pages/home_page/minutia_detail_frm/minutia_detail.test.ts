/*
 * Mounts the lesson page against a faked shell and faked answers, and checks buying from a trial,
 * buying after the login has ended and writing a comment. Before each test the shell is restarted,
 * the page parameters carry lesson 701 and a callback to `opener`, and a login is made. The tests
 * steer the page by replacing entries of `answers`, and read the outcome from recorded requests
 * and routes.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { logIn } from '#tests/support/log_in'
import { mount } from '#tests/support/mount'
import { answerOpened, asksForLogin, requests, routes } from '#tests/support/outcome'
import { obey } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { defineCallback } from '@/packages/remote-callback'
import SectionDetail from './index.vue'

const section = {
  id: 701,
  course_id: 7,
  title: '先弄清原因',
  summary: '它是怎么来的',
  type: 'video',
  media_url: '/clip.mp4',
  can_view: 0,
  is_audition: 1,
  audition_time: 90,
}
let answers: ReturnType<typeof obey>
const opener = vi.fn()

beforeEach(() => {
  opener.mockReset()
  testShell().restart({ fresh: true })
  const callback = defineCallback(opener)
  testShell().use({ pageParam: () => ({ courseSectionId: 701, callback }) })
  logIn()
  answers = obey()
  answers['course/section/detail'] = { data: section }
})

const loads = () => requests().filter(([call]) => call === 'get course/section/detail').length
/**
 * Elements come in document order, parents before their children, so the last one whose whole text
 * matches is the innermost. Gives undefined once the strip is gone.
 */
const strip = (place: HTMLElement) =>
  [...place.querySelectorAll('*')].findLast(({ textContent }) => textContent === '购买观看完成版>') as
    HTMLElement | undefined

test('bought from its trial, a lesson plays whole once the course has heard of it', async () => {
  const place = mount(SectionDetail)
  await vi.waitFor(() => expect(strip(place)).toBeDefined())
  // 90 seconds of `audition_time` are 1 × 60 + 30.
  expect(place.textContent).toContain('可试看1分30秒')
  strip(place)?.click()
  await answerOpened('/order_information_pop', { orderCode: 'a', payResultStatusType: 'fail' })
  expect(routes()[0]?.[1]).toMatchObject({ type: 'videoCourse', configId: 7 })
  await vi.waitFor(() =>
    expect(opener.mock.calls).toEqual([[{ orderCode: 'a', payResultStatusType: 'fail' }]]),
  )
  // The failed payment has reached the opener, but has not loaded the lesson again; the event
  // below brings the second load.
  expect(loads()).toBe(1)
  testShell().sendEvent('viewappear')
  await vi.waitFor(() => expect(loads()).toBe(2))

  answers['course/section/detail'] = { data: { ...section, can_view: 1 } }
  // Runs at the moment the opener is told. The count is still 2 then, so the opener hears of the
  // purchase before the lesson is loaded a third time.
  opener.mockImplementation(() => expect(loads()).toBe(2))
  await answerOpened('/order_information_pop', { orderCode: 'a', payResultStatusType: 'success' })
  await vi.waitFor(() => expect(strip(place)).toBeUndefined())
  expect(opener).toHaveBeenCalledTimes(2)
})

test('who wants to buy again after the login has ended is led to a new one, and to no sheet', async () => {
  const place = mount(SectionDetail)
  await vi.waitFor(() => expect(strip(place)).toBeDefined())
  strip(place)?.click()
  await vi.waitFor(() => expect(routes()).toHaveLength(1))
  expect(asksForLogin()).toBe(false)
  answers['course/section/detail'] = { status: 403 }
  // The tap is repeated with each retry until a login is asked for. The one route checked
  // afterwards is the sheet from before, so none of these taps opened another.
  await vi.waitFor(() => {
    strip(place)?.click()
    expect(asksForLogin()).toBe(true)
  })
  expect(routes()).toHaveLength(1)
})

test('a comment can be written where comments are read, also when they did not come', async () => {
  answers['course/section/comment'] = { status: 500 }
  const place = mount(SectionDetail)
  await vi.waitFor(() => expect(place.textContent).toContain(section.summary))
  expect(place.querySelector('footer')).toBeNull()
  ;[...place.querySelectorAll('button')].find(({ textContent }) => textContent.includes('小节评论'))?.click()
  await vi.waitFor(() => expect(place.querySelector('footer')).not.toBeNull())
  expect(place.textContent).toContain('重新加载')

  answers['course/section/comment'] = { data: { list: [{ id: 1, content: '学到了' }], total: 1 } }
  place.querySelector<HTMLElement>('footer .field')?.click()
  await answerOpened('/content_input_pop', { sendInfo: '学到了' })
  await vi.waitFor(() => expect(place.querySelector('.comment')?.textContent).toContain('学到了'))
  expect(requests()).toContainEqual([
    'post course/section/comment',
    { course_section_id: 701, content: '学到了' },
  ])
})
