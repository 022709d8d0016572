/*
 * Calls the phone's native modules from a fixture page and checks that the files they give can be
 * shown, measured, uploaded and cleared. Each test starts a phone of its own with that page as its
 * window. Calls run inside the page; where a module waits for the user, the test keeps the pending
 * answer, taps the buttons of the host page and awaits the answer afterwards. Awaiting it first
 * would hang, as nobody would tap.
 */
import { readFile } from 'node:fs/promises'
import type { Browser, Frame } from 'playwright'
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest'
import type { NativeOperation, ShellCallback } from '@/packages/shell'
import type { UploadParam } from '@/services/api/publicClient'
import { address } from '#tests/support/own_app'
import { launchBrowser, PhoneDriver } from '#tests/support/phone_driver'

let browser: Browser
let phone: PhoneDriver
let page: Frame

beforeAll(async () => {
  browser = await launchBrowser()
})
afterEach(() => phone.close())
afterAll(() => browser.close())

async function start(settings: Record<string, string> = {}) {
  // Settings of a test come last and may replace the page.
  const options = { login: true, settings: { page: 'fixtures/driven_page', ...settings } }
  phone = await PhoneDriver.open(browser, address, options)
  page = await phone.page('page')
}

interface Item {
  path: string
  suffix: string
  mediaType: string
}

/**
 * The answers of several modules in one shape; a module fills a few of the fields, so a test has
 * to know which ones belong to its call.
 */
interface ModuleResult {
  status?: boolean
  eventType?: string
  list?: Item[]
  originalPath?: string
  path?: string[]
  albumVideoPath?: string
  capturePath?: string
  data?: { videoPath: string }
  imgPath?: string
  success?: boolean
  width?: number
  height?: number
}

/** The shell as this test uses it, by texts. */
interface AnyModules {
  nativeModule(name: string): Record<string, NativeOperation<object, ModuleResult>> | undefined
}

/** Uses a native module as a page would, and gives its last answer; its error counts as one too. */
const use = (module: string, operation: string, params: Record<string, unknown> = {}) =>
  page.evaluate(
    ([module, operation, params]) =>
      new Promise<ModuleResult>((resolve) => {
        // A module may answer many times. { progress: 40 } is passed over, { progress: 100,
        // success: true } ends the wait, and so does an answer without progress or a mere error.
        // Where both carry the same field, the result wins over the error.
        const answer: ShellCallback<ModuleResult & { progress?: number }> = (result, error) => {
          if (result?.progress === undefined || result.success) resolve({ ...error, ...result })
        }
        const modules = appShell as AnyModules | undefined
        // A module or operation that doesn't exist is not called, so the promise stays open until
        // the test times out.
        modules?.nativeModule(module)?.[operation]?.(params, answer)
      }),
    [module, operation, params] as const,
  )

/** Asks the service as a page would; nothing when that fails. */
const ask = (name: 'uploadImage' | 'getUploadSaveInfo', params: object = {}) =>
  page.evaluate(([name, params]) => clients.publicClient?.[name]?.(params).catch(() => undefined), [
    name,
    params,
  ] as const)

const album = { type: 'all', max: 9, alertTitle: '选得太多了' }
const camera = { minDuration: 1, maxDuration: 15, isOpenCapture: true, isOpenRecord: true }

const button = (name: string) => phone.host.getByRole('button', { name, exact: true })

