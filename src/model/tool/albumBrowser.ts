import { shell, type AlbumItem, type AlbumRequest } from '@/packages/shell'
import { inflatePath, pause, uid } from '@/packages/utils'
import { callModule } from './callModule'
import type { ResourceData } from './resourceData'

/** What the album shows, and how much of it may be chosen. */
export type AlbumParams = Partial<Pick<AlbumRequest, 'type' | 'max' | 'alertTitle'>>

export interface AlbumResult {
  /** Whether all files can be used. */
  status: boolean
  list: ResourceData[]
}

const bar = 'rgba(0,0,0,0.6)'
const album: AlbumRequest = {
  max: 9,
  type: 'all',
  isOpenPreview: false,
  classify: false,
  selectedAll: true,
  rotation: false,
  alertTitle: '最多选择9张',
  videoTimeFilter: 30,
  styles: {
    bg: '#fff',
    mark: { icon: '', position: 'bottom_left', size: 20 },
    nav: {
      bg: bar,
      titleColor: '#fff',
      titleSize: 18,
      cancelColor: '#fff',
      cancelSize: 16,
      finishColor: '#fff',
      finishSize: 16,
    },
  },
}

/** The length of a video file in seconds, unless it can't be read. */
function lengthOf(path: string): Promise<number | undefined> {
  const video = document.createElement('video')
  const read = new Promise<number | undefined>((resolve) => {
    video.addEventListener('loadedmetadata', () => resolve(video.duration))
    video.addEventListener('error', () => resolve(undefined))
  })
  video.preload = 'metadata'
  video.src = inflatePath(path)
  return Promise.race([read, pause(3000).then(() => undefined)])
}

/**
 * On iOS pages can't read the album: copies a file out of it, and gives its new path, or nothing when that fails.
 */
async function convert(type: ResourceData['type'], path: string): Promise<string | undefined> {
  const module = shell.nativeModule('UIAlbumBrowser')
  try {
    if (type === 'video') {
      const video = await callModule(module?.transVideoPath, { path })
      return video.status && video.albumVideoPath ? inflatePath(video.albumVideoPath) : undefined
    }
    const image = await callModule(module?.batchTransPath, { path: [path] })
    return [image.path].flat()[0]
  } catch {
    return undefined
  }
}

const kindOf = ({ suffix, mediaType = 'image' }: AlbumItem) => {
  if (!suffix) return mediaType
  return suffix === 'mp4' ? 'video' : 'image'
}

/** What was chosen; `isReadable` has pages read it where it lies. */
type ChosenItem = AlbumItem & { isReadable?: boolean }

/** One file after the other, so that their order stays. */
async function resultOf(items: ChosenItem[], shown: AlbumParams['type']): Promise<AlbumResult> {
  const result: AlbumResult = { status: true, list: [] }
  for (const item of items) {
    // Films of an iPhone end in "mov", which `kindOf` would take for a picture.
    const type = shown === 'video' ? 'video' : kindOf(item)
    const { path, size, time } = item
    const resource: ResourceData = {
      status: true,
      type,
      size,
      time,
      sign: Date.now() + uid(5),
      filePath: path,
    }
    result.list.push(resource)
    if (shell.device.systemType === 'ios' && !item.isReadable) {
      const converted = await convert(type, path)
      if (type === 'video') resource.duration = item.duration
      if (converted) resource.filePath = converted
      else result.status = false
    } else if (type === 'video') {
      resource.duration = await lengthOf(path)
    }
  }
  return result
}

/** Told how many files were chosen, while these are still being made ready. */
type OnChosen = (count: number) => void

async function pick(isPicker: boolean, accepted: string[], params: AlbumParams = {}, onChosen?: OnChosen) {
  const given = { ...album, ...params }
  const module = shell.nativeModule('UIAlbumBrowser')
  const ask = isPicker ? module?.imagePicker : module?.open
  const answer = await callModule(ask, given).catch(() => undefined)
  const { eventType = '', list } =
    isPicker && answer?.originalPath
      ? { eventType: 'confirm', list: [{ path: answer.originalPath, isReadable: true }] }
      : (answer ?? {})
  if (!accepted.includes(eventType) || !list?.length) return Promise.reject()
  onChosen?.(list.length)
  const result = await resultOf(list, params.type)
  if (isPicker && eventType !== 'confirm') module?.closePicker()
  return result
}

/** The phone's album. The promises reject, without a reason, when the user leaves it without a choice. */
export const albumBrowser = {
  getPhotoVideoResource: (params?: AlbumParams, openType?: string, onChosen?: OnChosen) =>
    pick(openType === 'imagePicker', ['confirm', 'nextStep'], params, onChosen),

  getPhotoVideoResourceByImagePicker: (params?: AlbumParams) => pick(true, ['confirm'], params),
}
