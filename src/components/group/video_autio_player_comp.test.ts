/*
 * Plays a real clip to test how the video player reacts to new data from its page, to the end of a
 * trial, to taps and to an address that does not load. `mountPlayer` renders the player from a
 * ref, so a test changes the film by replacing the value of that ref, as a page would, and then
 * waits for the next tick. What the player reports collects in `heard`, and the tests compare it
 * with the state of the video element itself.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { h, nextTick, ref, shallowRef } from 'vue'
import { mount } from '#tests/support/mount'
import { testShell } from '#tests/support/test_shell'
import type { VideoAudioData } from '@/globalData/audioPlayResource'
import type { ControlInfo } from '@/scripts/player/controls'
import clip from '../../../service/media/clip.mp4'
import VideoAutioPlayer from './video_autio_player_comp.vue'

beforeEach(() => testShell().restart())

function mountPlayer(first: VideoAudioData) {
  // The ref is shallow: only a new value for the whole film renders again, not a write to one of
  // its fields. The fields of `first` win over these defaults.
  const film = shallowRef<VideoAudioData>({ playerType: 'video', url: clip, allowHandle: true, ...first })
  const player = ref<InstanceType<typeof VideoAutioPlayer>>()
  const heard: ControlInfo['buttonType'][] = []
  const onVideoAudioControlInfo = ({ buttonType }: ControlInfo) => heard.push(buttonType)
  const view = () => h(VideoAutioPlayer, { ref: player, videoAudioData: film.value, onVideoAudioControlInfo })
  const place = mount(() => h('div', { style: 'height: 211px' }, view()))
  const video = place.querySelector('video')!
  // Finds a control by its current label, which changes with the state, so null means that the
  // player is not in that state.
  const button = (name: string) => place.querySelector<HTMLElement>(`[aria-label="${name}"]`)
  return { film, player, heard, place, video, button }
}

test('a film goes on when its page hands it over once more, and starts anew once it was bought', async () => {
  const { film, place, video } = mountPlayer({ autoPlay: true, tryWatchDuration: 9 })
  await vi.waitFor(() => expect(video.currentTime).toBeGreaterThan(0.5))
  expect(place.textContent).toContain('可试看9秒')

  // A new object with the same address and trial length: playback must go on from where it is,
  // even though `autoPlay` is now false.
  film.value = { ...film.value, autoPlay: false }
  await nextTick()
  expect(video.currentTime).toBeGreaterThan(0.5)
  expect(video.paused).toBe(false)

  // A trial length that drops from 9 to 0 stands for the purchase. This change does restart the
  // film, and the note about the trial goes.
  film.value = { ...film.value, autoPlay: true, tryWatchDuration: 0 }
  await nextTick()
  expect(video.currentTime).toBe(0)
  expect(place.textContent).not.toContain('可试看')
  await vi.waitFor(() => expect(video.currentTime).toBeGreaterThan(0))
})

test('the end of a trial is told once, and the film is back at its start', async () => {
  const { heard, place, video } = mountPlayer({ autoPlay: true, tryWatchDuration: 1 })
  await vi.waitFor(() => expect(heard).toContain('breakPause'))
  // The pause and the jump to the start are awaited together, as they need not be done when the
  // report arrives.
  await vi.waitFor(() => expect([video.paused, video.currentTime]).toEqual([true, 0]))
  // Compares the whole list, so a second report of the same end would fail here.
  expect(heard).toEqual(['breakPause'])
  await vi.waitFor(() => expect(place.textContent).toContain('00:00 / 00:13'))
})

test('a film that is started anew right after its trial plays on', async () => {
  const { player, heard, video } = mountPlayer({ autoPlay: true, tryWatchDuration: 1 })
  await vi.waitFor(() => expect(heard).toContain('breakPause'))
  player.value!.setVideoAudioPlayStatus(true)
  const pauses = vi.fn()
  await vi.waitFor(() => expect(video.paused).toBe(false))
  // Listens only once the film plays again, so that the pause that ended the trial is not counted.
  video.addEventListener('pause', pauses)
  // Gives a late pause from the end of the trial time to show itself.
  await new Promise((resolve) => setTimeout(resolve, 1200))
  expect(pauses).not.toHaveBeenCalled()
})

test('who taps the offer to play while a film still loads does not stop it', async () => {
  const { button, video } = mountPlayer({ autoPlay: true })
  await vi.waitFor(() => expect(button('暂停')).not.toBeNull())
  // Sent by hand, this event makes the player offer 播放 while the element itself is still playing.
  // A tap that merely toggled would pause the film.
  video.dispatchEvent(new Event('waiting'))
  await nextTick()
  button('播放')!.click()
  expect(video.paused).toBe(false)
})

test('controls that have hidden come back at a tap on the place where they were', async () => {
  const { button, video } = mountPlayer({ autoPlay: true })
  await vi.waitFor(() => expect(button('暂停')).not.toBeNull())
  const { x, y, width, height } = button('暂停')!.getBoundingClientRect()
  // Asks what lies on top at the remembered place, because that element is the one a finger would
  // hit once the button is hidden.
  const there = () => document.elementFromPoint(x + width / 2, y + height / 2) as HTMLElement
  // A burst of updates makes the controls hide without waiting for the clip to play that long.
  for (let update = 0; update < 20; update += 1) video.dispatchEvent(new Event('timeupdate'))
  await vi.waitFor(() => expect(there().closest('button')).toBeNull())
  there().click()
  await vi.waitFor(() => expect(there().closest('button')).toBe(button('暂停')))
  // The tap that brings the controls back must not also press the button that appears under it.
  expect(video.paused).toBe(false)
})

test('a dead address leaves the cover and the offer to play', async () => {
  const { button, place, video } = mountPlayer({
    url: '/no-such-film.mp4',
    coverUrl: 'data:image/gif;base64,R0lGODlhAQABAAAAACw=',
  })
  await vi.waitFor(() => expect(video.error).not.toBeNull())
  // The first load has failed already. The listener for the second failure is added before the tap
  // that causes it, or the event could be missed.
  const failedAgain = new Promise((resolve) => video.addEventListener('error', resolve, { once: true }))
  button('播放')!.click()
  await failedAgain
  await nextTick()
  expect(button('加载中')).toBeNull()
  expect(button('播放')).not.toBeNull()
  expect(place.querySelector('.cover')).not.toBeNull()
})

test('a film that may not be handled tells of taps and does not obey them', async () => {
  const { button, heard, video } = mountPlayer({ allowHandle: false })
  button('播放')!.click()
  await nextTick()
  // The tap is reported, so the page can decide what to do, but the film stays paused.
  expect([heard, video.paused]).toEqual([['barPlayPause'], true])
})
