import { shell } from '@/packages/shell'
import { inflatePath, pause, uid } from '@/packages/utils'
import { callModule } from './callModule'
import type { ResourceData } from './resourceData'

/** What the album shows, and how much of it may be chosen. */
export interface AlbumParams {
  type?: 'all' | 'image' | 'video'
  max?: number
  /** Told to a user who chooses more. */
  alertTitle?: string
}

export interface AlbumResult {
  /** Whether all files can be used. */
  status: boolean
  list: ResourceData[]
}

interface AlbumItem {
  path: string
  suffix?: string
  mediaType?: ResourceData['type']
  size?: number
  time?: number | string
  duration?: number
  noTransPath?: boolean
}
interface AlbumAnswer {
  eventType?: string
  list?: AlbumItem[]
  originalPath?: string
}

const bar = 'rgba(0,0,0,0.6)'
const album = {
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
  try {
    if (type === 'video') {
      const video = await callModule<{ status?: boolean; albumVideoPath?: string }>(
        'UIAlbumBrowser',
        'transVideoPath',
        { path },
      )
      return video.status && video.albumVideoPath ? inflatePath(video.albumVideoPath) : undefined
    }
    const image = await callModule<{ path?: string | string[] }>('UIAlbumBrowser', 'batchTransPath', {
      path: [path],
    })
    return [image.path].flat()[0]
  } catch {
    return undefined
  }
}

const kindOf = ({ suffix, mediaType = 'image' }: AlbumItem) => {
  if (!suffix) return mediaType
  return suffix === 'mp4' ? 'video' : 'image'
}

/** One file after the other, so that their order stays. */
async function resultOf(items: AlbumItem[], shown: AlbumParams['type']): Promise<AlbumResult> {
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
    if (shell.device.systemType === 'ios' && !item.noTransPath) {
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
  const operation = isPicker ? 'imagePicker' : 'open'
  const answer = await callModule<AlbumAnswer>('UIAlbumBrowser', operation, given).catch(() => undefined)
  const { eventType = '', list } =
    isPicker && answer?.originalPath
      ? { eventType: 'confirm', list: [{ path: answer.originalPath, noTransPath: true }] }
      : (answer ?? {})
  if (!accepted.includes(eventType) || !list?.length) return Promise.reject()
  onChosen?.(list.length)
  const result = await resultOf(list, params.type)
  if (isPicker && eventType !== 'confirm') callModule('UIAlbumBrowser', 'closePicker').catch(() => undefined)
  return result
}

/** The phone's album. The promises reject, without a reason, when the user leaves it without a choice. */
export const albumBrowser = {
  getPhotoVideoResource: (params?: AlbumParams, openType?: string, onChosen?: OnChosen) =>
    pick(openType === 'imagePicker', ['confirm', 'nextStep'], params, onChosen),

  getPhotoVideoResourceByImagePicker: (params?: AlbumParams) => pick(true, ['confirm'], params),
}
