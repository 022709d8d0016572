/*
 * Plays whole uploads through useUploads, from the tap on the add tile to the finished tiles, with
 * native modules and service replaced by scripted answers. usePhone installs those answers, add
 * picks a source, and the tests then wait for busy, room, names or toasts to settle. The answers
 * table is shared by the tests and not reset between them, so a test that needs a certain answer
 * has to set it. The last test checks the scale of pictures by itself.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { answering, carrying, type Modules } from '#tests/support/native'
import { logIn } from '#tests/support/log_in'
import { loginRequests, routes, toasts } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { ActionHandleStatus } from '@/globalData/ActionHandleStatus'
import { getScaleNum } from '@/model/tool/imageCompression'
import { applyCallback } from '@/packages/remote-callback'
import type {
  AlbumItem,
  CameraShot,
  NativeModules,
  PermissionState,
  PhonePermission,
  Shell,
  ShellCallback,
} from '@/packages/shell'
import { useUploads } from './useUploads'

/** An operation that answers by what it is asked. */
const replying =
  <Params, Result>(reply: (params: Params) => Result | undefined) =>
  (params: Params, callback?: ShellCallback<Result>) => {
    const result = reply(params)
    // No result becomes an error with code 1. An object with status false still counts as a result
    // and is passed on as one.
    callback?.(result, result ? undefined : { code: 1 })
  }

const target = { bucket: 'media', object: '/clips/1.mp4', domain: 'https://m.cn' }
const answers: Record<string, unknown> = { 'upload/param': { code: 200, data: { cloud_param: target } } }

/**
 * A module given by a test replaces the usual one whole, without merging its operations. Whoever
 * overrides compress of imageFilter must therefore bring getAttr along.
 */
function usePhone(modules: Modules, parts: Partial<Shell> = {}) {
  const carried: Modules = {
    imageFilter: {
      getAttr: answering({ status: true, width: 4000, height: 3000 }),
      compress: answering({ status: true }),
    },
    videoCompressor: { compress: answering({ success: true, progress: 100, path: 'fs://small.mp4' }) },
    OSSUploader: { upload: answering({ success: true, eventType: 'onComplete' }) },
    ...modules,
  }
  testShell().use({
    nativeModule: carrying(carried),
    // The table is keyed by the path after the common prefix. A function is called for each
    // request, so that it can count or answer differently. The status is 200 even for a refusal,
    // which lies in the code of the body.
    http: ({ url }, callback) => {
      const body = answers[new URL(url).pathname.replace('/api/common/v1/', '')]
      callback({ statusCode: 200, body: typeof body === 'function' ? body() : body })
    },
    ...parts,
  })
}

const ios = () => ({ device: { ...testShell().device, systemType: 'ios' as const } })
const albumOf = (list: AlbumItem[], more: Modules['UIAlbumBrowser'] = {}): Modules['UIAlbumBrowser'] => ({
  open: answering({ eventType: 'confirm', list }),
  ...more,
})

/** Taps the add tile and one of its two sources. */
function add(uploads: ReturnType<typeof useUploads>, type: 'album' | 'camera' = 'album') {
  // The choice of source is a route whose parameters carry a callback, so the latest route is read
  // right after add and answered as that page would.
  uploads.add()
  applyCallback(routes().at(-1)?.[1]?.callback, false, { type })
}
/**
 * For cases in which nothing should be added, so that there is no change to wait for.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 50))
/**
 * The same comparison of stamps as in isWorkOn: covered while the last opening is newer than the
 * last closing.
 */
const isCovered = () => {
  const { openLoadingPop, closeLoadingPop } = ActionHandleStatus.val()
  return Number(openLoadingPop) > Number(closeLoadingPop)
}
const overlays = () => routes().filter(([path]) => path === '/model_loading').length

beforeEach(() => {
  testShell().restart({ fresh: true })
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  vi.spyOn(console, 'info').mockImplementation(() => undefined)
})

