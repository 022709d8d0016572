import { copyToAlbum } from '../album'
import { files } from '../files'
import { photograph } from '../pictures'
import { working, type PhoneModule } from './module'

const read = async (path: unknown) => createImageBitmap(await files.read(String(path)))

export const imageFilter = (): PhoneModule => ({
  getAttr: working(async ({ path }) => {
    const { width, height } = await read(path)
    return { status: true, width, height }
  }),
  compress: working(async ({ img, scale = 1, quality, save }) => {
    const picture = await read(img)
    const factor = Number(scale)
    if (!(factor > 0)) throw new Error(`无法按 ${String(scale)} 缩放`)
    const { imgPath, imgName, album } = save as { imgPath: string; imgName: string; album?: boolean }
    const content = await photograph(
      picture,
      picture.width * factor,
      picture.height * factor,
      Number(quality),
    )
    await files.write(imgPath + imgName, content)
    if (album) await copyToAlbum(content, imgName)
    return { status: true }
  }),
})
