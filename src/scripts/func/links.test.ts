/*
 * Checks where courses, lives, news, videos and service links lead, by comparing the routes that
 * the shell was asked to open. The shell restarts before each test, so routes and toasts are
 * counted from zero.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { routes } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { publicClient } from '@/services/api/publicClient'
import { cellLinks, openBanner, openCourse, openLink, openLive, openNews, openVideo } from './links'

beforeEach(() => testShell().restart())

const toDetail = ['/live_course_detail', { liveId: 7 }]
const stream = 'https://live.example/7'
const web = 'https://example.com/'

// Free means a set `isFree` or a price that reads as 0, even as the text "0.00". The last case has
// only a playback address, which does not stand in for the missing stream.
test.each([
  ['a free live on air', { isFree: 1, price: 9.9, liveUrl: stream }, [stream, { liveId: 7, isLogin: true }]],
  ['a live that costs nothing', { price: '0.00', liveUrl: stream }, [stream, { liveId: 7, isLogin: true }]],
  ['a paid live', { isFree: '0', price: 9.9, liveUrl: stream }, toDetail],
  ['a free live without a stream', { isFree: 1, livePlayback: stream }, toDetail],
])('the stream of %s opens at once only if it is free, else the detail', (_name, live, expected) => {
  openLive({ id: 7, ...live }, 'liveUrl')
  expect(routes()).toEqual([expected])
})

test('a withdrawn course only says so', () => {
  // A missing status counts as withdrawn, just like 0.
  openCourse({ id: 1, courseType: 'course' })
  openCourse({ id: 1, courseType: 'living', status: 0 })
  expect(testShell().calls('toast')).toHaveLength(2)
  // On sale, but `openCourse` has no page for a package: neither a route nor a toast follows.
  openCourse({ id: 1, courseType: 'package', status: 1 })
  expect(routes()).toEqual([])
  openCourse({ id: 1, courseType: 'course', status: 1 })
  openCourse({ id: 7, courseType: 'living', status: 1 })
  expect(routes()).toEqual([['/video_course_detail', { courseId: 1 }], toDetail])
})

test('a banner is counted by its id and opens links of its two kinds', async () => {
  const counted = vi.spyOn(publicClient, 'statisticsBuriedPoint').mockResolvedValue({ code: 200 })
  openBanner({ hrefType: 'outer_href', href: web })
  expect(counted).not.toHaveBeenCalled()
  // The click is counted before the kind is looked up. `constructor` would be found on a plain
  // object as an inherited member; the map finds nothing, so no second route appears.
  openBanner({ id: 3, hrefType: 'constructor', href: web })
  expect(counted).toHaveBeenCalledTimes(1)
  expect(routes()).toEqual([[web]])
})

test('cells of the grid open routes, modules and web pages', () => {
  // Four kinds but three routes: `href` is a kind for banners, not for cells.
  for (const hrefType of ['custom', 'data', 'outer_href', 'href']) {
    openLink({ id: 4, name: '育儿宝典', hrefType, href: web }, cellLinks)
  }
  expect(routes()).toEqual([
    [web, { headerContent: { title: '育儿宝典' } }],
    ['/parenting_book', { appModuleId: 4, appModuleTitle: '育儿宝典' }],
    [web],
  ])
})

test('news open by what they hold, and videos by their id', () => {
  // An unknown kind such as `poem` still opens the page, with an empty `newsType`.
  for (const contentType of ['default', 'video', 'poem']) openNews({ id: 1, contentType })
  openVideo({ id: 3 })
  expect(routes()).toEqual([
    ...['word', 'video', ''].map((newsType) => [
      '/consultation_video_deatil',
      { imformationId: 1, newsType },
    ]),
    ['/video_detail', { videoId: 3 }],
  ])
})
