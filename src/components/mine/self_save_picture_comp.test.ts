/*
 * Mounts video cards in two settings: in a list whose cards share one `inlinePlay`, where a tap
 * plays the film in place, and alone, where a tap opens the page of the video. The list is judged
 * by the state of its video elements, the single card by the recorded routes and the calls of its
 * button handler.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { useInlinePlay } from '@/scripts/player/useInlinePlay'
import { video } from '@/services/models/home/video/video'
import { drag } from '#tests/support/finger'
import { mount } from '#tests/support/mount'
import { routes } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import clip from '../../../service/media/clip.mp4'
import SelfSavePicture from './self_save_picture_comp.vue'

const shell = testShell()
const videos = [1, 2].map((id) =>
  video.map({ id, type: 'emergency', title: `急救${id}`, media_url: clip, praise_num: 2345, is_praise: 1 }),
)

beforeEach(() => {
  shell.restart()
  shell.use({ device: { ...shell.device, connectionType: '4g' } })
})

/**
 * A missing card or button makes the tap do nothing, so the failure shows only at the next
 * expectation.
 */
const tap = (card: Element | undefined, name: string) =>
  card?.querySelector<HTMLElement>(`[aria-label=${name}]`)?.click()

test('in a list, a tap plays a card and covers the one before; no film is loaded sooner', async () => {
  const List = defineComponent(() => {
    // Created once for the whole list: both cards get the same object, and through it the start of
    // one can cover the other.
    const inlinePlay = useInlinePlay()
    return () => videos.map((each) => h(SelfSavePicture, { selfSavePictrueData: each, inlinePlay }))
  })
  const place = mount(List)
  const [first, second] = place.querySelectorAll('article')
  // One entry for each video element in the page. An empty array therefore means that no element
  // exists yet, not that one is paused.
  const playing = () =>
    [...place.querySelectorAll('video')].map((film) => !film.paused && film.checkVisibility())
  expect(playing()).toEqual([])

  tap(first, '播放')
  await vi.waitFor(() => expect(playing()).toEqual([true]))
  tap(second, '播放')
  await vi.waitFor(() => expect(playing()).toEqual([false, true]))

  tap(second, '分享')
  // The second film counts as not playing because it is paused, not because it is covered: the
  // next check finds it still visible.
  await vi.waitFor(() => expect(playing()).toEqual([false, false]))
  expect(second?.querySelector('video')?.checkVisibility()).toBe(true)
})

test('elsewhere it leads to the page of its video, and its buttons tell how the counts stand', () => {
  const onClickVideoButtonBar = vi.fn()
  const place = mount(SelfSavePicture, { selfSavePictrueData: videos[0], onClickVideoButtonBar })
  // The card shortens 2345 to 2.3k, while the event below still carries the full number.
  expect(place.innerText).toContain('2.3k')
  tap(place, '点赞')
  expect(onClickVideoButtonBar.mock.calls).toEqual([
    [
      expect.objectContaining({
        videoId: 1,
        type: 'praise',
        videoType: 'emergency',
        isPraise: 1,
        praiseNum: 2345,
      }),
    ],
  ])
  // A click on the film area itself opens nothing; the play button and the title then add one
  // route each, hence the two equal entries.
  place.querySelector<HTMLElement>('.film')?.click()
  expect(routes()).toEqual([])
  tap(place, '播放')
  place.querySelector('h3')?.click()
  expect(routes()).toEqual([
    ['/video_detail', { videoId: 1 }],
    ['/video_detail', { videoId: 1 }],
  ])
})

test('a finger on the lower edge of the title opens the video, and likes nothing', async () => {
  const onClickVideoButtonBar = vi.fn()
  const place = mount(SelfSavePicture, { selfSavePictrueData: videos[0], onClickVideoButtonBar })
  const title = place.querySelector('h3')!.getBoundingClientRect()
  const like = place.querySelector('[aria-label=点赞]')!.getBoundingClientRect()
  // Takes x from the middle of the like button and y from 2 px above the title's lower edge, the
  // spot where a touch area reaching up from the button would take the tap.
  await drag({ x: like.left + like.width / 2, y: title.bottom - 2 }, {})
  await vi.waitFor(() => expect(routes()).toEqual([['/video_detail', { videoId: 1 }]]))
  expect(onClickVideoButtonBar).not.toHaveBeenCalled()
})
