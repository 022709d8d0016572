/*
 * Mounts the fixed header over a page of 2000 px that also holds a scrolling box, and checks when
 * it turns white and what its button reports. `show` sets a top inset of 30, mounts the page and
 * returns `whiteAt`, which scrolls for real and reads the class afterwards. Scroll position
 * belongs to the window and outlives a test, so it is reset before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { h, nextTick } from 'vue'
import { mount } from '#tests/support/mount'
import { testShell } from '#tests/support/test_shell'
import ScrollHeaderFixed, { type FixedHeader } from './scroll_header_fixed_comp.vue'

const report = { type: 'icon', contentType: 'report' } as const
const content: FixedHeader = { topRight: report, headerTitle: '详情' }

beforeEach(async () => {
  window.scrollTo(0, 0)
  // The browser fires scroll events with a frame, so the reset's own event should be over before a
  // test waits for the next.
  await new Promise(requestAnimationFrame)
})

function show(props: Record<string, unknown>) {
  testShell().use({ safeArea: () => ({ top: 30, bottom: 0 }) })
  const tapBeneath = vi.fn()
  const root = mount(() =>
    h('main', { onClick: tapBeneath, style: 'height: 2000px' }, [
      h(ScrollHeaderFixed, { showContent: content, ...props }),
      h('div', { class: 'inner', style: 'height: 300px; overflow: auto' }, [
        h('div', { style: 'height: 900px' }),
      ]),
    ]),
  )
  const header = root.querySelector('.fixed-header')!
  const inner = root.querySelector('.inner')!
  return {
    tapBeneath,
    /** Whether the header is white after the page, or its inner box, has scrolled so far. */
    async whiteAt(offset: number, box?: 'inner') {
      // The listener goes on before the scroll. An element's scroll event does not bubble, so the
      // box is listened to directly. An offset equal to the present one fires nothing, and the
      // promise would never settle.
      const scrolled = new Promise((resolve) =>
        (box ? inner : document).addEventListener('scroll', resolve, { once: true }),
      )
      if (box) inner.scrollTop = offset
      else window.scrollTo(0, offset)
      await scrolled
      await nextTick()
      return header.classList.contains('scroll-show-box-whiteBg')
    },
  }
}

test('the header turns white once the page has scrolled by its height', async () => {
  const { whiteAt } = show({})
  expect(await whiteAt(75)).toBe(true)
  // The limit of 75 is inclusive, and going back below it takes the white away again.
  expect(await whiteAt(74)).toBe(false)
})

test('a named element alone drives the header', async () => {
  const { whiteAt } = show({ scrollDomChildName: '.inner' })
  // 200 is far past 75, yet the page no longer counts.
  expect(await whiteAt(200)).toBe(false)
  expect(await whiteAt(200, 'inner')).toBe(true)
})

test('a video page keeps the light header', async () => {
  const { whiteAt } = show({ keepTheme: 'transparent' })
  expect(await whiteAt(200)).toBe(false)
})

test('a button reports itself, and the page beneath sees no tap', async () => {
  const clickInfo = vi.fn()
  const { tapBeneath } = show({ onClickInfo: clickInfo })
  expect(page.getByRole('button').elements()).toHaveLength(1)
  await page.getByRole('button', { name: '举报' }).click()
  expect(clickInfo).toHaveBeenCalledWith({ ...report, buttonType: 'topRight' })
  expect(tapBeneath).not.toHaveBeenCalled()
})
