/*
 * Follows a share from the service's answer to the native module of each app, with both ends
 * faked. The setup installs an http answer and operations that record their name and request in
 * `called`. Tests then change `answer` or `agrees` before they share, and compare the request, the
 * toasts and the callbacks. Most go through shareTo; the last ones cover the share sheet and call
 * shareNews directly.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { carrying } from '#tests/support/native'
import { routes, toasts } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { applyCallback } from '@/packages/remote-callback'
import type { HttpResult, NativeOperation } from '@/packages/shell'
import { shareNews } from './shareService'
import { shareItem, shareTo, type ShareParams } from './share'

const data = {
  url: 'https://example.com/page',
  image: { s: 'small.png', o: 'full.png' },
  title: '题目',
  summary: '简介',
}
/**
 * The same path stands in shareService, which does not export it, so the two have to change
 * together.
 */
const logo = 'widget://assets/common/logo_s.png'
const card = { title: data.title, description: data.summary, thumb: logo, contentUrl: data.url }
const news = { title: data.title, description: data.summary, url: data.url }

const called = vi.fn()
let agrees = true
/**
 * Reads `agrees` when it is called, so a test can still change it after the setup. It reports
 * within the call: shareTo does not wait for the app, and a later report could miss the checks
 * that follow.
 */
const sharing =
  (operation: string): NativeOperation<unknown> =>
  (params, done) => {
    called(operation, params)
    done?.({ status: agrees })
  }
let answer: HttpResult

beforeEach(() => {
  testShell().restart({ fresh: true })
  called.mockClear()
  agrees = true
  answer = { statusCode: 200, body: { code: 200, data } }
  testShell().use({
    // `answer` is read when the timer fires, so a test may replace it until then.
    http: (_options, callback) => void setTimeout(() => callback(answer)),
    nativeModule: carrying({
      weiboPlus: { shareWebPage: sharing('weiboPlus.shareWebPage') },
      wxPlus: { shareWebpage: sharing('wxPlus.shareWebpage'), shareImage: sharing('wxPlus.shareImage') },
      QQPlus: { shareNews: sharing('QQPlus.shareNews') },
    }),
  })
})

const poster = '/fs/poster.png'
// No `picture` is asked for, so QQ gets the small one, `small.png`. A poster goes out as an image
// instead of a page, and only the chat request carries a `thumb`.
test.each<[ShareParams, string, object]>([
  [{ shareType: 'wx' }, 'wxPlus.shareWebpage', { ...card, scene: 'session' }],
  [{ shareType: 'wp' }, 'wxPlus.shareWebpage', { ...card, scene: 'timeline' }],
  [{ shareType: 'wb' }, 'weiboPlus.shareWebPage', card],
  [{ shareType: 'qq' }, 'QQPlus.shareNews', { ...news, imgUrl: 'small.png', type: 'QFriend' }],
  [{ shareType: 'qk' }, 'QQPlus.shareNews', { ...news, imgUrl: 'small.png', type: 'QZone' }],
  [
    { shareType: 'wx', posterUrl: poster },
    'wxPlus.shareImage',
    { scene: 'session', thumb: poster, contentUrl: poster },
  ],
  [{ shareType: 'wp', posterUrl: poster }, 'wxPlus.shareImage', { scene: 'timeline', contentUrl: poster }],
])('%o goes out through %s', async (params, operation, request) => {
  const onShared = vi.fn()
  await shareTo(params, 'course', 7, { onShared })
  expect(called.mock.calls).toEqual([[operation, request]])
  expect(toasts()).toEqual(['分享成功'])
  expect(onShared).toHaveBeenCalledTimes(1)
})

test('a refused share is told, after the service has counted it', async () => {
  agrees = false
  const onData = vi.fn()
  const onShared = vi.fn()
  await shareTo({ shareType: 'qq' }, 'dynamic', 7, { onData, onShared })
  expect(toasts()).toEqual(['分享失败'])
  // `onData` stands for the service having prepared the share, so it runs even when the app then
  // refuses.
  expect(onData).toHaveBeenCalledTimes(1)
  expect(onShared).not.toHaveBeenCalled()
})

test('what the service cannot share reaches no app', async () => {
  // Without data shareTo stops before `onData`, so nothing is counted and the service's message is
  // the one toast.
  answer = { statusCode: 200, body: { code: 404, message: '内容不存在', data: null } }
  const onData = vi.fn()
  await shareTo({ shareType: 'wx' }, 'dynamic', 7, { onData })
  expect(toasts()).toEqual(['内容不存在'])
  expect(called).not.toHaveBeenCalled()
  expect(onData).not.toHaveBeenCalled()
})

test('the sheet shares on the channel that it answers, and offers a poster only with the album', async () => {
  const onShared = vi.fn()
  const record = { title: '颈椎护理', shareUrl: data.url }
  expect(await shareItem('course', 7, { poster: record, onShared })).toBe(true)
  const [path, params] = routes()[0]!
  expect([path, params?.sourceData]).toEqual(['/share_pop', record])
  // shareItem has already resolved when the sheet opened. The share starts only with this answer,
  // so its end has to be waited for.
  applyCallback(params?.callback, false, { shareType: 'wx' })
  await vi.waitFor(() => expect(onShared).toHaveBeenCalledTimes(1))

  // Refused both when looked up and when asked for, the permission stops shareItem before it opens
  // a sheet: the one route left is from the first call.
  testShell().use({
    permission: (name) => ({ name, granted: false }),
    requestPermission: (name, callback) => callback({ name, granted: false }),
  })
  expect(await shareItem('course', 7, { poster: record })).toBe(false)
  expect(routes()).toHaveLength(1)
})

test('QQ on iOS shows the logo, and an unknown channel is left alone', () => {
  testShell().use({ device: { ...testShell().device, systemType: 'ios' } })
  const done = vi.fn()
  shareNews.share('qq', data.url, 'small.png', data.title, data.summary, done)
  expect(called).toHaveBeenCalledWith('QQPlus.shareNews', { ...news, imgUrl: logo, type: 'QFriend' })
  // "download" matches none of the channels, so no app is called and `done` is never told. Its
  // single call is from QQ above.
  shareNews.share('download', data.url, 'small.png', data.title, data.summary, done)
  expect(done.mock.calls).toEqual([[true]])
})
