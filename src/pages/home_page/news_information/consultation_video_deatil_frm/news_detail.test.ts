/*
 * Checks how a news page looks for each kind of item, and where taps on its pictures lead. `open`
 * fakes the shell and the service and mounts the page; the look is read from the elements that
 * exist, the taps from the recorded routes.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import NewsDetail from './index.vue'

const picture = (name: string) =>
  `<img src="data:image/svg+xml,<svg id='${name}' xmlns='http://www.w3.org/2000/svg'/>" alt="${name}">`
const item = {
  id: 7,
  title: '入秋护心',
  content: `<p>一${picture('a')}</p><a href="https://a.example/">${picture('b')}</a><p>${picture('c')}</p>`,
}

/**
 * The detail path gets the item and every other path an empty list, so the comments are empty too.
 */
function open(params: object) {
  testShell().restart({ fresh: true })
  testShell().use({ pageParam: () => ({ imformationId: 7, ...params }) })
  serve((path) => (path === 'information/detail' ? item : { list: [], total: 0 }))
  return mount(NewsDetail)
}

// Vitest runs a function returned from `beforeEach` as a cleanup, and a spy is a function; `void`
// keeps it from being returned.
beforeEach(() => void vi.spyOn(console, 'warn').mockImplementation(() => undefined))

// An empty `header` still requires the header element: without it the text would be undefined and
// not equal ''.
test.each([
  [{ newsType: 'word' }, { header: '详情', text: true, film: false, sound: false }],
  [{ newsType: 'audio' }, { header: '音频播放', text: true, film: false, sound: false }],
  [
    { newsType: 'audio', showPageAudio: true },
    { header: '', text: false, film: false, sound: true },
  ],
  [{ newsType: 'video' }, { header: '', text: true, film: true, sound: false }],
  [{}, { header: '', text: false, film: false, sound: false }],
])('an item opened with %j looks like its kind', async (params, look) => {
  const place = open(params)
  await vi.waitFor(() => expect(place.textContent).toContain('说点什么'))
  expect({
    header: place.querySelector('.fixed-header')?.textContent.trim(),
    text: place.querySelector('article h1') !== null,
    film: place.querySelector('.pinned') !== null,
    sound: place.querySelector('.listening') !== null,
  }).toEqual(look)
})

test('a tapped picture opens among all of its article, and one in a link follows the link', async () => {
  open({ newsType: 'word' })
  await page.getByAltText('c').click({ force: true })
  await page.getByAltText('b').click({ force: true })
  await vi.waitFor(() => expect(routes()).toHaveLength(2))
  // The pictures are a, b and c, so c has index 2. The linked b counts in the list, though a tap
  // on it follows its link.
  expect(routes()[0]).toMatchObject(['/preview_pop', { resourseObj: { firstIndex: 2, list: [{}, {}, {}] } }])
  expect(routes()[1]?.[0]).toBe('https://a.example/')
})
