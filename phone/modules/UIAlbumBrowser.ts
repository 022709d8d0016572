/*
 * Opens the album for a page and hands over what was chosen as paths. On an iPhone these are album
 * places held in memory, which have to pass through a conversion before they name a file;
 * elsewhere the content is written to a file at once. The places last as long as this module
 * object.
 */
import type { AlbumItem } from '@/packages/shell/contract'
import type { Medium } from '../album'
import { openAlbum } from '../album_view'
import { files } from '../files'
import { working, type ModuleTools, type PhoneModule } from './module'

export const UIAlbumBrowser = (tools: ModuleTools): PhoneModule<'UIAlbumBrowser'> => {
  const isIos = tools.settings.system === 'ios'
  /** An iPhone hands out places in its album, which nothing can read until they were converted. */
  const places = new Map<string, Blob>()
  // Does nothing until a picker was opened, so closing without one is harmless.
  let closePicker = () => {}

  async function listed(medium: Medium): Promise<AlbumItem> {
    const { kind, time, duration } = medium
    const content = await medium.read()
    const suffix = isIos && kind === 'video' ? 'mov' : medium.suffix
    // On an iPhone nothing is awaited between counting the places and adding one, so items listed
    // side by side still get different numbers.
    const path = isIos ? `album://${places.size + 1}.${suffix}` : await files.keep(content, suffix)
    if (isIos) places.set(path, content)
    return { path, suffix, mediaType: kind, size: content.size, time, duration }
  }

  async function convert(path: string): Promise<string> {
    const content = places.get(path)
    if (!content) throw new Error(`相册中没有 ${path}`)
    const converted = path.replace('album://', 'fs://album/').replace(/mov$/, 'mp4')
    await files.write(converted, content)
    return converted
  }

  return {
    open: (params, answer) => {
      const close = openAlbum(tools, params, async (chosen) => {
        if (!chosen) return answer({ eventType: 'cancel' })
        const list = await Promise.all(chosen.map(listed))
        // Closed only once all chosen items were read and have their paths.
        close()
        answer({ eventType: 'confirm', list })
      })
    },
    // One picture alone comes by its path; with several, the picker waits to be closed.
    imagePicker: (params, answer) => {
      closePicker = openAlbum(tools, params, async (chosen) => {
        const [first, ...others] = chosen ?? []
        if (!first) return answer({ eventType: 'cancel' })
        // A single video takes this way too, and the picker stays open until the page calls
        // `closePicker`. Only a single picture closes it by itself.
        if (others.length > 0 || first.kind === 'video') {
          return answer({ eventType: 'nextStep', list: await Promise.all([first, ...others].map(listed)) })
        }
        const originalPath = await files.keep(await first.read(), first.suffix)
        closePicker()
        answer({ originalPath })
      })
    },
    closePicker: (_params, answer) => {
      closePicker()
      answer({ status: true })
    },
    batchTransPath: working(async ({ path }) => ({
      status: true,
      path: await Promise.all(path.map(convert)),
    })),
    transVideoPath: working(async ({ path }) => ({ status: true, albumVideoPath: await convert(path) })),
  }
}
