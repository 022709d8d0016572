/*
 * Exercises three components in a real browser: the sliding strip of tags, the plain row of text
 * tabs and the title above comments. Tabs are found by their role, so the checks rest on what is
 * marked as selected and where it lies on the screen. Reactive props play the page that changes
 * its mind after mounting.
 */
import { expect, test, vi } from 'vitest'
import { nextTick, reactive } from 'vue'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import MoreComp from '@/components/common/more_comp.vue'
import TagClassly from '@/components/common/tag_classly_comp.vue'
import ThreeClasslyOption from '@/components/common/three_classly_option_comp.vue'

const tabsOf = (...titles: string[]) => titles.map((title) => ({ title, type: `type of ${title}` }))
/**
 * Collects every selected tab, so a second mark would show up and an empty array means none.
 */
const marked = () =>
  page
    .getByRole('tab', { selected: true })
    .elements()
    .map((tab) => tab.textContent.trim())
/**
 * Without `exact`, 疾病 would also match 疾病百科.
 */
const tab = (name: string) => page.getByRole('tab', { name, exact: true })

const tags = tabsOf(
  '发现',
  '急救',
  '自救',
  '健康课堂',
  '直播',
  '资讯',
  '疾病百科',
  '健康测测',
  '健康圈',
  '疾病',
)

test('the last tag can be chosen although it never reaches the left edge', async () => {
  const choose = vi.fn()
  mount(TagClassly, { tagListData: tags, onChooseTagType: choose })
  expect(marked()).toEqual(['发现'])
  await tab('疾病').click()
  expect(marked()).toEqual(['疾病'])
  expect(choose.mock.calls).toEqual([['type of 疾病', 9]])
})

test("the strip follows the page's choice without a word", async () => {
  const choose = vi.fn()
  // Pages give the strip classes of their own, even "tags", which it uses inside.
  const props = reactive({ class: 'tags', tagListData: tags, classilyIndex: 0, onChooseTagType: choose })
  const strip = mount(TagClassly, props).firstElementChild as HTMLElement
  // Compares positions in the window with the strip's width, which works because the strip starts
  // at the left edge.
  const seen = (name: string) => {
    const { left, right } = tab(name).element().getBoundingClientRect()
    return left >= 0 && right <= strip.clientWidth
  }

  // The third tag is already in sight, so marking it must not slide the strip.
  props.classilyIndex = 2
  await nextTick()
  expect(marked()).toEqual(['自救'])
  expect(strip.scrollLeft).toBe(0)

  props.classilyIndex = 8
  await vi.waitFor(() => expect(seen('健康圈')).toBe(true))
  expect(seen('发现')).toBe(false)

  // Its neighbour lies just beyond the edge that it was slid to.
  await tab('健康课堂').click()
  // A tapped tag comes to rest about 4 px from the left edge, which pushes 自救 out of sight before
  // the page asks for it.
  await vi.waitFor(() => expect(tab('健康课堂').element().getBoundingClientRect().left).toBeCloseTo(4, 0))
  props.classilyIndex = 2
  await vi.waitFor(() => expect(seen('自救')).toBe(true))

  // One past the last index: no tag is marked and the strip returns to its start.
  props.classilyIndex = tags.length
  await vi.waitFor(() => expect(strip.scrollLeft).toBe(0))
  expect(marked()).toEqual([])
  // The one call comes from the click above; the four changes by the page stay silent.
  expect(choose).toHaveBeenCalledOnce()
})

// No index marks the first tab, one beyond the end marks the last, and -1 marks none.
test.each([
  { defaultIndex: undefined, expected: ['待使用'] },
  { defaultIndex: 5, expected: ['已失效'] },
  { defaultIndex: -1, expected: [] },
])('a text row told $defaultIndex marks $expected', ({ defaultIndex, expected }) => {
  mount(ThreeClasslyOption, { titleDataList: tabsOf('待使用', '已使用', '已失效'), defaultIndex })
  expect(marked()).toEqual(expected)
})

test('a choice stands until the page gives another list', async () => {
  const props = reactive({ titleDataList: tabsOf('健康课堂', '直播'), defaultIndex: 0 })
  mount(ThreeClasslyOption, props)
  await tab('直播').click()
  expect(marked()).toEqual(['直播'])
  // `defaultIndex` stays 0 and both lists have two tabs, so the new list alone must take the mark
  // back from position 1.
  props.titleDataList = tabsOf('全部', '赠送中')
  await nextTick()
  expect(marked()).toEqual(['全部'])
})

test('the title over the comments follows their number', async () => {
  const props = reactive({ moreCompInfo: { title: '评论', type: 'comments', commentsNum: 1 } })
  const place = mount(MoreComp, props)
  props.moreCompInfo = { ...props.moreCompInfo, commentsNum: 2 }
  await nextTick()
  expect(place.innerText).toBe('评论（2条）')
})
