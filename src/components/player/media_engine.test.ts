/*
 * Drives the media engine through its exposed methods with a real clip, and compares what it
 * reports with the state that `look` returns. One test hides and shows the page, the other lets
 * loading fail and tries again.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { h, nextTick, ref } from 'vue'
import { mount } from '#tests/support/mount'
import { testShell } from '#tests/support/test_shell'
import clip from '../../../service/media/clip.mp4'
import MediaEngine from './media_engine.vue'

beforeEach(() => testShell().restart())

/**
 * The template ref is filled once `mount` has returned, so the engine can be handed out directly.
 */
function mountEngine() {
  const engine = ref<InstanceType<typeof MediaEngine>>()
  const report = vi.fn()
  const place = mount(() => h(MediaEngine, { ref: engine, onReport: report }))
  return { engine: engine.value!, report, video: place.querySelector('video')! }
}

test('a page out of sight falls silent, starts nothing, and does not go on by itself', async () => {
  const { engine, report } = mountEngine()
  /** Only these events count: a hidden page goes on loading, and reports that too. */
  const told = () => report.mock.calls.flat().filter((event) => ['play', 'pause'].includes(event))
  engine.open(clip)
  void engine.play()
  await vi.waitFor(() => expect(engine.look().currentTime).toBeGreaterThan(0))

  testShell().sendEvent('viewdisappear')
  await vi.waitFor(() => expect(engine.look().paused).toBe(true))
  await vi.waitFor(() => expect(told().at(-1)).toBe('pause'))
  // Forgets the first play and pause, so that the list below holds only the answer to a play on a
  // hidden page: a lone pause.
  report.mockClear()
  await engine.play()
  expect(engine.look().paused).toBe(true)
  expect(told()).toEqual(['pause'])

  testShell().sendEvent('viewappear')
  // A wait for "still paused" would succeed at once; the fixed 50 ms give an unwanted restart time
  // to show itself.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(engine.look().paused).toBe(true)
  await engine.play()
  expect(engine.look().paused).toBe(false)
})

test('what cannot be loaded is paused, and the next try goes on where it stood', async () => {
  const { engine, report, video } = mountEngine()
  engine.open('/no-such-film.mp4')
  engine.adjust({ speed: 1.5 })
  void engine.play()
  await vi.waitFor(() => expect(report).toHaveBeenCalledWith('error'))
  expect(engine.look().paused).toBe(true)

  engine.open(clip)
  await vi.waitFor(() => expect(engine.look().pictured).toBe(true))
  // The speed set on the failed film carries over to the next one, but the request to play does
  // not.
  expect(engine.look()).toMatchObject({ paused: true, currentTime: 0, duration: 13, speed: 1.5 })
  engine.seek(5)
  // The error is made by hand after the seek to 5, so the next play has to find its way back to
  // that second.
  video.dispatchEvent(new Event('error'))
  await nextTick()
  void engine.play()
  await vi.waitFor(() => expect(report).toHaveBeenLastCalledWith('timeupdate'))
  expect(engine.look().currentTime).toBeGreaterThanOrEqual(5)
  expect(engine.look()).toMatchObject({ paused: false, speed: 1.5 })
})
