/*
 * Tests the audio module with real sounds in a browser. Each test opens its own made-up pages on
 * one shared module, which tells them apart by their page objects. A page collects the states and
 * progress it hears, and its sound ends when the test does.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import tune from '../../service/media/tune.m4a?url'
import { Sound } from '../sound'
import { audioStreamer } from './audioStreamer'
import type { ModuleTools } from './module'

/**
 * The cast lets the module do with the two tools it takes.
 */
const module = audioStreamer({ online: () => true, sound: new Sound() } as ModuleTools)

/** A page that uses the module, and what it has heard of it. */
function openPage() {
  const end = new AbortController()
  // Ends the page also when a test fails, so that its sound doesn't play on into the next one.
  onTestFinished(() => end.abort())
  const page = { windowName: 'root', gone: end.signal }
  const states: unknown[] = []
  const progress: unknown[] = []
  module.addEventListener(undefined, (report) => states.push(report?.state), page)
  module.addProgressListener(undefined, (report) => progress.push(report?.progress), page)
  // Collects all arguments of the answer, so that a success shows one and a failure two.
  const open = (path: string) =>
    new Promise<unknown[]>((done) => module.openPlayer({ path }, (...answer) => done(answer), page))
  const position = () =>
    new Promise<number>((done) => module.getCurrentTime(undefined, (answer) => done(answer!.current), page))
  const pause = () => module.pause(undefined, () => {}, page)
  const resume = () => module.resume(undefined, () => {}, page)
  const seek = (time: number) => module.seekToTime({ time }, () => {}, page)
  return { states, progress, open, position, pause, resume, seek, close: () => end.abort() }
}

test('a sound tells its states, goes on where it was paused, and starts anew after its end', async () => {
  const { states, progress, open, position, pause, seek } = openPage()
  // Waits until exactly these states were heard, in this order, then empties the list for the next
  // check.
  const hears = (...expected: string[]) =>
    vi.waitFor(() => expect(states).toEqual(expected), 3000).then(() => states.splice(0))

  expect(await open(tune)).toEqual([{ status: true, duration: 20 }])
  await hears('prepare', 'resume')
  pause()
  await hears('pause')
  progress.length = 0
  seek(19.5)
  await new Promise((done) => setTimeout(done, 400))
  // 19.5 of 20 seconds is 97.5 percent. Exactly one report is expected: the seek tells it, and the
  // paused sound adds none of its own.
  expect(progress).toEqual([97.5])

  await open(tune)
  // The same address goes on from 19.5 seconds, so the end comes soon. No `pause` may be heard
  // before `finished`.
  await hears('prepare', 'resume', 'finished')
  expect(progress.at(-1)).toBe(100)
  await open(tune)
  await hears('prepare', 'resume')
  // Playing an ended sound starts it from the beginning; without that, the position would still be
  // near 20.
  expect(await position()).toBeLessThan(2)
})

test('an address that is dead, or replaced while it opens, is answered as a failure', async () => {
  const { open } = openPage()
  const failure = [{ status: false }, { msg: expect.any(String) as string }]
  expect(await open('/nowhere.m4a')).toMatchObject(failure)
  // Not awaited, so that the next opening replaces it while it still loads.
  const replaced = open('/service/slow.m4a')
  const playing = open(tune)
  expect(await replaced).toMatchObject(failure)
  expect(await playing).toEqual([{ status: true, duration: 20 }])
})

test('each page has a sound of its own, which ends with it', async () => {
  const [one, other] = [openPage(), openPage()]
  await one.open(tune)
  await other.open(tune)
  one.close()
  // A page that is gone can't start its sound again, so its position has to stand still while the
  // other's moves on.
  one.resume()
  const [left, still] = [await one.position(), await other.position()]
  await vi.waitFor(async () => expect(await other.position()).toBeGreaterThan(still))
  expect(await one.position()).toBe(left)
  expect(other.states).not.toContain('pause')
})
