/*
 * Checks the filter drop-downs and the tag panel in a browser by the buttons they offer, the
 * values they write to the shared globalData stores and the closeFrame calls that the test shell
 * records. Before each test the shell restarts and the stores say that the study_status filter is
 * open. A test that needs another starting state changes the stores before it mounts a view, and
 * one that changes them afterwards checks that the mounted view follows.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { testShell } from '#tests/support/test_shell'
import { ClasslyFilterPopStatus } from '@/globalData/ClasslyFilterPopStatus'
import { ClasslySelectedPop } from '@/globalData/ClasslySelectedPop'
import { GroupInfo } from '@/globalData/GroupInfo'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import { MyCourseFilterSection } from '@/globalData/MyCourseFilterSection'
import { SelectedType } from '@/globalData/SelectedType'
import { TagClasslyInfo } from '@/globalData/TagClasslyInfo'
import ClasslySelected from './classly_selected_pop_frm/index.vue'
import CourseClasslySelected from './course_classly_selected_pop_frm/index.vue'
import TagPanel from './tag_classly_expand_frm/index.vue'

const shell = testShell()
/**
 * Reads the buttons anew at each call, so that waitFor can poll it until the options have changed.
 */
const offered = () =>
  page
    .getByRole('button')
    .elements()
    .map(({ textContent }) => textContent)
const closings = () => shell.calls('closeFrame').length
const closed = () => vi.waitFor(() => expect(closings()).toBe(1))

beforeEach(() => {
  shell.restart()
  ClasslySelectedPop.val('chooseType', 'study_status')
  ClasslyFilterPopStatus.val('status', true)
})
afterEach(() => vi.useRealTimers())

/** The drop-down as it comes for a tap on 学习进度. */
function open(params: object = {}, view = CourseClasslySelected) {
  const pageParam = {
    classlyType: 'study_status',
    headerType: 'sectionCourse',
    windowName: 'test_win',
    ...params,
  }
  shell.use({ pageParam: () => pageParam })
  return mount(view)
}

// 0 and the empty string are both falsy but different choices here, so a view that tested the
// value for truth would mix up the two rows.
test.each([
  ['未学习', 0],
  ['全部', ''],
])('%s is one write, after which the header has no open filter', async (title, filterTypeValue) => {
  open()
  const option = page.getByRole('button', { name: title })
  // The two clicks that follow are sent without waiting in between, so the second one reaches an
  // option that has already been chosen.
  await expect.element(option).toBeVisible()
  ;(option.element() as HTMLElement).click()
  ;(option.element() as HTMLElement).click()
  await closed()
  expect(MyCourseFilterSection.val('myCourseObj')).toEqual({ filterType: 'study_status', filterTypeValue })
  // Counting the change events catches a second write of the same value, which the stored object
  // alone would not show.
  const writes = shell.calls('sendEvent').filter(({ args }) => args[0] === MyCourseFilterSection.changed)
  expect([writes.length, SelectedType.val('selectedType')]).toEqual([1, 'clearSelectedType'])
})

test.each([
  ['closed the filter again', () => ClasslySelectedPop.val('chooseType', '')],
  ['changed to the lives', () => ClasslyFilterPopStatus.val('status', false)],
  ['swiped to the lives', () => GroupInfo.val('framegroupChange_test_win', { index: 1, frameGroupName: '' })],
  ['left the window', () => shell.use({ windowName: 'other_win' })],
])(
  'a drop-down whose user has %s meanwhile covers nothing, and leaves the back key alone',
  (_case, change) => {
    // Changed before the view is mounted, so the drop-down finds on arrival that it is no longer
    // wanted.
    change()
    open()
    // A name that was not written and one that was emptied both count as leaving the back key
    // alone.
    expect([closings(), KeyBackStatus.val('closeFrameName') ?? '']).toEqual([1, ''])
  },
)

test('a filter that is tapped before or after the drop-down has come takes the place of the first one', async () => {
  // The page parameter still says study_status; the options below show that the store decides.
  ClasslySelectedPop.val('chooseType', 'is_price')
  open()
  await vi.waitFor(() => expect(offered()).toEqual(['全部', '付费', '免费']))
  ClasslySelectedPop.val('chooseType', 'source_type')
  await vi.waitFor(() => expect(offered()).toEqual(['全部', '直接购买', '好友赠送']))
  ClasslySelectedPop.val('chooseType', '')
  await closed()
})

test('the button header names its filters in its own way, and without one nothing drops down', async () => {
  ClasslySelectedPop.val('chooseType', 'livingPrice')
  const place = open({ classlyType: 'livingPrice', headerType: 'liveCourse' }, ClasslySelected)
  await vi.waitFor(() => expect(offered()).toEqual(['全部', '付费', '免费']))
  place.querySelector<HTMLElement>('.filter-drop')!.click()
  await closed()
  open({ classlyType: '' }, ClasslySelected)
  await vi.waitFor(() => expect(closings()).toBe(2))
  expect(MyCourseFilterSection.val('myCourseObj').filterType).toBe('')
})

// An id of 0 counts like a missing one: the header is then told the type, 'drug', instead of a
// number.
test.each([
  [{ id: 7, type: 'drug' }, 7],
  [{ id: 0, type: 'drug' }, 'drug'],
  [{ type: 'drug' }, 'drug'],
])('the tag panel tells the header of %j as %j, and then of its position', async (tag, type) => {
  shell.use({ pageParam: () => ({ secondTopicList: [{ title: '药品', ...tag }] }) })
  mount(TagPanel)
  ;(page.getByRole('button', { name: '药品' }).element() as HTMLElement).click()
  await closed()
  expect([TagClasslyInfo.val('type'), TagClasslyInfo.val('selectedIndex')]).toEqual([type, 0])
  const paths = shell.calls('sendEvent').filter(({ args }) => args[0] === TagClasslyInfo.changed)
  // The order is part of the check: the type has to be written before the position, and nothing
  // after them.
  expect(paths.map(({ args }) => args[1])).toEqual(['type', 'selectedIndex'])
})
