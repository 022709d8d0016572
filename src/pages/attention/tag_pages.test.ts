/*
 * Checks the pages that pick topics or resources by tag, with a served three-level tree of tags.
 * Paths that end in "-tag" are answered with the tree and others with an empty list, so a page
 * that asks for the wrong thing shows nothing. One test taps its way through the levels down to
 * the opened route, and the other opens each page with a kind it does not know.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { mount } from '#tests/support/mount'
import { requests, routes } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import ClasslySelect from '@/pages/attention/classily_select_frm/index.vue'
import TopicList from '@/pages/attention/my_attention_topic_frm/index.vue'
import ClassifySelect from '@/pages/home_page/classify_select_frm/index.vue'
import ResourceList from '@/pages/home_page/search_resourse_list_frm/index.vue'

/**
 * The id is made from the name, so an expected route shows which tag was tapped.
 */
const items = (...names: string[]) => names.map((name) => ({ id: `id of ${name}`, name }))
/**
 * Two second-level tags have items, 气体 has an empty list, and 其他 has no list at all: both kinds of
 * nothing must be handled.
 */
const tree = [
  { id: 1, name: '外伤', items: [{ id: 2, name: '烫伤', items: items('热油') }] },
  {
    id: 3,
    name: '中毒',
    items: [
      { id: 4, name: '食物', items: items('蘑菇', '河豚') },
      { id: 5, name: '气体', items: [] },
    ],
  },
  { id: 6, name: '其他' },
]

beforeEach(() => {
  testShell().restart({ fresh: true })
  serve((path) => (path.endsWith('-tag') ? { list: tree } : { list: [] }))
})
const texts = (place: HTMLElement, selector: string) =>
  [...place.querySelectorAll(selector)].map(({ textContent }) => textContent.trim())
/**
 * Does nothing if no button has exactly this text.
 */
const tap = (place: HTMLElement, text: string) =>
  [...place.querySelectorAll('button')].find((button) => button.textContent.trim() === text)?.click()

// Tapping 中毒 also selects 食物, its first tag, whose two items appear without a further tap.
test('another field starts with the first of its tags, and one without any says so', async () => {
  testShell().use({ pageParam: () => ({ tagType: 'selfRescue', resourceType: 'selfRescue' }) })
  const place = mount(ClassifySelect)
  await vi.waitFor(() => expect(texts(place, '.chips button')).toEqual(['热油']))
  tap(place, '中毒')
  await vi.waitFor(() => expect(texts(place, '.chips button')).toEqual(['蘑菇', '河豚']))
  tap(place, '河豚')
  const opened = { threeTagId: 'id of 河豚', resourseType: 'self_rescue', headerContent: { title: '河豚' } }
  expect(routes()).toEqual([['/search_resourse_list', opened]])
  for (const empty of ['气体', '其他']) {
    // Goes back to a tag with items first, so that both empty ones are entered from the same
    // state.
    tap(place, '食物')
    tap(place, empty)
    await vi.waitFor(() => expect(place.textContent).toContain('暂无三级标签'))
  }
})

// "constructor" and "toString" exist on every plain object, so a careless lookup in a table of
// kinds would find something for them.
test.each([
  [ClassifySelect, { tagType: 'constructor' }, '暂无标签'],
  [ClasslySelect, {}, '暂无话题'],
  [ResourceList, { resourseType: 'toString', threeTagId: 1 }, '暂无内容'],
  [TopicList, { type: 'other' }, '暂无话题'],
])(
  'a page of no known kind asks for nothing, and says that there is nothing (%#)',
  async (page, params, said) => {
    testShell().use({ pageParam: () => params })
    const place = mount(page)
    await vi.waitFor(() => expect(place.textContent).toContain(said))
    // The text alone would not do: an empty answer from the service could look the same.
    expect(requests()).toEqual([])
  },
)
