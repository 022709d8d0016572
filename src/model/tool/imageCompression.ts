import { shell } from '@/packages/shell'
import { nextStamp } from '@/packages/utils'
import { callModule } from './callModule'

const folder = 'fs://compressImage/'
const widest = 1920
const highest = 1080
/** The shorter side keeps so many pixels, or nobody could read a long screenshot. */
const narrowest = 540

/** How much smaller a picture has to get: as text with one decimal, or 1 when it may stay. */
export function getScaleNum(width: number, height: number): string | 1 {
  const scale = width >= height ? widest / width : highest / height
  if (scale >= 1) return 1
  const legible = Math.min(narrowest / Math.min(width, height), 1)
  return (Math.max(Math.round(scale * 10), Math.ceil(legible * 10)) / 10).toFixed(1)
}

/** Makes smaller copies of pictures. Each gives the copy's path, and rejects when there is none. */
export const imageCompression = {
  async autoScaleCompress(img: string): Promise<string> {
    const size = await callModule(shell.nativeModule('imageFilter')?.getAttr, { path: img })
    if (!size.status) throw new Error('The size of the picture is unknown.')
    return imageCompression.compress(img, getScaleNum(Number(size.width), Number(size.height)))
  },

  async compress(img: string, scale: string | 1): Promise<string> {
    const imgName = `${nextStamp()}.png`
    const save = { album: false, imgPath: folder, imgName }
    const copy = { img, scale, isClarityimg: false, quality: 0.8, save }
    const { status } = await callModule(shell.nativeModule('imageFilter')?.compress, copy)
    if (!status) throw new Error('The picture could not be made smaller.')
    return folder + imgName
  },
}
