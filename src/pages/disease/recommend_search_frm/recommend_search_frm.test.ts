/*
 * Typing is played as remote calls of InputSearchInfo, while the server stub holds every
 * search/cms request open until the test answers it. Such a request adds its keywords to asked and
 * its resolver to waiting, and answer settles the oldest one. The tests can thus decide whether an
 * answer comes before or after the next input. Requests to other paths get a list with the one
 * word 失眠 at once.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { searchKeyWodsInfo } from '@/globalData/SearchWordInfo'
import { CallFrameFunction } from '@/packages/remote-func'
import RecommendSearch from './index.vue'

const frameName = 'recommend_search_frm'
const type = (content: string) => CallFrameFunction(frameName, 'InputSearchInfo', { content, type: 'input' })
const heading = (name: string) => page.getByRole('heading', { name })

/** The words asked for, and what answers the oldest of them that still waits. */
let asked: string[]
let waiting: ((suggestions?: string[]) => void)[]
/**
 * Called without words it answers with an empty list, which is not the same as the missing list
 * that a bare waiting.shift()?.() gives. With nothing waiting it does nothing.
 */
const answer = (...suggestions: string[]) => waiting.shift()?.(suggestions)

beforeEach(() => {
  testShell().restart({ fresh: true })
  testShell().use({ frameName })
  asked = []
  waiting = []
  serve((path, query) => {
    if (path !== 'search/cms') return { list: [{ word: '失眠' }] }
    asked.push(query.get('keywords') ?? '')
    return new Promise((resolve) => waiting.push(resolve))
  })
})

test('a repeated text is asked for once, and the next one as soon as there is an answer', async () => {
  mount(RecommendSearch)
  for (const text of ['头', '头', '头痛']) await type(text)
  answer('头痛')
  await expect.element(heading('猜你想搜')).toBeVisible()
  await type('头')
  await type('头部')
  // 头痛 came while 头 was still unanswered and was never asked for. 头 came again after its answer
  // and was not repeated, so 头部 is the second request.
  expect(asked).toEqual(['头', '头部'])
  answer()
  await expect.element(page.getByText('暂无相关内容，换个搜索词试试 ~ ')).toBeVisible()
})

test('an input that was emptied stays empty, whenever the answer comes', async () => {
  mount(RecommendSearch)
  await type('头')
  await type('')
  answer('头痛')
  // The absence of a change cannot be waited for, so the late answer gets 50 ms in which it could
  // wrongly bring suggestions.
  await new Promise((resolve) => setTimeout(resolve, 50))
  await expect.element(heading('热门搜索')).toBeVisible()

  await type('头')
  answer('头痛')
  await expect.element(heading('猜你想搜')).toBeVisible()
  // The suggestions stay if the user goes on typing at once.
  await type('')
  await type('痛')
  answer('胃痛')
  // A clearing that the emptied input had left pending would have time to take the suggestions
  // away before the button is looked for.
  await new Promise((resolve) => setTimeout(resolve, 550))
  await expect.element(page.getByRole('button', { name: '胃痛' })).toBeVisible()
  await type('')
  await expect.element(heading('热门搜索')).toBeVisible()
  // Emptying the input forgets the text last asked for, so the second 头 is a request of its own.
  expect(asked).toEqual(['头', '头', '痛'])
})

test('without suggestions there is no heading over them, and the same text is asked for again', async () => {
  mount(RecommendSearch)
  await type('头')
  answer('头痛')
  await expect.element(heading('猜你想搜')).toBeVisible()
  await type('')
  await type('痛')
  // Resolves with undefined in place of a list, which the page must take as no suggestions.
  waiting.shift()?.()
  await expect.element(heading('热门搜索')).toBeVisible()
  await type('痛')
  answer('胃痛')
  await expect.element(page.getByRole('button', { name: '胃痛' })).toBeVisible()
})

test('the suggestions follow a search in the results above, as the header does', async () => {
  mount(RecommendSearch)
  await type('头')
  answer('头痛')
  // The word comes through the shared store here, not through InputSearchInfo, and must lead to a
  // request all the same.
  searchKeyWodsInfo.val('keyWords', '失眠')
  await vi.waitFor(() => expect(asked).toEqual(['头', '失眠']))
  answer('失眠多梦')
  await expect.element(page.getByRole('button', { name: '失眠多梦' })).toBeVisible()
})

// The typed text is matched as plain text and by case: "(" is found twice, "." only at the point
// in 0.9 and not at every character, "<b>" as visible signs, and "B" not at all in 维生素b.
test.each([
  ['(', '钙(片)(儿童)', ['(', '(']],
  ['.', '0.9%氯化钠', ['.']],
  ['<b>', 'a<b>c</b>', ['<b>']],
  ['B', '维生素b', []],
])('"%s" is marked as it was typed in "%s"', async (typed, suggestion, marked) => {
  const place = mount(RecommendSearch)
  await type(typed)
  answer(suggestion)
  await vi.waitFor(() => expect(place.querySelector('.guesses button')?.textContent?.trim()).toBe(suggestion))
  expect([...place.querySelectorAll('em')].map(({ textContent }) => textContent)).toEqual(marked)

  await page.getByRole('button', { name: suggestion }).click()
  const words = { keyWords: suggestion, searchWord: suggestion }
  expect(routes()).toEqual([['/search_disease_result', words]])
})
