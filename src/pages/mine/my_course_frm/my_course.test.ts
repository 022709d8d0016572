/*
 * Checks which requests the list of courses makes as its filter changes and when its user comes
 * back. The filter is shared state outside the page, and each change of it makes the mounted page
 * load its list anew. The service here records or answers each request at the moment it comes, so
 * the tests wait for one step before they take the next.
 */
import { expect, test, vi } from 'vitest'
import { mount } from '#tests/support/mount'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { MyCourseFilterSection, type CourseFilter } from '@/globalData/MyCourseFilterSection'
import MyCourse from './index.vue'

/**
 * An empty value lifts a filter, whereas 0 is a real choice and must not be taken for an empty
 * one.
 */
const choices: [CourseFilter['filterType'], CourseFilter['filterTypeValue']][] = [
  ['study_status', 0],
  ['is_price', 1],
  ['is_price', ''],
  ['source_type', 'present'],
  ['study_status', ''],
]

// The first entry belongs to the load on opening, the other five to the choices in turn. Live
// courses ignore the study status, yet that choice still causes a request.
test.each([
  ['course', 'auth/user/course', ['', 'study_status=0', 'is_price=1', '', 'source_type=present', '']],
  ['living', 'auth/user/live', ['', '', 'is_price=1', '', 'source_type=present', '']],
])('of all filters only the last one counts for the list of each %s', async (courseType, path, filters) => {
  testShell().restart()
  testShell().use({ pageParam: () => ({ courseType }) })
  const asked: string[] = []
  serve((called, query) => {
    const own = ['study_status', 'is_price', 'source_type'].filter((name) => query.has(name))
    asked.push([called, ...own.map((name) => `${name}=${query.get(name)}`)].join(' '))
    return { list: [], total: 0 }
  })
  // A filter that was chosen before the page opened does not count for it.
  MyCourseFilterSection.val('myCourseObj', { filterType: 'is_price', filterTypeValue: 2 })
  // The pause lets word of the early change pass before the page is there to hear it.
  await new Promise((told) => setTimeout(told, 20))
  const place = mount(MyCourse)
  await vi.waitFor(() => expect(place.textContent).toContain('暂无课程'))
  for (const [index, [filterType, filterTypeValue]] of choices.entries()) {
    MyCourseFilterSection.val('myCourseObj', { filterType, filterTypeValue })
    // One load on opening plus one for each choice so far: after the first choice, index 0, there
    // are two.
    await vi.waitFor(() => expect(asked).toHaveLength(index + 2))
  }
  expect(asked).toEqual(filters.map((filter) => [path, filter].filter(Boolean).join(' ')))
})

test('a course shows how far it was learned as soon as its user comes back to the list', async () => {
  testShell().restart()
  testShell().use({ pageParam: () => ({ courseType: 'course' }) })
  let state = 0
  // `state` is read at each request, so the new status shows only if the page asks again.
  serve(() => ({ list: [{ course: { id: 1 }, owner: { study_status: state } }], total: 1 }))
  const place = mount(MyCourse)
  await vi.waitFor(() => expect(place.textContent).toContain('未开始'))
  state = 1
  testShell().sendEvent('viewappear')
  await vi.waitFor(() => expect(place.textContent).toContain('学习中'))
})
