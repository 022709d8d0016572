import { callModule } from './callModule'

const module = 'videoCompressor'

export const videoCompression = {
  /** Makes a smaller copy of a video, and gives its path. */
  async compress(source: string, quality = 'medium'): Promise<string> {
    const { path } = await callModule<{ success?: boolean; path: string }>(
      module,
      'compress',
      { source, options: { quality } },
      ({ success }) => success === true,
    )
    return path
  },
}
