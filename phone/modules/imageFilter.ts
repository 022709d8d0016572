import { copyToAlbum } from '../album'
import { files } from '../files'
import { photograph } from '../pictures'
import { working, type PhoneModule } from './module'

/** Whoever opens a picture closes it: a large one would stay in memory for long. */
const open = async (path: unknown) => createImageBitmap(await files.read(String(path)))

export const imageFilter = (): PhoneModule => ({
  getAttr: working(async ({ path }) => {
    const picture = await open(path)
    const { width, height } = picture
    picture.close()
    return { status: true, width, height }
  }),
  compress: working(async ({ img, scale = 1, quality, save }) => {
    const factor = Number(scale)
    if (!(factor > 0)) throw new Error(`无法按 ${String(scale)} 缩放`)
    const { imgPath, imgName, album } = save as { imgPath: string; imgName: string; album?: boolean }
    const picture = await open(img)
    const [width, height] = [picture.width * factor, picture.height * factor]
    const content = await photograph(picture, width, height, Number(quality)).finally(() => picture.close())
    await files.write(imgPath + imgName, content)
    if (album) await copyToAlbum(content, imgName)
    return { status: true }
  }),
})
