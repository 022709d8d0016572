import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { AudioPlayControl } from '@/globalData/audioPlayControl'
import { AudioPlayResource, type VideoAudioData } from '@/globalData/audioPlayResource'
import { AudioPlayStatus } from '@/globalData/audioPlayStatus'
import type { AudioOpening, AudioState, HttpOptions, NativeModules, ShellCallback } from '@/packages/shell'
import { carrying } from '#tests/support/native'
import { testShell } from '#tests/support/test_shell'

const shell = testShell()
/** What the player asked of the phone, in order, but for the time that it asks at each tick. */
let asked: unknown[]
/**
 * Answers to `openPlayer` stay here uncalled, so a test decides when, in what order and with what
 * outcome each opening ends.
 */
let openings: ShellCallback<AudioOpening>[]
let time = 0
let onState: ShellCallback<{ state: AudioState }>
let onProgress: ShellCallback<{ progress: number }>
let onTap: ShellCallback<{ clickType: 1 | 2 | 3 | 4 }>

const noting = (name: string) => (params?: unknown) => void asked.push(params ? [name, params] : name)

const audioStreamer: NativeModules['audioStreamer'] = {
  resume: noting('resume'),
  pause: noting('pause'),
  stop: noting('stop'),
  seekToTime: noting('seekToTime'),
  openPlayer: ({ path }, answer) => {
    asked.push(`open ${path}`)
    openings.push(answer!)
  },
  // The player registers its listeners once, with the first track it opens. These variables must
  // therefore outlive a test and are not cleared in `beforeEach`.
  addEventListener: (_params, listener) => void (onState = listener!),
  addProgressListener: (_params, listener) => void (onProgress = listener!),
  getCurrentTime: (_params, answer) => answer?.({ current: time }),
}
const floatModule: NativeModules['floatModule'] = {
  openFloat: ({ avatar }, listener) => {
    asked.push(`float ${avatar}`)
    onTap = listener!
  },
  changeState: () => undefined,
  close: () => void asked.push('no float'),
}

/**
 * Runs on fake time: 20 ms is enough for the zero-delay http answer and the promises waiting on
 * it.
 */
const settle = () => vi.advanceTimersByTimeAsync(20)
const reports = () =>
  shell
    .calls('http')
    .map(({ args }) => (args[0] as HttpOptions).data?.values)
    .map((values) => [values?.course_section_id, values?.progress])

async function play(track: VideoAudioData | null) {
  AudioPlayResource.val('resource', track)
  await settle()
}
async function tell(state: AudioState) {
  onState({ state })
  await settle()
}
/**
 * The phone tells progress in percent: second 50 of 200 is 25. `time` is set first, so that a
 * question for the current time during the event gets the matching second.
 */
async function tick(seconds: number, length = 200) {
  time = seconds
  onProgress({ progress: (seconds / length) * 100 })
  await settle()
}
async function press(buttonType: string, point?: number) {
  AudioPlayControl.val('controlInfo', { buttonType, point })
  await settle()
}

const lesson = (id: number): VideoAudioData => ({
  id,
  url: `/${id}.m4a`,
  coverUrl: `/${id}.jpg`,
  recordFootprint: true,
  recordFootprintType: 'section',
})

beforeAll(async () => {
  shell.use({
    nativeModule: carrying({ audioStreamer, floatModule }),
    http: (_options, callback) => void setTimeout(() => callback({ statusCode: 200, body: { code: 200 } })),
  })
  // Loaded here because a static import would run the player's code before `beforeAll` has put the
  // fake modules in place.
  await import('./audioPlay')
})
beforeEach(() => {
  vi.useFakeTimers()
  asked = []
  openings = []
})
afterEach(async () => {
  // Must come before the real timers return, since `settle` moves the fake clock.
  await play(null)
  vi.useRealTimers()
})

