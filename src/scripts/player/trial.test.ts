/*
 * Feeds times to a trial in order and collects those at which it stops; the order counts, because
 * a trial remembers having stopped.
 */
import { expect, test } from 'vitest'
import { Trial } from './trial'

const stops = (trial: Trial, ...times: number[]) => times.filter((time) => trial.stopsAt(time))

test('a trial stops once in its last second, then in the one behind it, then in its last again', () => {
  const trial = new Trial(10.9)
  const pass = [9.9, 10, 10.25, 10.5, 10.75]
  expect(stops(trial, ...pass)).toEqual([10])
  // The limit is 10.9 cut to 10. Second 10 passes this time, and reaching 11 stops playback and
  // arms second 10 again.
  expect(stops(trial, 0, ...pass, 11.02)).toEqual([11.02])
  expect(trial.isOver).toBe(true)
  expect(stops(trial, 0, ...pass)).toEqual([10])
  expect(trial.isOver).toBe(false)
})

test('a jump beyond the trial is stopped where it lands, and without a trial nothing is', () => {
  expect(stops(new Trial(10), 3, 300)).toEqual([300])
  expect(stops(new Trial(0), 0, 300)).toEqual([])
})
