import { photograph } from './pictures'

/** Loads so much of a film that its length and size are known; fails for what can't be played. */
export const openFilm = (address: string): Promise<HTMLVideoElement> =>
  new Promise((resolve, reject) => {
    const film = document.createElement('video')
    film.muted = true
    film.addEventListener('loadedmetadata', () => resolve(film))
    film.addEventListener('error', () => reject(new Error('无法读取视频')))
    film.src = address
  })

/** What a film shows after ten seconds, or in the middle of a shorter one. */
export async function stillOf(film: HTMLVideoElement): Promise<Blob> {
  const shown = new Promise((resolve) => film.addEventListener('seeked', resolve, { once: true }))
  film.currentTime = Math.min(10, film.duration / 2)
  await shown
  return photograph(film, film.videoWidth, film.videoHeight)
}
