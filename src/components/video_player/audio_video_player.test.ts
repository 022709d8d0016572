/*
 * Runs the whole player on a real clip and watches three things: the video element, the words it
 * tells the page and the controls it draws. The user acts through taps and drags, the page through
 * reactive props, and either may change what the other began. Every test starts from
 * `mountPlayer`, which waits until the film can play.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick, reactive } from 'vue'
import { drag } from '#tests/support/finger'
import { mount } from '#tests/support/mount'
import { testShell } from '#tests/support/test_shell'
import clip from '../../../service/media/clip.mp4'
import AudioVideoPlayer from './audio_video_player.vue'

beforeEach(() => testShell().restart())

/**
 * Taps and film states land in the one list `told`, in the order in which they arrive, so tests
 * can compare a button with the events that follow it.
 */
async function mountPlayer(more: Record<string, unknown> = {}) {
  const told: string[] = []
  const props = reactive({
    id: 7,
    playUrl: clip,
    playPauseStatus: false,
    playCurrentTime: 0,
    viewType: 'video',
    bannedControl: false,
    ...more,
    onClickInfo: ({ data }: { data: { buttonType: string } }) => told.push(data.buttonType),
    onVideoInfo: ({ data }: { data: { statusType: string } }) => told.push(data.statusType),
  })
  const place = mount(AudioVideoPlayer, props)
  Object.assign(place.style, { width: '375px', height: '211px' })
  const film = place.querySelector('video')!
  await vi.waitFor(() => expect(told).toContain('canplay'))
  const tap = async (name: string) => {
    place.querySelector<HTMLElement>(`[aria-label=${name}]`)!.click()
    await nextTick()
  }
  return { place, props, film, told, tap }
}

test('the sound goes on while the user changes between picture and sound', async () => {
  const { place, film, told, tap } = await mountPlayer()
  expect(film.paused).toBe(true)
  // Drops what was told during loading, so that the first entry is the tap itself.
  told.length = 0
  await tap('播放')
  expect(told[0]).toBe('playPause')
  await vi.waitFor(() => expect(told).toContain('timeupdate'))

  const text = (words: string) =>
    [...place.querySelectorAll('button')].find((each) => each.innerText === words)
  text('倍速')?.click()
  await nextTick()
  text('1.5X')?.click()
  await tap('播放音频')
  // `film` was looked up once after mounting, so this also requires that the same element lives on
  // without the picture; a fresh one would lose place and speed.
  expect(film).toMatchObject({ paused: false, playbackRate: 1.5 })
  text('播放视频')?.click()
  await nextTick()
  expect(film.paused).toBe(false)
  expect(place.querySelector('[aria-label=全屏]')).not.toBeNull()
})

test('the page has the last word: it pauses, plays, goes to a time and changes the film', async () => {
  const { props, film, tap } = await mountPlayer()
  await tap('播放')
  // True asks for a pause. The prop was false while the tap started the film, so this is a change
  // that the player can notice.
  props.playPauseStatus = true
  await vi.waitFor(() => expect(film.paused).toBe(true))
  props.playCurrentTime = 9
  await vi.waitFor(() => expect(film.currentTime).toBe(9))
  props.playPauseStatus = false
  await vi.waitFor(() => expect(film.paused).toBe(false))

  // The added query makes another address for the same clip. The new film waits at 0 although
  // `playPauseStatus` is still false.
  props.playUrl = `${clip}?other`
  await vi.waitFor(() => expect(film.currentSrc).toContain('other'))
  expect(film).toMatchObject({ paused: true, currentTime: 0 })
})

test('a finger on the bar is followed all the way', async () => {
  const { place, film, told } = await mountPlayer()
  const bar = place.querySelector('[role=slider]')!.getBoundingClientRect()
  const from = { x: bar.left + 10, y: bar.top + bar.height / 2 }
  // Moves by half the bar's width from 10 px inside it, so the film should end up a little past
  // its middle.
  await drag(from, { x: bar.width / 2 })
  // More than two reports show that the page hears of the bar during the drag, not just at its
  // start and end.
  await vi.waitFor(() => expect(told.filter((word) => word === 'progressBar').length).toBeGreaterThan(2))
  await vi.waitFor(() => expect(film.currentTime).toBeGreaterThan(6))
})

test('the controls leave the picture after twenty updates of the time, and come back with a pause', async () => {
  const { place, film, tap } = await mountPlayer()
  const hidden = () => place.querySelector('.clear') !== null
  await tap('播放')
  // Sent by hand to save the wait; the playing film may add updates of its own, so these are at
  // least twenty.
  for (let update = 0; update < 20; update++) film.dispatchEvent(new Event('timeupdate'))
  await nextTick()
  expect(hidden()).toBe(true)
  // Pauses the element itself instead of tapping a button, so the controls must return on the
  // film's own event.
  film.pause()
  await vi.waitFor(() => expect(hidden()).toBe(false))
})
