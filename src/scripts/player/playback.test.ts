/*
 * Checks how a seek bar turns pixels into shares, and how the record behind the controls weighs
 * the user's choice against the reports of playback. The first tests call the geometry alone, with
 * plain widths. The later ones feed touches through take() and times through follow(), mostly on a
 * record of 100 seconds, so that a share of 0.8 reads as 80 seconds. The order of these calls
 * matters, since a chosen place outlives several reports.
 */
import { expect, test } from 'vitest'
import { createPlayback } from './playback'
import {
  centredGeometry,
  halfHandle,
  knobGeometry,
  pillGeometry,
  placeFrom,
  placeUnderFinger,
  shareAt,
} from './seek'

// Each row ends with the expected share and half handle. The knob gives 146 / (300 - 8) = 0.5, and
// 310 would give more than 1 but is clamped. The pill gives 150 / 380 = 0.39473, cut and not
// rounded to 0.3947. Only the centred knob rounds: 100 / 280 = 0.357 becomes 0.36.
test.each([
  ['knob', knobGeometry, { bar: 300, handle: 16 }, 146, 0.5, 0.02],
  ['knob beyond the end', knobGeometry, { bar: 300, handle: 16 }, 310, 1, 0.02],
  ['pill', pillGeometry, { bar: 300, handle: 80 }, 150, 0.3947, 0.13],
  ['pill at the right end', pillGeometry, { bar: 300, handle: 80 }, 300, 0.7894, 0.13],
  ['centred knob', centredGeometry, { bar: 300, handle: 20 }, 100, 0.36, 0.03],
])('a finger on a bar with a %s', (_name, geometry, sizes, x, share, half) => {
  expect([shareAt(geometry, x, sizes), halfHandle(sizes)]).toEqual([share, half])
})

test('the handle lies under the finger or where playback is, and never beyond the ends', () => {
  const knob = { bar: 300, handle: 16 }
  const pill = { bar: 300, handle: 80 }
  const played = (share: number) => placeFrom(pillGeometry.left(share, 300, 80), pill)
  expect(placeFrom(knobGeometry.left(0.5, 300, 16), knob)).toEqual({ handle: 142, played: 150 })
  expect(placeFrom(knobGeometry.left(0, 300, 16), knob)).toEqual({ handle: 0, played: 8 })
  expect(played(0.5)).toEqual({ handle: 150, played: 190 })
  // The left edge would be 270, but the pill must end at 300, so it stops at 220. The played
  // width, 270 + 40, is held at the bar's 300.
  expect(played(0.9)).toEqual({ handle: 220, played: 300 })
  expect(placeUnderFinger(150, pill)).toEqual({ handle: 110, played: 150 })
})

/** One of 100 seconds, where the user has tapped or dragged to a share of it. */
function chosenAt(point: number, type: 'clickSetProgress' | 'dragButtonMoveSetProgress') {
  const playback = createPlayback()
  playback.setTotal(100)
  return { playback, control: playback.take({ type, point, dragHalfPoint: 0.02 }) }
}

test('a tap means the place of the handle that it brings there', () => {
  // A tap is moved back by half the handle: 0.5 - 0.02. At 0.01 that would fall below zero, so it
  // is held at 0.
  expect(chosenAt(0.5, 'clickSetProgress').control).toEqual({ buttonType: 'progressBar', point: 0.48 })
  const { playback, control } = chosenAt(0.01, 'clickSetProgress')
  expect(control).toEqual({ buttonType: 'progressBar', point: 0 })
  expect(playback.currentText).toBe('00:00')
})

test('the chosen place stands until playback has come near, and moves on with the report after', () => {
  const { playback } = chosenAt(0.8, 'dragButtonMoveSetProgress')
  playback.follow(80)
  // The second report matters: had the first one ended the choice, this one would show 01:21.
  playback.follow(81)
  expect([playback.share, playback.currentText]).toEqual([undefined, '01:20'])

  // Letting go ends the drag but keeps the chosen 0.8, which now waits for playback to come within
  // 0.1 of it.
  playback.take({ type: 'dragButtonMouseUpSetProgress', point: 0.8, dragHalfPoint: 0.02 })
  playback.follow(69)
  playback.follow(68)
  expect(playback.share).toBeUndefined()
  // The distance is exactly 0.1, which counts as near. This report only drops the choice; share
  // and text change with the next one.
  playback.follow(70)
  expect([playback.share, playback.currentText]).toEqual([undefined, '01:20'])
  playback.follow(71)
  expect([playback.share, playback.currentText]).toEqual([0.71, '01:11'])
})

test.each([
  ['a return to the start', (playback: ReturnType<typeof createPlayback>) => playback.restart()],
  ['another film', (playback: ReturnType<typeof createPlayback>) => playback.setTotal(60)],
])('%s ends what was chosen', (_name, happen) => {
  // The choice at the very end, still being dragged, would hold back a report of 6 seconds if it
  // were not forgotten.
  const { playback } = chosenAt(1, 'dragButtonMoveSetProgress')
  happen(playback)
  expect([playback.share, playback.currentText]).toEqual([0, '00:00'])
  playback.follow(6)
  expect(playback.currentText).toBe('00:06')
})

test('times have the parts of the total', () => {
  const playback = createPlayback()
  playback.setTotal(4000)
  playback.follow(30)
  expect([playback.currentText, playback.totalText]).toEqual(['00:00:30', '01:06:40'])
  // The same length, told once more, is no news.
  playback.setTotal(4000)
  // An equal length must return before the restart, or the time would fall back to zero.
  expect(playback.currentText).toBe('00:00:30')
})
