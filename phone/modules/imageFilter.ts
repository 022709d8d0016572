/*
 * Measures pictures and makes scaled copies of them. Both operations decode a file, take what they
 * need and close the picture; through `working`, a failure on the way reaches the page as an
 * error.
 */
import { copyToAlbum } from '../album'
import { files } from '../files'
import { photograph } from '../pictures'
import { working, type PhoneModule } from './module'

/** Whoever opens a picture closes it: a large one would stay in memory for long. */
const open = async (path: string) => createImageBitmap(await files.read(path))

export const imageFilter = (): PhoneModule<'imageFilter'> => ({
  getAttr: working(async ({ path }) => {
    const picture = await open(path)
    const { width, height } = picture
    picture.close()
    return { status: true, width, height }
  }),
  compress: working(async ({ img, scale, quality, save }) => {
    const factor = Number(scale)
    // Turned round so that it also catches NaN, which `factor <= 0` would let pass.
    if (!(factor > 0)) throw new Error(`无法按 ${scale} 缩放`)
    const { imgPath, imgName, album } = save
    const picture = await open(img)
    // A scale of 0.5 turns 800 × 600 into 400 × 300.
    const [width, height] = [picture.width * factor, picture.height * factor]
    const content = await photograph(picture, width, height, quality).finally(() => picture.close())
    await files.write(imgPath + imgName, content)
    if (album) await copyToAlbum(content, imgName)
    return { status: true }
  }),
})
