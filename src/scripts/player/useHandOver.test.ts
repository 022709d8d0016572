/*
 * Checks how sound passes between a page's player and the phone when the app goes to the
 * background and returns. The phone's audio is mocked: requests land in one ordered list, while
 * the tests themselves decide when the opening is answered and which times and states are told.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { testShell } from '#tests/support/test_shell'
import type { AudioProgress } from '@/globalData/audioPlayStatus'
import { audioStreamer } from '@/model/tool/audioStreamer'
import type { AudioOpening, AudioState } from '@/packages/shell'
import { useHandOver } from './useHandOver'

/** What the phone was asked for, in order. */
let asked: unknown[]
let answerOpening: (answer: AudioOpening) => void
let tellState: (state: AudioState) => void
let tellTime: (seconds: number) => void

// The hook attaches its listeners once for the whole module, at the first hand-over. These two
// functions are therefore kept from test to test and not reset.
vi.spyOn(audioStreamer, 'addPlayStatusListener').mockImplementation((listener) => (tellState = listener))
vi.spyOn(audioStreamer, 'addRealPlayInfoListener').mockImplementation(
  (listener) => (tellTime = (currentTime) => listener({ currentTime } as AudioProgress)),
)
vi.spyOn(audioStreamer, 'seekToTime').mockImplementation((time) => void asked.push(time))
vi.spyOn(audioStreamer, 'pause').mockImplementation(() => void asked.push('pause'))
vi.spyOn(audioStreamer, 'openAudioPlayer').mockImplementation((url) => {
  asked.push(url)
  return new Promise((resolve) => (answerOpening = resolve))
})

beforeEach(() => {
  testShell().restart()
  asked = []
})

/**
 * Real time, for the events and the awaited opening to take effect.
 */
const moment = () => new Promise((done) => setTimeout(done, 20))
async function app(event: 'pause' | 'resume') {
  testShell().sendEvent(event)
  await moment()
}
async function opened(status = true) {
  answerOpening({ status })
  await moment()
}

/** A player that the user listens to, at 12 seconds. */
function listen() {
  const scope = effectScope()
  onTestFinished(() => scope.stop())
  const { isHeld, time, release } = scope.run(() => useHandOver(() => ({ url: '/a.mp4', time: 12 })))!
  return { leave: () => scope.stop(), release, player: () => [isHeld.value ? 'still' : 'free', time.value] }
}

test('the phone goes on where the player was, and the player where the phone came to', async () => {
  const { player, leave } = listen()
  await app('pause')
  expect(player()).toEqual(['still', 12])
  // Told before the sound has been moved to 12 seconds, so it must not count as progress.
  tellTime(0.2)
  await opened()
  tellTime(95)
  await app('resume')
  expect(player()).toEqual(['free', 95])
  expect(asked).toEqual(['/a.mp4', 12, 'pause'])

  // Once its scope has ended, the hook may ask the phone for nothing more.
  leave()
  await app('pause')
  expect(asked).toHaveLength(3)
})

test('what has ended meanwhile keeps still until the user starts it', async () => {
  const { player, release } = listen()
  await app('pause')
  await opened()
  tellTime(200)
  // Having ended, the sound no longer counts as playing, so the return keeps the player held at
  // 200 until release().
  tellState('finished')
  await app('resume')
  expect(player()).toEqual(['still', 200])
  release()
  expect(player()).toEqual(['free', 200])
})

test('a sound that comes after the user is silenced, and one that cannot be opened stays with the player', async () => {
  const { player } = listen()
  await app('pause')
  tellTime(0.2)
  await app('resume')
  expect(player()).toEqual(['free', 12])
  await opened()
  // The first pause comes from the return, the second from the late answer to the opening. No seek
  // is asked for, as the user is back already.
  expect(asked).toEqual(['/a.mp4', 'pause', 'pause'])

  await app('pause')
  await opened(false)
  expect(player()).toEqual(['free', 12])
  // The failed opening has ended the absence, so this return asks for no pause and the list stays
  // at four.
  await app('resume')
  expect(asked).toHaveLength(4)
})
