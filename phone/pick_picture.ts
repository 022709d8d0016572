import { openAlbum } from './album_view'
import { files } from './files'
import type { ModuleTools } from './modules/module'

const request = { type: 'image', max: 1, alertTitle: '最多选择1个' } as const

/** Lets the user choose one picture; nothing is picked when the album was left. */
export function pickPicture(tools: ModuleTools, picked: (path?: string) => void): void {
  const close = openAlbum(tools, request, async ([medium] = []) => {
    const path = medium && (await files.keep(await medium.read(), medium.suffix))
    close()
    picked(path)
  })
}