/** Whether the page can show the file. */
const shows = (path: string, kind = 'image') =>
  page.evaluate(
    async ([path, kind]) => {
      const { fs, cache } = appShell!.device.directories
      const element = document.createElement(kind === 'video' ? 'video' : 'img')
      element.src = path.replace(/^fs:\//, fs).replace(/^cache:\//, cache)
      return new Promise<boolean>((resolve) => {
        for (const event of ['load', 'loadeddata']) element.addEventListener(event, () => resolve(true))
        element.addEventListener('error', () => resolve(false))
      })
    },
    [path, kind] as const,
  )

test('the album gives what was tapped, in that order and no more than allowed, as files that pages show', async () => {
  await start()
  const answer = use('UIAlbumBrowser', 'open', { ...album, max: 2 })
  // With max: 2 the third tap is refused by a dialog, which is answered before the choice is
  // finished.
  for (const name of ['照片 3', '视频 1', '照片 2']) await button(name).tap()
  await phone.answerDialog('确定')
  await button('完成(2)').tap()
  const { eventType, list = [] } = await answer
  expect(eventType).toBe('confirm')
  // The order of the taps: 照片 3, then 视频 1. 照片 2 was one too many.
  expect(list.map(({ mediaType }) => mediaType)).toEqual(['image', 'video'])
  for (const { path, mediaType } of list) expect(await shows(path, mediaType)).toBe(true)

  const left = use('UIAlbumBrowser', 'open', album)
  await button('照片 2').waitFor()
  await phone.back()
  expect(await left).toEqual({ eventType: 'cancel' })
  expect(await phone.windows()).toEqual(['page'])
})

test('an iPhone keeps its album to itself until a path was converted', async () => {
  await start({ system: 'ios' })
  const answer = use('UIAlbumBrowser', 'open', album)
  await phone.choose('视频 1', '照片 2')
  const [clip, photo] = (await answer).list ?? []
  expect(clip?.suffix).toBe('mov')
  expect(await shows(clip!.path, 'video')).toBe(false)
  const { albumVideoPath = '' } = await use('UIAlbumBrowser', 'transVideoPath', { path: clip?.path })
  expect(await shows(albumVideoPath, 'video')).toBe(true)
  const { path = [] } = await use('UIAlbumBrowser', 'batchTransPath', { path: [photo?.path] })
  expect(await shows(path[0]!)).toBe(true)
})

test('files of the computer join the album; the picker waits with several until the page closes it', async () => {
  await start()
  const answer = use('UIAlbumBrowser', 'imagePicker', { ...album, type: 'image' })
  // Plain text under the name and type of a picture, so it can be picked as one and fails when it
  // is decoded.
  const notes = { name: 'notes.png', mimeType: 'image/png', buffer: Buffer.from('no picture') }
  await phone.host.getByLabel('从电脑中选择').setInputFiles(notes)
  await button('照片 1').tap()
  await button('完成(2)').tap()
  const { eventType, list = [] } = await answer
  // imagePicker ends with nextStep where open ends with confirm, and its cover must be gone after
  // closePicker.
  expect(eventType).toBe('nextStep')
  await use('UIAlbumBrowser', 'closePicker')
  await expect.poll(() => phone.host.locator('.cover').count()).toBe(0)

  // What is no picture fails when it is to be shrunk.
  const [broken, photo] = list
  expect(await use('imageFilter', 'getAttr', { path: broken?.path })).not.toHaveProperty('status')
  expect(await use('imageFilter', 'getAttr', { path: photo?.path })).toMatchObject({ status: true })
})

test('a film of an iPhone counts as one also where the browser has no type for its name', async () => {
  await start()
  const answer = use('UIAlbumBrowser', 'open', { ...album, type: 'video' })
  const buffer = await readFile('phone/scene.mp4')
  // The type given here says nothing of a film, yet the file handed on must be served as video.
  const film = { name: 'IMG_0001.MOV', mimeType: 'application/octet-stream', buffer }
  await phone.host.getByLabel('从电脑中选择').setInputFiles(film)
  await button('完成(1)').tap()
  const [chosen] = (await answer).list ?? []
  const typeOf = async (path: string) => (await fetch(path)).headers.get('content-type')
  // typeOf is sent to the page and runs there, where the chosen path can be fetched.
  expect(await page.evaluate(typeOf, chosen!.path)).toMatch(/^video/)
})

test('a photo comes from the camera and shrinks as the page asks', async () => {
  await start()
  const answer = use('weChatCamera', 'record', { ...camera, isOpenRecord: false })
  await button('快门').tap()
  await button('使用').tap()
  const { capturePath: img } = await answer
  const { width = 0, height = 0 } = await use('imageFilter', 'getAttr', { path: img })
  const save = { album: false, imgPath: 'fs://compressImage/', imgName: '1.png' }
  await use('imageFilter', 'compress', { img, scale: '0.5', quality: 0.8, save })
  const path = 'fs://compressImage/1.png'
  // With scale 0.5 a picture of 1200 by 800 must come out as 600 by 400.
  const halved = { width: width / 2, height: height / 2 }
  expect(await use('imageFilter', 'getAttr', { path })).toMatchObject(halved)
  expect(await shows(path)).toBe(true)

  // An upload sends the file behind the path; without one it fails, and sends nothing else.
  const stored = (await ask('uploadImage', { file: path })) as { data: { url: { o: string } } }
  expect(await shows(stored.data.url.o)).toBe(true)
  expect(await ask('uploadImage', { file: 'fs://compressImage/2.png' })).toBeUndefined()
})

test('a clip is recorded while the shutter is held, and plays from the storage once it is there', async () => {
  await start()
  const answer = use('weChatCamera', 'record', { ...camera, isOpenCapture: false })
  // A recording needs a press that lasts, which tap() can't give, so the mouse is put on the
  // shutter, held down for 1100 ms and released.
  const shutter = await button('快门').boundingBox()
  await phone.host.mouse.move(shutter!.x + 20, shutter!.y + 20)
  await phone.host.mouse.down()
  await phone.host.waitForTimeout(1100)
  await phone.host.mouse.up()
  await button('使用').tap()
  const { data } = await answer

  const { path } = await use('videoCompressor', 'compress', { source: data?.videoPath, options: {} })
  const target = (await ask('getUploadSaveInfo')) as { data: UploadParam }
  // The service names the place: the file goes into the bucket under object, and domain followed
  // by that name is the address it can be read from.
  const { bucket, object: name, domain } = target.data.cloud_param
  expect(await use('OSSUploader', 'upload', { bucket, name, path })).toMatchObject({ success: true })
  expect(await shows(domain + name, 'video')).toBe(true)
  // The query asks the storage for a still of the film, hence the check as an image.
  expect(await shows(`${domain}${name}?x-oss-process=video/snapshot,t_10000,m_fast`)).toBe(true)
  // Without a connection the same upload must end in an answer that lacks success.
  await phone.set({ connection: 'none' })
  expect(await use('OSSUploader', 'upload', { bucket, name, path })).not.toHaveProperty('success')
})

test('a code and a drawn poster become files, and the poster a download too', async () => {
  await start()
  const path = 'fs://qrCode/1.png'
  const saveImg = { path, w: 200, h: 200 }
  const code = await use('FNScanner', 'encodeImg', { content: 'https://a.example/1', saveImg })
  expect(code).toEqual({ status: true, imgPath: path })
  expect(await shows(path)).toBe(true)

  const pixel = 'R0lGODlhAQABAIAAAP///wAAACwAAAAAAQABAAACAkQBADs='
  const poster = { imgPath: 'fs://clipImage/', imgName: '2.png', album: true }
  // The wait begins before the call that starts the download, or the event could be missed. It
  // isn't awaited yet, as that would block the call.
  const download = phone.host.waitForEvent('download')
  await use('trans', 'saveImage', { ...poster, base64Str: pixel })
  expect((await download).suggestedFilename()).toBe('2.png')
  expect(await shows('fs://clipImage/2.png')).toBe(true)
  expect(await use('trans', 'saveImage', { ...poster, base64Str: '' })).not.toHaveProperty('status')
})

test('a picture is cropped over its own file, which goes when the cache is emptied', async () => {
  await start()
  const path = 'cache://picked.png'
  await use('FNScanner', 'encodeImg', { content: '1', saveImg: { path, w: 200, h: 200 } })
  const save = () => use('FNImageClip', 'save', { destPath: path, quality: 1 })
  // Nothing is open to be cropped yet, so save has no file to report.
  expect(await save()).not.toHaveProperty('destPath')

  // The crop view is fixed on the frame named clip, so that frame is opened first.
  await page.evaluate(() =>
    appShell?.openFrame({ name: 'clip', url: 'widget://pages/fixtures/bare_win.html' }),
  )
  // 300 by 150 is a ratio of 2. The source is asked for as a square of 200 by 200, so a ratio of 2
  // in the saved file shows that the crop replaced it.
  const clip = { x: 40, y: 200, w: 300, h: 150, borderColor: '#fff', borderWidth: 1 }
  const style = { mask: 'rgba(0,0,0,0.5)', clip }
  expect(await use('FNImageClip', 'open', { srcPath: path, fixedOn: 'clip', style })).toEqual({
    status: true,
  })
  expect(await save()).toEqual({ status: true, destPath: path })
  const size = await page.evaluate(async () => {
    const image = new Image()
    image.src = `${appShell?.device.directories.cache}/picked.png`
    await image.decode()
    return image.naturalWidth / image.naturalHeight
  })
  expect(size).toBe(2)

  await page.evaluate(() => {
    // Set before the cache is emptied, to show that preferences survive it.
    appShell?.setPreference('kept', 'yes')
    return new Promise<void>((done) => appShell?.clearCache(done))
  })
  // Under another address, since the page remembers what it has drawn.
  expect(await shows(`${path}?anew`)).toBe(false)
  expect(await page.evaluate(() => appShell?.getPreference('kept'))).toBe('yes')
})
