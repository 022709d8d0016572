import type { PictureRequest } from '@/packages/shell/contract'
import { openAlbum } from './album_view'
import { openCamera } from './camera_view'
import { files } from './files'
import type { ModuleTools } from './modules/module'

const kinds = { pic: 'image', video: 'video', all: 'all' } as const

/** Lets the user take or choose one picture or clip; nothing is picked when the view was left. */
export function pickPicture(
  tools: ModuleTools,
  { sourceType, mediaValue }: PictureRequest,
  picked: (path?: string) => void,
): void {
  if (sourceType === 'camera') {
    const request = {
      isOpenCapture: mediaValue !== 'video',
      isOpenRecord: mediaValue !== 'pic',
      minDuration: 1,
      maxDuration: 15,
    }
    return openCamera(tools, request, async (shot) =>
      picked(shot && (await files.keep(shot.content, shot.kind === 'image' ? 'jpg' : 'mp4'))),
    )
  }
  const request = { type: kinds[mediaValue], max: 1, alertTitle: '最多选择1个' }
  const close = openAlbum(tools, request, async ([medium] = []) => {
    const path = medium && (await files.keep(await medium.read(), medium.suffix))
    close()
    picked(path)
  })
}
