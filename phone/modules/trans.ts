/*
 * Saves a picture that comes as Base64 text to a file and, if asked, to the album.
 */
import { copyToAlbum } from '../album'
import { files } from '../files'
import { working, type PhoneModule } from './module'

export const trans = (): PhoneModule<'trans'> => ({
  saveImage: working(async ({ base64Str, imgPath, imgName, album }) => {
    const content = await (await fetch(`data:image/png;base64,${base64Str}`)).blob()
    // Fails where the text holds no picture.
    ;(await createImageBitmap(content)).close()
    // Comes after the decoding, so text that is no picture leaves no file.
    await files.write(imgPath + imgName, content)
    if (album) await copyToAlbum(content, imgName)
    return { status: true }
  }),
})
