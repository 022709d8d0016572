/*
 * Checks which words the search page remembers. The header is a frame of its own and reaches the
 * page by a remote call, so the tests send its events through `header`, then compare the opened
 * routes with the stored history.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { HistoryWordsInfo } from '@/globalData/HistoryWords'
import { CallFrameFunction } from '@/packages/remote-func'
import HomepageSearchBar from './index.vue'

const button = (name: string) => page.getByRole('button', { name, exact: true })
const stored = () => HistoryWordsInfo.val('historyWordsList').map(({ word }) => word)
/**
 * The shell gets the same name before each test; the remote call finds the page by it.
 */
const frameName = 'homepage_search_bar_frm'
const header = (content: string, type: 'input' | 'blur' | 'search') =>
  CallFrameFunction(frameName, 'selectedSearchInfo', { content, type })

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart({ fresh: true })
  testShell().use({ frameName })
})

test('only a search that was typed is remembered, once and with a word', async () => {
  serve(() => ({ list: [{ word: '睡眠' }] }))
  mount(HomepageSearchBar)
  // A hot word opens its results but is missing from the history below, as nobody typed it.
  await button('睡眠').click()
  // Neither typing nor leaving the field opens a route or stores a word.
  await header('感', 'input')
  await header('感冒', 'blur')
  // All five open the results, even the two blank ones. Only '感冒' and '头痛' are stored, and the
  // repeated word stays there once.
  const searched = ['', ' ', '感冒', '头痛', '感冒']
  for (const word of searched) await header(word, 'search')

  await expect.element(button('头痛')).toBeVisible()
  await vi.waitFor(() =>
    expect(routes()).toEqual(['睡眠', ...searched].map((searchWord) => ['/search_result', { searchWord }])),
  )
  expect(stored()).toEqual(['感冒', '头痛'])
})

test('without an answer of the service the history is there, and can be cleared', async () => {
  HistoryWordsInfo.val('historyWordsList', [{ word: '感冒' }])
  serve(() => undefined)
  mount(HomepageSearchBar)
  await expect.element(page.getByText('热门搜索')).toBeVisible()
  await button('清空历史搜索').click()
  await expect.element(page.getByText('历史搜索')).not.toBeInTheDocument()
  // Were the history only hidden, '感冒' would turn up again beside 'abc'.
  await header('abc', 'search')
  await vi.waitFor(() => expect(stored()).toEqual(['abc']))
})
