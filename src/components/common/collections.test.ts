/*
 * Measures the subject strip and clicks through it and the ranking card, checking layout, listed
 * entries and the routes that open. The shell restarts before each test, because `routes()` is
 * compared as a whole list and a leftover route would fail it. Models are built from plain data,
 * mounted, clicked and then judged by DOM and routes alone.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { rankInfo } from '@/services/models/home/homePage/healthyCourseHome'
import ClasslyNavSlide from './classily_nav_slide_comp.vue'
import HotCourseVideo from './hot_course_video_comp.vue'

beforeEach(() => testShell().restart())

const subjects = (count: number) =>
  Array.from({ length: count }, (_subject, index) => ({
    id: index,
    name: `专题${index}`,
    type: 'live',
    logoUrl: '',
  }))

test.each([
  [3, 0],
  [5, 0],
  [6, 2],
  [7, 3],
])('%i subjects fill the strip from the left edge to the right, with %i dots', async (count, dots) => {
  const strip = mount(ClasslyNavSlide, { classNavListData: subjects(count) }).firstElementChild as HTMLElement
  Object.assign(strip.style, { width: '350px' })
  // The dots come only after the strip has been laid out, hence the wait. Past five subjects the
  // cases show count − 4 of them: 6 gives 2, 7 gives 3.
  await vi.waitFor(() => expect(strip.querySelectorAll('i')).toHaveLength(dots))
  const [first, , , , fifth] = strip.querySelectorAll('figure')
  const edges = strip.getBoundingClientRect()
  // Zero digits allow a difference of less than half a pixel. With three subjects there is no
  // fifth, so the right edge goes unchecked.
  expect(first?.getBoundingClientRect().left).toBeCloseTo(edges.left, 0)
  if (fifth) expect(fifth.getBoundingClientRect().right).toBeCloseTo(edges.right, 0)
})

test.each([
  [undefined, '/course_topic_list', { subjectId: 1, subjectName: '专题1', type: 'live' }],
  ['healthyTest', '/healthy_test_list', { subjectId: 1, subjectName: '专题1' }],
])('with the type %s a subject opens %s', (classlyType, path, params) => {
  const strip = mount(ClasslyNavSlide, { classNavListData: subjects(2), classlyType })
  strip.querySelectorAll('figure')[1]?.click()
  expect(routes()).toEqual([[path, params]])
})

const titles = ['甲', '乙', '丙', '丁'].map((title, index) => ({ id: index + 1, title }))
test.each([
  { type: 'course', courses: titles, entries: ['1、甲', '2、乙', '3、丙'], opens: '/video_course_detail' },
  {
    type: 'live',
    lives: titles.slice(0, 2),
    courses: titles,
    entries: ['1、甲', '2、乙'],
    opens: '/live_course_detail',
  },
  { type: 'live', courses: titles, entries: [] },
  { type: 'news', courses: titles, lives: titles, entries: [] },
])('a ranking of the type $type lists $entries and leads to all', ({ entries, opens, ...sent }) => {
  // `entries` and `opens` are taken out beforehand, so `sent` holds nothing but model fields.
  const hotCourseData = rankInfo.map({
    ...sent,
    id: 9,
    name: '热门榜',
    sub_name: '都在学',
    banner_url: { o: '/b' },
  })
  const card = mount(HotCourseVideo, { hotCourseData })
  const lines = [...card.querySelectorAll('li')]
  expect(lines.map(({ textContent }) => textContent.trim())).toEqual(entries)
  // A ranking without entries has no line to click, and then the button's route is the only one
  // expected.
  lines[0]?.click()
  card.querySelector('button')?.click()
  const all = { hotRankId: 9, type: sent.type, name: '热门榜', subName: '都在学', bannerUrl: '/b' }
  expect(routes().map(([path]) => path)).toEqual([...(opens ? [opens] : []), '/course_list'])
  expect(routes().at(-1)).toEqual(['/course_list', all])
})
