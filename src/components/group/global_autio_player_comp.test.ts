/*
 * Tests the audio bar of a page against the three shared records through which it works with the
 * player. `AudioPlayResource` holds the track, `AudioPlayControl` the latest command and
 * `AudioPlayStatus` the progress. The tests write to the records as the player or another page
 * would, and read the view's own writes from a record or from the `setGlobalData` calls that the
 * shell has logged. The records are shared by all tests here, so the shell is restarted before
 * each one.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import { AudioPlayControl } from '@/globalData/audioPlayControl'
import { AudioPlayResource, type VideoAudioData } from '@/globalData/audioPlayResource'
import { AudioPlayStatus } from '@/globalData/audioPlayStatus'
import { drag } from '#tests/support/finger'
import { mount } from '#tests/support/mount'
import { testShell } from '#tests/support/test_shell'
import GlobalAutioPlayer from './global_autio_player_comp.vue'

const shell = testShell()
const track = (id: number, title: string): VideoAudioData => ({ id, title, url: `/${id}.m4a` })

/** What the view has handed over so far, from the first track to the last; null closes the one before. */
const handedOver = () =>
  shell
    .calls('setGlobalData')
    .filter(({ args }) => args[0] === AudioPlayResource.key)
    .map(({ args }) => (args[1] as { resource?: VideoAudioData }).resource?.title)

beforeEach(() => {
  shell.restart()
  // The first read of a run stores the empty record: here, so that `handedOver` always begins with it.
  AudioPlayResource.val()
})

test('a track is handed over when it is another one, and when it was closed', async () => {
  AudioPlayResource.val('resource', track(1, '呼吸'))
  const props = reactive({ videoAudioData: track(2, '拉伸') })
  const place = mount(GlobalAutioPlayer, props)
  // In order: the empty record, the track set above, the closing of that track, and the track of
  // the page. Mounting is enough to replace a track that differs.
  expect(handedOver()).toEqual([undefined, '呼吸', undefined, '拉伸'])

  // Pages make a new record with the same content at each praise.
  props.videoAudioData = track(2, '拉伸')
  await vi.waitFor(() => expect(place.innerText).toContain('拉伸'))
  // Still four entries: the new object describes the same track, so it must not be closed and
  // handed over again.
  expect(handedOver()).toHaveLength(4)

  const press = () => place.querySelector<HTMLElement>('[aria-label=播放]')!.click()
  press()
  expect(AudioPlayControl.val()).toMatchObject({
    from: 'audioView',
    controlInfo: { buttonType: 'barPlayPause' },
  })
  // Closing logs the fifth entry, undefined. The press then has to hand the track over once more,
  // the sixth, because the record no longer holds one.
  AudioPlayResource.val('resource', null)
  press()
  expect(handedOver().slice(4)).toEqual([undefined, '拉伸'])
})

test('it shows what plays, also the track of another page', async () => {
  const place = mount(GlobalAutioPlayer, { videoAudioData: track(1, '呼吸') })
  // The record now names another track than the property does, and the view must follow the
  // record.
  AudioPlayResource.val('resource', track(2, '拉伸'))
  AudioPlayControl.val('isPlay', true)
  AudioPlayStatus.reset({
    duration: 3700,
    playStatus: {
      progressPercent: 2,
      progressPoint: 0.02,
      duration: 3700,
      currentTime: 65,
      bufferStatus: false,
    },
  })
  await vi.waitFor(() => expect(place.innerText).toContain('拉伸'))
  // 65 seconds read 00:01:05 and 3700 seconds 01:01:40. With a total of 100 seconds, as in the
  // tests below, the hours are left out.
  expect(place.innerText).toContain('00:01:05/01:01:40')
  expect(place.querySelector('[aria-label=暂停]')).not.toBeNull()
})

test('a finger that lifts while it moves leaves the place it chose to the player, who reads it later', async () => {
  AudioPlayStatus.val('duration', 100)
  const place = mount(GlobalAutioPlayer, { videoAudioData: track(1, '呼吸') })
  const pill = place.querySelector('.pill')!
  // Waits until the duration is drawn, so that the pill is measured in its final state.
  await vi.waitFor(() => expect(pill.textContent).toContain('01:40'))
  const { left, top } = pill.getBoundingClientRect()
  await drag({ x: left + 5, y: top + 5 }, { x: left + 150 })
  // The exact point depends on the layout, so only its type is checked. It has to be in the record
  // still after the finger has lifted.
  expect(AudioPlayControl.val('controlInfo')).toMatchObject({
    buttonType: 'progressBar',
    point: expect.any(Number),
  })
})

test('after the end the bar stays where the user moves it', async () => {
  const place = mount(GlobalAutioPlayer, { videoAudioData: track(1, '呼吸') })
  AudioPlayControl.val('playStatusType', 'ended')
  AudioPlayStatus.val('duration', 100)
  const time = () => place.querySelector('.pill')!.textContent
  await vi.waitFor(() => expect(time()).toBe('00:00/01:40'))
  const bar = place.querySelector('[role=slider]')!
  const { left, width } = bar.getBoundingClientRect()
  // The middle of 100 seconds is about 00:50. The pattern takes 00:10 to 00:59, so it fails if the
  // bar falls back to 00:00.
  bar.dispatchEvent(new MouseEvent('click', { clientX: left + width / 2 }))
  await vi.waitFor(() => expect(time()).toMatch(/^00:[1-9]/))
})
