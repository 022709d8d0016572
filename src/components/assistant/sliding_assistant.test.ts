/*
 * Mounts the assistant on fake timers with a frame handler that adds each shift to `place`, so
 * that the sum tells how far the button stands from its corner.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { mount } from '#tests/support/mount'
import { testShell } from '#tests/support/test_shell'
import SlidingAssistant from './sliding_assistant.vue'

beforeEach(() => {
  testShell().restart()
  vi.useFakeTimers()
})
afterEach(() => vi.useRealTimers())

test('left alone the assistant slides half out, and comes back by one tap or by two', () => {
  let place = 0
  testShell().use({
    slideFrame: ({ x, duration }, done) => {
      place += x
      setTimeout(() => done?.(), duration)
    },
  })
  const open = vi.fn()
  const button = mount(SlidingAssistant, { inCorner: true, onOpen: open }).querySelector('button')!
  expect(testShell().calls('setFrameRect')[0]?.args).toEqual([{ rect: { x: 301, y: 708, w: 74, h: 74 } }])

  vi.advanceTimersByTime(3500)
  expect(place).toBe(37)
  // The second tap falls into the slide back: it must neither shift the frame again, which would
  // leave `place` at -37, nor open the assistant.
  button.click()
  button.click()
  vi.advanceTimersByTime(500)
  expect(place).toBe(0)
  expect(open).not.toHaveBeenCalled()
  button.click()
  expect(open).toHaveBeenCalledOnce()

  vi.advanceTimersByTime(3000)
  expect(place).toBe(37)
})
