import { shell } from '@/packages/shell'
import { callModule } from './callModule'

export const videoCompression = {
  /** Makes a smaller copy of a video, and gives its path. */
  async compress(source: string): Promise<string> {
    const { path } = await callModule(
      shell.nativeModule('videoCompressor')?.compress,
      { source, options: { quality: 'medium' } },
      ({ success }) => success === true,
    )
    if (!path) throw new Error('The video could not be made smaller.')
    return path
  },
}
