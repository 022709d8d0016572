/*
 * Runs the category page against a small served tree: one category with two parts and one without
 * any. `serve` answers each request for diseases with as many rows as `rowsOf` allows and notes it
 * in `asked`, so a test can check both what is shown and what was requested. `open` mounts the
 * page and returns the gestures of a user.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import CategoryPage from './category_page.vue'

const tree = {
  result_total: 110,
  list: [
    {
      id: 1,
      name: '内科',
      children: [
        { id: 11, name: '心血管内科' },
        { id: 12, name: '消化内科' },
      ],
    },
    { id: 2, name: '急诊科', children: [] },
  ],
}

/** Category and page of each request for diseases. */
let asked: string[]
/** How many diseases a page brings; undefined makes the request fail. */
let rowsOf: (page: number) => number | undefined

beforeEach(() => {
  testShell().restart({ fresh: true })
  asked = []
  rowsOf = () => 10
  serve((path, query) => {
    if (path === 'sickness/category') return tree
    const [category, page] = [query.get('sickness_category_id'), Number(query.get('page'))]
    asked.push(`${category} ${page}`)
    const count = rowsOf(page)
    const row = (_: unknown, place: number) => ({
      id: `${category}.${page}.${place}`,
      name: '高血压',
      field_data: { 概述: '不在同一天的三次测量都达到或超过 140/90 mmHg' },
    })
    // An undefined count returns false instead of an answer, while 0 is a valid answer with an
    // empty list.
    return count !== undefined && { list: Array.from({ length: count }, row), total: 25 }
  })
})

/**
 * Leaves time for a request that should not happen, before `asked` is compared.
 */
const pause = () => new Promise((done) => setTimeout(done, 100))

function open() {
  const place = mount(CategoryPage, { kind: 'sickness' })
  const tap = (name: string) =>
    [...place.querySelectorAll('button')].find(({ textContent }) => textContent.trim() === name)!.click()
  const has = (rows: number) => vi.waitFor(() => expect(place.querySelectorAll('h3')).toHaveLength(rows))
  const scroll = (top: number) => place.querySelector('.entries')!.scrollTo({ top })
  return { place, tap, has, scroll }
}

test('a category begins with its first part and its first row, or has rows of its own', async () => {
  const { place, tap, has, scroll } = open()
  await has(10)
  expect(place.innerText).toContain('共110条疾病')
  expect(place.querySelector('h2')!.textContent).toBe('心血管内科')
  // This category and its first part are chosen already, so neither tap may ask for rows: `asked`
  // goes straight from `11 1` to `11 2`.
  tap('内科')
  tap('心血管内科')
  scroll(9999)
  await has(20)

  // Having no parts, this category is asked for by its own id, 2, and its list has to begin at the
  // top although the last one was scrolled down.
  tap('急诊科')
  await has(10)
  expect(place.querySelector('h2')!.textContent).toBe('急诊科')
  expect(place.querySelector('.entries')!.scrollTop).toBe(0)
  tap('内科')
  // Coming back starts over at page 1 of the first part instead of showing the rows loaded before.
  await vi.waitFor(() => expect(asked).toEqual(['11 1', '11 2', '2 1', '11 1']))
})

test('rows that leave room are followed by more at once', async () => {
  rowsOf = () => 3
  const { has } = open()
  // Pages of three give 3, 6, 9 and then 12 rows, which fill the screen. Loading stops there, well
  // short of the total of 25.
  await has(12)
  await pause()
  expect(asked).toEqual(['11 1', '11 2', '11 3', '11 4'])
})

test('rows that leave room on a phone that is unfolded are followed by more', async () => {
  // Restores the size even if the test fails, since other tests rely on it.
  onTestFinished(() => page.viewport(375, 812))
  const { has } = open()
  await has(10)
  // Ten rows no longer fill the taller screen, and without any scroll the change of size alone
  // must lead to page 2.
  await page.viewport(700, 1400)
  await has(20)
})

// The last column is the request that follows: a failed page is asked for again, while an empty
// one counts as read and page 3 is next.
test.each([
  ['failed', undefined, '11 2'],
  ['brought nothing', 0, '11 3'],
])('after a page that %s, only a scroll asks for more', async (_case, count, next) => {
  rowsOf = (page) => (page === 2 ? count : 10)
  const { has, scroll } = open()
  await has(10)
  scroll(9999)
  await pause()
  expect(asked).toEqual(['11 1', '11 2'])
  rowsOf = () => 10
  // The list is at its end already, so it has to move up first for the next line to cause a scroll
  // at all.
  scroll(0)
  scroll(9999)
  await has(20)
  expect(asked.at(-1)).toBe(next)
})
