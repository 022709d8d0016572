/*
 * Tests the progress bar by finger and by arrow keys, with playback played by the reactive
 * `share`. Each test compares the reported events with the measured place of the knob. An
 * undefined `share` means that playback names no place, and then the user's last choice stands.
 */
import { expect, test, vi } from 'vitest'
import { h, nextTick, reactive } from 'vue'
import { drag } from '#tests/support/finger'
import { mount } from '#tests/support/mount'
import VideoProgressBar from '@/components/video/video_progress_bar_comp.vue'

/** A bar 300 wide, from 40 px on. Its knob, 16 wide, begins at its left end. */
function mountBar(props: { share?: number; allowhandleview?: boolean } = {}) {
  const heard = vi.fn()
  const state = reactive(props)
  const style = 'position: fixed; left: 40px; top: 100px; width: 300px; height: 45px'
  const place = mount(() =>
    h('div', { style }, h(VideoProgressBar, { ...state, onProgressBarInfo: heard, style: 'height: 100%' })),
  )
  // Measured from the bar's left end. The knob takes 16 of the 300 px, so its left side travels
  // from 0 to 284.
  const knobAt = () => place.querySelector('i')!.getBoundingClientRect().left - 40
  const press = (key: string) => {
    place.querySelector('[role=slider]')!.dispatchEvent(new KeyboardEvent('keydown', { key }))
    return nextTick()
  }
  return { heard, state, knobAt, press, types: () => heard.mock.calls.map(([{ type }]) => type) }
}
/**
 * The middle of the knob at share 0: 40 + 8 across, and about half of the 45 px height down.
 */
const knob = { x: 48, y: 122 }

test('the knob follows the finger that holds it', async () => {
  const { knobAt, types, heard } = mountBar({ share: 0 })
  await drag(knob, { x: 142 })
  // How many moves are reported depends on the drag, so they are put back as found; the order
  // around them is still checked.
  const moves = types().filter((type) => type === 'dragButtonMoveSetProgress')
  expect(moves.length).toBeGreaterThan(0)
  expect(types()).toEqual([
    'dragButtonMouseDownSetProgress',
    ...moves,
    'dragButtonMouseUpSetProgress',
    'mouseleaveSetProgress',
  ])
  expect(heard).toHaveBeenLastCalledWith(expect.objectContaining({ point: 0.5136 }))
  expect(knobAt()).toBe(142)
})

test('a finger that slides along the line moves nothing', async () => {
  const { knobAt, types } = mountBar({ share: 0 })
  // Starts 160 px into the bar, far from the knob at 0 to 16, so no drag begins and only the
  // leaving is reported.
  await drag({ x: 200, y: 122 }, { x: 60 })
  expect([types(), knobAt()]).toEqual([['mouseleaveSetProgress'], 0])
})

test('what the finger chose stays until playback moves the knob', async () => {
  const { state, knobAt } = mountBar({ share: 0 })
  await drag(knob, { x: 142 })
  // Passing through undefined also makes the later 0 a change; setting 0 over 0 would trigger no
  // update.
  state.share = undefined
  await nextTick()
  expect(knobAt()).toBe(142)
  state.share = 0
  await nextTick()
  expect(knobAt()).toBe(0)
})

test('the arrow keys move on from what was chosen last, until playback tells of another place', async () => {
  const { heard, state, knobAt, press } = mountBar({ share: 0.45 })
  await press('ArrowRight')
  // So playback answers a choice.
  state.share = undefined
  await press('ArrowLeft')
  await press('ArrowUp')
  // Each key moves by 0.05: 0.45 goes to 0.5, back to 0.45 and up to 0.5 again. Rounding removes
  // floating-point remainders.
  expect(heard.mock.calls.map(([{ point }]) => Math.round(point * 100))).toEqual([50, 45, 50])
  expect(knobAt()).toBe(142)
  // From 0.02 a step down would give -0.03, which is held at 0. Counted from the earlier choice of
  // 0.5 it would be 0.45.
  state.share = 0.02
  await nextTick()
  await press('ArrowDown')
  expect(heard).toHaveBeenLastCalledWith({ type: 'clickSetProgress', point: 0, dragHalfPoint: 0 })
})

test('a film that may not be handled ignores finger and keys, and still shows how far it is', async () => {
  const { heard, state, knobAt, press } = mountBar({ share: 0, allowhandleview: false })
  await drag(knob, { x: 142 })
  await press('ArrowRight')
  expect(heard).not.toHaveBeenCalled()
  state.share = 1
  await nextTick()
  expect(knobAt()).toBe(284)
})
