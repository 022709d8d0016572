import { fileAddress, files } from '../files'
import { openFilm } from '../films'
import type { PhoneModule } from './module'

/** Milliseconds between two reports of progress. */
const step = 150

export const videoCompressor = (): PhoneModule<'videoCompressor'> => ({
  // A browser can't shrink a film: it takes its time, and gives a copy.
  compress: async ({ source: path }, answer) => {
    try {
      await openFilm(fileAddress(path))
      for (let progress = 0; progress < 100; progress += 20) {
        answer({ progress })
        await new Promise((resolve) => setTimeout(resolve, step))
      }
      answer({ success: true, progress: 100, path: await files.keep(await files.read(path), 'mp4') })
    } catch (error) {
      answer(undefined, { code: 1, msg: String(error) })
    }
  },
})
