/*
 * Renders the share poster in a real browser and checks its text, the picture drawn from it and
 * what the buttons do with that picture. The native modules are replaced by mocks: encodeImg
 * supplies a code image and saveImage receives the drawing, which is where the tests pick it up.
 * Sharing answers the opener and closes the window, whereas saving to the album leaves it open.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { answering, carrying } from '#tests/support/native'
import { toasts } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { defineCallback } from '@/packages/remote-callback'
import type { NativeModules, Shell } from '@/packages/shell'
import type { PosterData } from '@/scripts/share/share'
import SharePoster from './index.vue'

const shell = testShell()
const answered = vi.fn()
const saveImage = vi.fn<NativeModules['trans']['saveImage']>()
/**
 * A square of one colour as a data address: it loads without a network, and its colour can be
 * found again in the drawing.
 */
const picture = (color: string) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><rect width="9" height="9" fill="${color}"/></svg>`)}`

beforeEach(() => {
  shell.restart()
  answered.mockClear()
  // The reset also removes the failing answers that a test has put in place.
  saveImage.mockReset().mockImplementation(answering({ status: true }))
})

/**
 * The parts come last and so can replace a member of the shell, as the late cover does with
 * cacheImage.
 */
function open(sourceData: PosterData, parts: Partial<Shell> = {}) {
  const encodeImg = answering({ status: true, imgPath: picture('black') })
  const callback = defineCallback(answered)
  shell.use({
    nativeModule: carrying({ trans: { saveImage }, FNScanner: { encodeImg } }),
    pageParam: () => ({ sourceData, callback }),
    ...parts,
  })
  return mount(SharePoster)
}
/**
 * Clicks the element directly and without waiting, so that two taps follow each other before the
 * page can react.
 */
const tap = (name: string) => (page.getByRole('button', { name }).element() as HTMLElement).click()

/** The colour in the middle of the cover of the picture that was saved. */
async function drawnCover() {
  const { base64Str } = saveImage.mock.calls[0]![0]
  const image = await createImageBitmap(await (await fetch(`data:image/png;base64,${base64Str}`)).blob())
  const canvas = new OffscreenCanvas(image.width, image.height).getContext('2d')!
  canvas.drawImage(image, 0, 0)
  // Reads one pixel, 200 down in the middle, as red, green, blue and opacity.
  return { width: image.width, color: [...canvas.getImageData(image.width / 2, 200, 1, 1).data] }
}

// A price of 0 reads as free. The number of sections and the start time appear where they are
// given, and the lecturer with id 0 is not named: the comparison covers the whole text.
test.each([
  [
    'live',
    { courseType: 'living', price: 0, startTime: '12月24日 19:30' },
    '免费 直播时间：12月24日 19:30 长按识别二维码 观看课程',
  ],
  ['course', { courseType: 'course', price: 19.9, courseSectionNum: 7 }, '¥ 19.9 /共7节 长按下载APP'],
  ['package', { price: 199, lecturer: { id: 0, avatarUrl: '', name: '某人' } }, '¥ 199'],
])('the poster of a %s says what it costs and how to get there', (_kind, record, text) => {
  const place = open({ title: '护理', ...record })
  expect(place.querySelector('article')!.innerText.replace(/\s+/g, ' ').trim()).toBe(`护理 ${text}`)
})

test('a poster is drawn with its cover, however late that comes, and answers one of two taps', async () => {
  let arrive = () => {}
  // Holds the callback back until arrive is called, so the test decides when the cover is there.
  const cacheImage: Shell['cacheImage'] = (_options, callback) => {
    arrive = () => callback({ url: picture('red') })
  }
  open({ mainLogoUrl: 'https://service/cover.jpg', shareUrl: 'https://service/1' }, { cacheImage })
  tap('微信')
  tap('微信')
  // Leaves real time in which a drawing that did not wait for the cover would have been saved.
  await new Promise((resolve) => setTimeout(resolve, 300))
  expect(saveImage).not.toHaveBeenCalled()
  arrive()
  await vi.waitFor(() => expect(shell.calls('closeWindow')).toHaveLength(1))
  // Red proves that the cover is in the picture, not merely that something was saved.
  expect(await drawnCover()).toEqual({ width: 780, color: [255, 0, 0, 255] })
  const posterUrl = expect.stringMatching(/^\/fs\/clipImage\/\d+\.png$/)
  // One answer for two taps: the second must not share again while the first is under way.
  expect(answered.mock.calls).toEqual([[{ shareType: 'wx', posterUrl }]])
})

// The native side can fail in two ways, by a false status or by an error without a result, and
// each button has its own message.
test.each([
  ['朋友圈', '图片出错', { status: false }, undefined],
  ['保存图片', '保存图片失败', undefined, { code: 1 }],
])('after a failure %s says "%s", and the window stays', async (name, toast, result, error) => {
  saveImage.mockImplementation(answering(result, error))
  open({ title: '护理' })
  tap(name)
  await vi.waitFor(() => expect(toasts()).toEqual([toast]))
  expect([answered.mock.calls.length, shell.calls('closeWindow').length]).toEqual([0, 0])
})

// Unlike sharing, saving may be repeated. Each file needs a name of its own, or the two tests for
// success could not tell a second picture from the first.
test('each tap on the last button puts a picture into the album', async () => {
  open({ title: '护理' })
  tap('保存图片')
  tap('保存图片')
  await vi.waitFor(() => expect(toasts()).toEqual(['保存图片成功', '保存图片成功']))
  const files = saveImage.mock.calls.map(([file]) => file)
  expect(files.map(({ album }) => album)).toEqual([true, true])
  expect(new Set(files.map(({ imgName }) => imgName)).size).toBe(2)
})