test('of five files three fail: the others stand in their order, under one overlay, and each failure is told', async () => {
  const uploads = useUploads({ kind: 'image', max: 9, album: '' })
  let uploaded = 0
  // The counter counts requests, not files. File 3 fails while being compressed and sends none, so
  // request 3 is file 4 and request 4 is file 5. Request 2 is refused, and request 4 succeeds
  // without an address, which uploadFile treats as a failure.
  answers['upload/image'] = () => {
    uploaded++
    expect(uploads.busy).toBe(true)
    if (uploaded === 2) return { code: 500, message: '图片违规' }
    if (uploaded === 4) return { code: 200, data: {} }
    return { code: 200, data: { url: { b: 'b', o: 'o' }, file: `${uploaded}.png` } }
  }
  let shrunk = 0
  usePhone({
    UIAlbumBrowser: albumOf([1, 2, 3, 4, 5].map((number) => ({ path: `/${number}.jpg`, suffix: 'jpg' }))),
    imageFilter: {
      getAttr: answering({ status: true, width: 4000, height: 3000 }),
      compress: replying(({ scale }) => ({ status: ++shrunk !== 3 && scale === '0.5' })),
    },
  })
  add(uploads)
  await vi.waitFor(() => expect([uploads.busy, uploads.tiles.length]).toEqual([false, 2]))
  expect(uploads.names).toEqual(['1.png', '3.png'])
  expect(toasts()).toEqual(['图片违规', '图片上传失败，请稍后重试', '图片上传失败，请稍后重试'])
  expect(overlays()).toBe(1)

  uploads.remove(0)
  // Nine places less the one tile left make 8.
  expect([uploads.names, uploads.room]).toEqual([['3.png'], 8])
})

test('once the login has ended, no other photo is sent, and one login opens', async () => {
  logIn()
  const uploads = useUploads({ kind: 'image', max: 9, album: '' })
  usePhone(
    { UIAlbumBrowser: albumOf([1, 2, 3].map((number) => ({ path: `/${number}.jpg`, suffix: 'jpg' }))) },
    { http: (_options, callback) => callback(undefined, { statusCode: 403 }) },
  )
  add(uploads)
  await vi.waitFor(() => expect(testShell().calls('http')).toHaveLength(1))
  await vi.waitFor(() => expect([uploads.busy, uploads.room]).toEqual([false, 9]))
  // A later request or a second login would show up in this pause, before the counts are taken.
  await new Promise((resolve) => setTimeout(resolve, 300))
  expect([testShell().calls('http').length, loginRequests(), toasts()]).toEqual([1, 1, []])
})

test("an iPhone's clip is a video, also when the album says otherwise", async () => {
  // The callback reads uploads, which is declared further down; this works because it first runs
  // after add.
  const album = albumOf([{ path: 'album://1.mov', suffix: 'mov', duration: 12 }], {
    transVideoPath: replying(() => {
      // The form waits while the phone takes its time.
      expect([uploads.busy, uploads.room, isCovered()]).toEqual([true, 0, true])
      return { status: true, albumVideoPath: 'fs://1.mp4' }
    }),
  })
  usePhone({ UIAlbumBrowser: album }, ios())
  const uploads = useUploads({ kind: 'video', max: 1, album: '' })
  add(uploads)
  await vi.waitFor(() => expect(uploads.names).toEqual(['/clips/1.mp4']))
  // The path is the compressor's, while the duration is still the album's; both addresses are
  // built from the domain and object of the target.
  expect(uploads.tiles[0]).toMatchObject({
    filePath: 'fs://small.mp4',
    duration: 12,
    playUrl: 'https://m.cn/clips/1.mp4',
    coverUrl: 'https://m.cn/clips/1.mp4?x-oss-process=video/snapshot,t_10000,m_fast',
  })
  expect(uploads.room).toBe(0)
})

const clip: CameraShot = { evenType: 'record', data: { videoPath: '/1.mp4', duration: 3 } }
const failed = '视频上传失败，请稍后重试'

