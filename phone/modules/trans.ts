import { copyToAlbum } from '../album'
import { files } from '../files'
import { working, type PhoneModule } from './module'

export const trans = (): PhoneModule => ({
  saveImage: working(async ({ base64Str, imgPath, imgName, album }) => {
    const content = await (await fetch(`data:image/png;base64,${String(base64Str)}`)).blob()
    // Fails where the text holds no picture.
    ;(await createImageBitmap(content)).close()
    await files.write(`${String(imgPath)}${String(imgName)}`, content)
    if (album) await copyToAlbum(content, String(imgName))
    return { status: true }
  }),
})
