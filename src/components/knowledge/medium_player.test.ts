/*
 * Mounts two film players side by side to check that at most one of them plays. They share
 * `page.started`: a player that is started reports through the update event, and both get the new
 * value back as a property, which silences the other.
 */
import { expect, test, vi } from 'vitest'
import { h, nextTick, reactive } from 'vue'
import { mount } from '#tests/support/mount'
import { testShell } from '#tests/support/test_shell'
import type { Id } from '@/packages/mappable'
import clip from '../../../service/media/clip.mp4'
import MediumPlayer from './medium_player.vue'

test('the film started last silences the others, and starts nothing when its section comes again', async () => {
  testShell().restart()
  const page = reactive({ started: undefined as Id | undefined, section: 'one' })
  const player = (id: string) =>
    h(MediumPlayer, {
      key: id,
      medium: { id, fileUrl: clip, bindFieldNames: '', videoUrl: [] },
      started: page.started,
      'onUpdate:started': (started) => (page.started = started),
    })
  const place = mount({ render: () => h('div', [player('top'), player(page.section)]) })
  const film = (id: string) => place.querySelector<HTMLVideoElement>(`#video_player_${id}`)!
  const play = (id: string) =>
    film(id).parentElement!.querySelector<HTMLElement>('[aria-label=播放]')!.click()
  const states = (...ids: string[]) => ids.map((id) => (film(id).paused ? 'still' : 'plays'))

  play('top')
  await vi.waitFor(() => expect(states('top', 'one')).toEqual(['plays', 'still']))
  play('one')
  await vi.waitFor(() => expect(states('top', 'one')).toEqual(['still', 'plays']))

  // Going to `two` and back removes player `one` and builds it afresh, and the new one must not
  // start by itself.
  page.section = 'two'
  await nextTick()
  page.section = 'one'
  await nextTick()
  // Gives a film that starts wrongly the time to do so.
  await new Promise((done) => setTimeout(done, 300))
  expect(states('top', 'one')).toEqual(['still', 'still'])
})
