import { expect, onTestFinished, test, vi } from 'vitest'
import type { NativeModules } from '@/packages/shell/contract'
import tune from '../../service/media/tune.m4a?url'
import { Sound } from '../sound'
import { audioStreamer } from './audioStreamer'
import type { ModuleOperation, ModuleTools } from './module'

const module = audioStreamer({ online: () => true, sound: new Sound() } as ModuleTools)
type Operation = keyof NativeModules['audioStreamer']

/** A page that uses the module, and what it has heard of it. */
function openPage() {
  const end = new AbortController()
  onTestFinished(() => end.abort())
  const page = { windowName: 'root', gone: end.signal }
  const states: unknown[] = []
  const progress: unknown[] = []
  module.addEventListener(undefined, (report) => states.push(report?.state), page)
  module.addProgressListener(undefined, (report) => progress.push(report?.progress), page)
  const ask = (operation: Operation, params: object = {}) =>
    new Promise<unknown[]>((done) => {
      const run: ModuleOperation<never, unknown> = module[operation]
      run(params as never, (...answer) => done(answer), page)
    })
  const use = (...request: Parameters<typeof ask>) => void ask(...request)
  const position = async () => ((await ask('getCurrentTime'))[0] as { current: number }).current
  return { states, progress, use, ask, position, close: () => end.abort() }
}

test('a sound tells its states, goes on where it was paused, and starts anew after its end', async () => {
  const { states, progress, use, ask, position } = openPage()
  const hears = (...expected: string[]) =>
    vi.waitFor(() => expect(states).toEqual(expected), 3000).then(() => states.splice(0))

  expect(await ask('openPlayer', { path: tune })).toEqual([{ status: true, duration: 20 }])
  await hears('prepare', 'resume')
  use('pause')
  await hears('pause')
  progress.length = 0
  use('seekToTime', { time: 19.5 })
  await new Promise((done) => setTimeout(done, 400))
  expect(progress).toEqual([97.5])

  await ask('openPlayer', { path: tune })
  await hears('prepare', 'resume', 'finished')
  expect(progress.at(-1)).toBe(100)
  await ask('openPlayer', { path: tune })
  await hears('prepare', 'resume')
  expect(await position()).toBeLessThan(2)
})

test('an address that is dead, or replaced while it opens, is answered as a failure', async () => {
  const { ask } = openPage()
  const failure = [{ status: false }, { msg: expect.any(String) as string }]
  expect(await ask('openPlayer', { path: '/nowhere.m4a' })).toMatchObject(failure)
  const replaced = ask('openPlayer', { path: '/service/slow.m4a' })
  const playing = ask('openPlayer', { path: tune })
  expect(await replaced).toMatchObject(failure)
  expect(await playing).toEqual([{ status: true, duration: 20 }])
})

test('each page has a sound of its own, which ends with it', async () => {
  const [one, other] = [openPage(), openPage()]
  await one.ask('openPlayer', { path: tune })
  await other.ask('openPlayer', { path: tune })
  one.close()
  one.use('resume')
  const [left, still] = [await one.position(), await other.position()]
  await vi.waitFor(async () => expect(await other.position()).toBeGreaterThan(still))
  expect(await one.position()).toBe(left)
  expect(other.states).not.toContain('pause')
})
