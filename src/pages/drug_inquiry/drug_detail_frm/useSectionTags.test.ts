/*
 * The composable is tried on a real scrolling box, because its result depends on measured
 * positions and on how far the browser can scroll. A test taps a tag or moves the sections, then
 * reads current. The greatest scroll position is the sum of the heights less the 400 px of the
 * box.
 */
import { expect, test, vi } from 'vitest'
import { defineComponent, h, shallowRef } from 'vue'
import { mount } from '#tests/support/mount'
import { useSectionTags } from './useSectionTags'

/** A box of 400 px over sections of these heights, as a finger and a tap meet it. */
function open(...heights: number[]) {
  const box = shallowRef<HTMLElement | null>(null)
  const { current, choose, onMove, onScroll } = useSectionTags(box)
  const sections = heights.map((height) => h('li', { style: `height: ${height}px` }))
  const view = defineComponent({
    render: () =>
      h('div', { ref: box, style: 'height: 400px; overflow: auto', onScroll }, [
        h('ul', { style: 'margin: 0; padding: 0; list-style: none' }, sections),
      ]),
  })
  const place = mount(view)
  const scrollTo = async (top: number) => {
    box.value!.scrollTop = top
    await vi.waitFor(() => expect(box.value!.scrollTop).toBe(top))
    // Scroll events are sent with a frame, so after two frames onScroll has seen the new position.
    await new Promise(requestAnimationFrame)
    await new Promise(requestAnimationFrame)
  }
  return {
    current,
    first: () => place.querySelector('li')!,
    async tap(tag: number, stopsAt: number) {
      choose(tag)
      await vi.waitFor(() => expect(box.value!.scrollTop).toBe(stopsAt))
      await new Promise(requestAnimationFrame)
    },
    move(top: number) {
      // Without onMove first, the scrolling would count as the result of a tap and leave the mark
      // alone.
      onMove()
      return scrollTo(top)
    },
  }
}

test('a tapped tag stays marked where its section cannot come to the top', async () => {
  const { current, tap, move } = open(300, 500, 100, 100)
  // Section 2 starts at 800, but 1000 px of sections in a 400 px box stop at 600, where section 1
  // is at the top.
  await tap(2, 600)
  expect(current.value).toBe(2)
  await move(350)
  expect(current.value).toBe(1)
})

test('a finger marks the section that it brings to the top, wherever late pictures have moved it', async () => {
  const { current, first, move, tap } = open(300, 500, 600)
  await move(350)
  expect(current.value).toBe(1)
  // Section 0 now ends at 500 in place of 300, so 400 lies in it, and the tap on section 1 below
  // aims at 500 + 1.
  first().style.height = '500px'
  await move(400)
  expect(current.value).toBe(0)
  await tap(1, 501)
  await move(510)
  expect(current.value).toBe(1)
})

test('after a tap on a short last tag the marks run one ahead, until another is tapped', async () => {
  const { current, move, tap } = open(300, 500, 200)
  await tap(2, 600)
  await move(100)
  // At 100 section 0 is at the top, but the last tag was tapped and its 200 px are less than the
  // box, so the mark is 0 + 1.
  expect(current.value).toBe(1)
  await tap(0, 1)
  await move(120)
  expect(current.value).toBe(0)
})