// Each row breaks another step: compression, storage, the target, the service's consent, the kind
// of file. The refusal is told in the service's own words, the rest in the general failure text.
test.each<[string, Modules, unknown, string]>([
  [
    'can not be shrunk',
    { videoCompressor: { compress: answering(undefined, { code: 1 }) } },
    undefined,
    failed,
  ],
  [
    'is not taken by the storage',
    { OSSUploader: { upload: answering(undefined, { code: 403 }) } },
    undefined,
    failed,
  ],
  ['has no place there', {}, { code: 200, data: {} }, failed],
  ['is refused by the service', {}, { code: 500, message: '稍后再来' }, '稍后再来'],
  [
    'is a photo',
    { weChatCamera: { record: answering({ evenType: 'capture', capturePath: '/1.jpg' }) } },
    undefined,
    failed,
  ],
])('a video that %s makes room for the next', async (_name, modules, param, said) => {
  const usual = answers['upload/param']
  const camera: Modules['weChatCamera'] = { record: answering(clip) }
  usePhone({ weChatCamera: camera, ...modules })
  if (param) answers['upload/param'] = param
  const uploads = useUploads({ kind: 'video', max: 1, album: '' })
  add(uploads, 'camera')
  await vi.waitFor(() => expect(toasts()).toEqual([said]))
  await vi.waitFor(() => expect([uploads.busy, uploads.room]).toEqual([false, 1]))

  // With the usual answers back, the same form takes the next video, which shows that the failed
  // one left no place occupied.
  answers['upload/param'] = usual
  usePhone({ weChatCamera: camera })
  add(uploads, 'camera')
  await vi.waitFor(() => expect(uploads.names).toEqual(['/clips/1.mp4']))
})

const refused = (name: PhonePermission): PermissionState => ({ name, granted: false })
const places = [{ path: 'album://1' }, { path: 'album://2' }]

// The second row never calls back, so the form must not count as busy while the camera is open. In
// the last row one of two pictures can not be fetched, and then neither is added.
test.each<[string, 'album' | 'camera', Modules, Partial<Shell>, string[]]>([
  ['leaves the album', 'album', { UIAlbumBrowser: { open: answering({ eventType: 'cancel' }) } }, {}, []],
  ['leaves the camera', 'camera', { weChatCamera: { record: () => undefined } }, {}, []],
  [
    'refuses the camera',
    'camera',
    { weChatCamera: { record: answering({ evenType: 'capture', capturePath: '/1.jpg' }) } },
    { permission: refused, requestPermission: (name, answer) => answer(refused(name)) },
    ['连接错误'],
  ],
  [
    'chooses what an iPhone keeps in its cloud',
    'album',
    {
      UIAlbumBrowser: albumOf(places, {
        batchTransPath: replying(({ path }) => (String(path).endsWith('1') ? { path: ['/1'] } : undefined)),
      }),
    },
    ios(),
    [],
  ],
])('who %s adds nothing, and the form goes on', async (_name, source, modules, parts, said) => {
  usePhone(modules, parts)
  const uploads = useUploads({ kind: 'image', max: 3, album: '' })
  add(uploads, source)
  await settled()
  expect([uploads.busy, uploads.room, isCovered(), toasts()]).toEqual([false, 3, false, said])
})

test('the picker waits for the page with several pictures, and closes by itself with one', async () => {
  answers['upload/image'] = { code: 200, data: { url: { b: 'b' }, file: '1.png' } }
  const closePicker = vi.fn()
  const imagePicker = vi.fn<NativeModules['UIAlbumBrowser']['imagePicker']>(
    answering({ eventType: 'nextStep', list: places }),
  )
  usePhone({ UIAlbumBrowser: { imagePicker, closePicker } })
  const uploads = useUploads({ kind: 'image', max: 3, album: 'imagePicker' })
  add(uploads)
  await vi.waitFor(() => expect(uploads.tiles).toHaveLength(2))
  expect(closePicker).toHaveBeenCalledTimes(1)

  // An answer with a single path and no list leads to no call of closePicker: the count stays at 1
  // from the first pick.
  imagePicker.mockImplementation(answering({ originalPath: '/3' }))
  add(uploads)
  await vi.waitFor(() => expect(uploads.tiles).toHaveLength(3))
  expect(closePicker).toHaveBeenCalledTimes(1)
  // Two of the three places are taken after the first pick, so the second may choose 1.
  expect(imagePicker.mock.calls.map(([params]) => [params.max, params.alertTitle])).toEqual([
    [3, '最多选择3张'],
    [1, '最多选择1张'],
  ])
})

// Orientation matters: 4000 × 3000 gives 0.5, but 3000 × 4000 gives 0.3. The comparison is strict
// about types too, so 1 is a number where the others are texts.
test.each([
  [4000, 3000, '0.5'],
  [3000, 4000, '0.3'],
  [2000, 1000, '1.0'],
  [1920, 1080, 1],
  // A long screenshot and a wide table stay legible.
  [1080, 30_000, '0.5'],
  [10_000, 600, '0.9'],
  [500, 30_000, '1.0'],
])('a picture of %i × %i gets the scale %j', (width, height, scale) => {
  expect(getScaleNum(width, height)).toBe(scale)
})
