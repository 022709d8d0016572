import { suffixOf } from './files'
import { openFilm, stillOf } from './films'
import { photograph, pictureAt } from './pictures'
import scene from './scene.mp4'

/** A picture or a clip in the phone's album. */
export interface Medium {
  kind: 'image' | 'video'
  /** The address of a small picture of it. */
  preview: string
  suffix: string
  time: number
  /** Seconds; 0 for a picture. */
  duration: number
  read(): Promise<Blob>
}

const drawings = [
  ['square', 'salad', 9],
  ['tall', 'running', 11],
  ['wide', 'mountain', 23],
  ['square', 'paw', 15],
  ['tall', 'elder', 13],
  ['square', 'tea', 12],
  ['square', 'flower', 6],
  ['wide', 'sun', 17],
  ['tall', 'baby', 5],
  ['square', 'pressure', 1],
  ['square', 'kit', 19],
  ['tall', 'moon', 7],
] as const

const minute = 60_000

/** As large as the photos of a phone: pages have to shrink them. */
const photoSize = 3200

export const sampleClip = async (): Promise<Blob> => (await fetch(scene)).blob()

async function sampleMedia(): Promise<Medium[]> {
  const { draw } = await import('../service/pictures/draw')
  const pictures = drawings.map(([shape, art, seed], place): Medium => {
    const preview = `data:image/svg+xml,${encodeURIComponent(draw([shape, art, String(seed)]) ?? '')}`
    return {
      kind: 'image',
      preview,
      suffix: 'jpg',
      time: Date.now() - (place + 2) * 47 * minute,
      duration: 0,
      async read() {
        const image = await pictureAt(preview)
        const scale = photoSize / Math.max(image.naturalWidth, image.naturalHeight)
        return photograph(image, image.naturalWidth * scale, image.naturalHeight * scale)
      },
    }
  })
  return [await fileMedium(await sampleClip(), 'mp4'), ...pictures]
}

async function fileMedium(given: Blob, suffix: string, time = Date.now()): Promise<Medium> {
  // On Linux, Chromium knows no type for an iPhone's "IMG_0001.MOV".
  const file = suffix === 'mov' ? given.slice(0, given.size, 'video/quicktime') : given
  const medium = { suffix, time, read: () => Promise.resolve(file) }
  const address = URL.createObjectURL(file)
  if (!file.type.startsWith('video/')) return { ...medium, kind: 'image', preview: address, duration: 0 }
  try {
    const film = await openFilm(address)
    const preview = URL.createObjectURL(await stillOf(film))
    return { ...medium, kind: 'video', preview, duration: film.duration }
  } catch {
    // A film that this browser can't play lies in the album all the same.
    return { ...medium, kind: 'video', preview: '', duration: 0 }
  }
}

let media: Promise<Medium[]> | undefined

/** What the album holds, the newest first. */
export const albumMedia = (): Promise<Medium[]> => (media ??= sampleMedia())

/** Puts files of the computer into the album. */
export async function addToAlbum(added: File[]): Promise<Medium[]> {
  const known = await albumMedia()
  const fresh = await Promise.all(
    added.map((file) => fileMedium(file, suffixOf(file.name), file.lastModified)),
  )
  known.unshift(...fresh)
  return fresh
}

/** Keeps a picture for the user: in the album and, as a download, on the computer. */
export async function copyToAlbum(content: Blob, name: string): Promise<void> {
  const [medium] = await addToAlbum([new File([content], name, { type: content.type })])
  const link = document.createElement('a')
  link.href = medium?.preview ?? ''
  link.download = name
  link.click()
}
