/*
 * Checks that late or missing banners don't shift what stands below them. `open` mounts a page
 * whose banner request stays unanswered until the test calls `answer`, and `top` gives the
 * position of the paragraph beneath, measured before and after.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { mount } from '#tests/support/mount'
import { obey, type GivenAnswer } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import { useBanners } from '@/scripts/list/useBanners'
import BannerPlace from './banner_place.vue'

beforeEach(() => {
  window.scrollTo(0, 0)
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  testShell().restart()
})

const banners = (count: number): GivenAnswer => ({
  data: { list: Array.from({ length: count }, (_banner, id) => ({ id, image: '/b.png' })) },
})

/** A page whose banners are on their way, above something to read. */
function open(lasting = false) {
  let answer: (given: GivenAnswer) => void = () => undefined
  // The promise runs its function at once, so `answer` is the real resolver before `open` returns.
  // It has to be in place before mounting, since setup already asks for the banners.
  obey().banner = new Promise((done) => (answer = done))
  const view = defineComponent(() => {
    const { banners: own, loadBanners } = useBanners('vip')
    void loadBanners()
    return () => [h(BannerPlace, { banners: own.value, lasting }), h('p', { style: 'height: 2000px' })]
  })
  const place = mount(view)
  const top = () => place.querySelector('p')!.getBoundingClientRect().top
  return { answer, place, top }
}

test.each([1, 3])('%i late banners take the place that was kept for them', async (count) => {
  const { answer, place, top } = open()
  const kept = top()
  answer(banners(count))
  await vi.waitFor(() => expect(place.querySelector('.carousel')).not.toBeNull())
  expect(kept).toBeGreaterThan(100)
  expect(top()).toBeCloseTo(kept, 0)
})

test.each([
  ['there are none', banners(0)],
  ['they cannot be loaded', { status: 500 }],
])('the place closes where %s, and what is read further down does not move', async (_case, given) => {
  // The first page stays at the top of the window, where closing the place simply brings the
  // paragraph up to 0. It is removed so that the second page is measured alone.
  const seen = open()
  seen.answer(given)
  await vi.waitFor(() => expect(seen.top()).toBe(0))
  seen.place.remove()

  const { answer, place, top } = open()
  // Now the place lies above the window. Closing it would pull the paragraph up by its height
  // unless the scroll position makes up for it.
  window.scrollTo(0, 600)
  const read = top()
  answer(given)
  await vi.waitFor(() => expect(place.querySelector('.place')).toBeNull())
  expect(top()).toBeCloseTo(read, 0)
})

test('a lasting place stays without banners', async () => {
  const { answer, place, top } = open(true)
  const kept = top()
  answer(banners(0))
  // Nothing signals that a place stays, so the test allows time for a wrong closing to happen.
  await new Promise((done) => setTimeout(done, 300))
  expect(place.querySelector('.place')).not.toBeNull()
  expect(top()).toBe(kept)
})