test('progress reaches the service at the start, now and then, at a pause and at the end', async () => {
  await play(lesson(1))
  openings[0]?.({ status: true, duration: 200 })
  await settle()
  await tell('resume')
  for (let second = 1; second <= 71; second++) await tick(second)
  await tell('pause')
  await tell('finished')
  // Of 200 seconds, 0.15 and 0.3 are seconds 30 and 60, so 71 ticks cause just two reports. The
  // pause at 71, a share of 0.355, is expected as 0.35.
  const progress = reports().map(([, share]) => share)
  expect(progress).toEqual([0, 0.15, 0.3, 0.35, 1])
})

test('another track takes over with nothing of the one before', async () => {
  await play(lesson(1))
  const [answerFirst] = openings
  await play(lesson(2))
  // No null was written in between, so the player itself must stop the first track and close its
  // float before it opens the second.
  expect(asked).toEqual(['open /1.m4a', 'float /1.jpg', 'stop', 'no float', 'open /2.m4a', 'float /2.jpg'])

  openings[1]?.({ status: true, duration: 90.4 })
  // The first track's answer comes last. `start` drops it because another track is open by now;
  // otherwise 200 would replace 90.4.
  answerFirst?.({ status: true, duration: 200 })
  await settle()
  expect(AudioPlayStatus.val('duration')).toBe(90.4)

  await tell('resume')
  await tick(90, 90)
  // Leaves "ended" and second 90 in the records. Unless `open` reset them, the next track's first
  // report would carry them instead of 0.
  await tell('finished')
  const before = reports().length
  await play(lesson(3))
  await tell('prepare')
  await tell('resume')
  expect(reports().slice(before)).toEqual([[3, 0]])
})

test('a news item is nobody’s study progress', async () => {
  const before = reports().length
  await play({ ...lesson(4), recordFootprint: false })
  await tell('resume')
  await tick(3)
  await tell('pause')
  expect(reports()).toHaveLength(before)
})

test('the buttons of a page go by what the phone last told', async () => {
  await play(lesson(5))
  // Without a length yet, there is only the start to go to.
  await press('progressBar', 0.5)
  openings[0]?.({ status: true, duration: 200 })
  await tell('resume')
  // Forgets the opening and the early seek, so the list below starts at the first tick.
  asked = []

  // Jumps are held within the track: forward from 197 ends at 200, back from 2 ends at 0. The
  // bar's 0.25 of 200 is 50, and `mouseleaveSetProgress` matches no branch of `obey`, so it adds
  // nothing.
  await tick(197)
  await press('fastForward')
  await tick(2)
  await press('fastBack')
  await press('progressBar', 0.25)
  await press('mouseleaveSetProgress')
  await press('barPlayPause')
  // A press only asks for the pause; `isPlay` turns false when the phone tells of it. Without this
  // line the next press would ask to pause again. With it, playing on is expected to open the
  // address anew.
  await tell('pause')
  await press('barPlayPause')
  expect(asked).toEqual([
    ['seekToTime', { time: 200 }],
    ['seekToTime', { time: 0 }],
    ['seekToTime', { time: 50 }],
    'pause',
    'open /5.m4a',
  ])
})

test('closed at its floating control, the sound is gone until a track is handed over again', async () => {
  await play(lesson(6))
  openings[0]?.({ status: true, duration: 200 })
  await tell('resume')
  asked = []
  onTap({ clickType: 4 })
  await settle()
  expect(AudioPlayResource.val('resource')).toBeUndefined()
  await tell('pause')
  // With no track left, `play` returns at once, so this press adds nothing to the list.
  await press('barPlayPause')
  expect(asked).toEqual(['pause', 'stop', 'no float'])
})

test('a dead address offers to play, and is tried again as a whole', async () => {
  await play(lesson(7))
  openings[0]?.({ status: false }, { msg: 'offline' })
  await settle()
  expect(AudioPlayControl.val('isPlay')).toBe(false)

  // The length is still 0 after the refusal, so `play` goes through `start` again, which gives the
  // second opening.
  await press('barPlayPause')
  openings[1]?.({ status: true, duration: 200 })
  await settle()
  expect(AudioPlayStatus.val('duration')).toBe(200)
})
