/*
 * Unfolds and folds the drugs of a category against a server that hands out 13 drugs in pages of
 * four. `serve` notes each request in `asked`, and `card` mounts one category with its first page
 * already in place.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { mount } from '#tests/support/mount'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { drugCategory } from '@/services/models/disease/category'
import DrugInquiryList from './drug_inquiry_list_comp.vue'

const total = 13
/**
 * Pages count from 1: page 4 cuts from 12 to 16 and so holds just the thirteenth drug.
 */
const drugs = (category: number, page: number) =>
  Array.from({ length: total }, (_, index) => ({ id: index, name: `${category}类药${index + 1}` })).slice(
    (page - 1) * 4,
    page * 4,
  )

let asked: string[]
beforeEach(() => {
  testShell().restart({ fresh: true })
  asked = []
  serve((_path, query) => {
    const [category, page] = [Number(query.get('drug_category_id')), Number(query.get('page'))]
    asked.push(`${category} ${page} ${query.get('limit')}`)
    return { model: { id: category }, list: drugs(category, page), total }
  })
})

function card(id: number) {
  const sent = { model: { id, name: '感冒发热' }, list: drugs(id, 1), total }
  const place = mount(DrugInquiryList, { searchDrugData: drugCategory.map(sent) })
  const names = () => [...place.querySelectorAll('article article')].map(({ textContent }) => textContent)
  const button = place.querySelector('button')!
  return {
    names,
    async tap(text: string, count: number) {
      // The label is checked before the tap, so each step also proves what the step before it left
      // on the button.
      expect(button.textContent).toBe(text)
      button.click()
      await vi.waitFor(() => expect(names()).toHaveLength(count))
    },
  }
}

test('a category unfolds four drugs at a time, and folds to the first four', async () => {
  const { tap } = card(1)
  await tap('查看更多', 8)
  await tap('查看更多', 12)
  await tap('查看更多', 13)
  await tap('收起', 4)
  await tap('查看更多', 8)
  // Folding asks for page 1 again, and the next unfolding starts over at page 2 instead of going
  // on after page 4.
  expect(asked).toEqual(['1 2 4', '1 3 4', '1 4 4', '1 1 4', '1 2 4'])
})

test('two categories that unfold at once each get their own drugs', async () => {
  const cards = [card(1), card(2)]
  await Promise.all(cards.map(({ tap }) => tap('查看更多', 8)))
  expect(cards.map(({ names }) => names().at(-1))).toEqual(['1类药8', '2类药8'])
})
