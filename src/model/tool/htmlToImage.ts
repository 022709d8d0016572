import { domToPng } from 'modern-screenshot'
import { shell } from '@/packages/shell'
import { nextStamp } from '@/packages/utils'
import { callModule } from './callModule'

interface SavedImage {
  /** Whether the file was written: the rest is there only then. */
  status?: boolean
  imgName?: string
  imgPath?: string
  base64Url?: string
}

const folder = 'fs://clipImage/'
/** As sharp as the screens that the picture will be looked at on. */
const density = 3

/** Makes pictures of what stands on the page. */
export const HtmlToImage = {
  htmlToImageBase64: (element: HTMLElement): Promise<string> => domToPng(element, { scale: density }),

  /** Keeps the picture in a file of its own and, when `isSave` says so, in the album, too. */
  async htmlToImagePath(element: HTMLElement, isSave = false): Promise<SavedImage> {
    const base64Url = await HtmlToImage.htmlToImageBase64(element)
    const imgName = `${nextStamp()}.png`
    const base64Str = base64Url.replace('data:image/png;base64,', '')
    const file = { base64Str, imgPath: folder, imgName, album: isSave }
    const answer = await callModule(shell.nativeModule('trans')?.saveImage, file)
    return answer.status ? { ...answer, imgPath: folder + imgName, imgName, base64Url } : answer
  },
}
