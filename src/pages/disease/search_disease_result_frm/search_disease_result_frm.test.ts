/*
 * The result page takes its first word from a remote function and later ones from the shared store
 * or from ClickSearchBtn. The stub notes type and keywords of every request, so the growing list
 * asked shows which of these events led to a load and with which word.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { PageHandleStatus } from '@/globalData/PageHandleStatus'
import { searchKeyWodsInfo } from '@/globalData/SearchWordInfo'
import { CallFrameFunction, DefineRemoteFunction } from '@/packages/remote-func'
import SearchDiseaseResult from './index.vue'

test('a follow elsewhere loads the hits anew, for the last word that was one', async () => {
  testShell().restart({ fresh: true })
  testShell().use({ frameName: '' })
  // Defined while the frame name is empty, and before the page is mounted, since the page needs
  // this word for its first request.
  DefineRemoteFunction('searchedWord', (reply) => reply.success('头'))
  const frameName = 'search_disease_result_frm'
  testShell().use({ frameName, pageParam: () => ({ tagClasslyType: 'symptom' }) })
  const asked: string[] = []
  serve((_path, query) => {
    asked.push(`${query.get('type')} ${query.get('keywords')}`)
    return { list: [{ id: 3, name: '头痛', type: '症状' }], total: 1 }
  })
  mount(SearchDiseaseResult)
  await vi.waitFor(() => expect(asked).toEqual(['symptom 头']))

  searchKeyWodsInfo.val('keyWords', '头痛')
  await vi.waitFor(() => expect(asked).toHaveLength(2))
  // An empty word loads nothing and does not replace 头痛, so the follow below repeats the request
  // for 头痛.
  searchKeyWodsInfo.val('keyWords', '')
  PageHandleStatus.val('subDiseaseStatus', 'change')
  await vi.waitFor(() => expect(asked).toHaveLength(3))
  expect(asked.slice(1)).toEqual(['symptom 头痛', 'symptom 头痛'])

  const click = (type: 'input' | 'search', content: string) =>
    CallFrameFunction(frameName, 'ClickSearchBtn', { type, content })
  // Of the three calls only the last loads: the first is mere typing, and the second is a search
  // without a word.
  await Promise.all([click('input', '头'), click('search', ''), click('search', '头晕')])
  await vi.waitFor(() => expect(asked.slice(3)).toEqual(['symptom 头晕']))

  await page.getByRole('heading', { name: '头痛' }).click()
  await vi.waitFor(() => expect(routes()).toEqual([['/disease_detail', { id: 3, type: 'symptom' }]]))
})
