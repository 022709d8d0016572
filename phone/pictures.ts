/** Loads what an address shows. */
export async function pictureAt(address: string): Promise<HTMLImageElement> {
  const image = new Image()
  image.src = address
  await image.decode()
  return image
}

/** Takes a picture of this size of whatever can be drawn. */
export async function photograph(
  source: CanvasImageSource,
  width: number,
  height: number,
  quality = 0.9,
): Promise<Blob> {
  const canvas = new OffscreenCanvas(Math.max(1, Math.round(width)), Math.max(1, Math.round(height)))
  const context = canvas.getContext('2d')
  if (!context) throw new Error('There is no room for the picture.')
  // Where the picture is transparent, the photo is white: JPEG has no transparency.
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(source, 0, 0, canvas.width, canvas.height)
  return canvas.convertToBlob({ type: 'image/jpeg', quality })
}
