export type Shape = 'wide' | 'tall' | 'square' | 'strip' | 'avatar' | 'doctor' | 'icon'

export interface Picture {
  s: string
  m: string
  b: string
  o: string
}

/** The record in which the service sends a picture: one address for each size. */
export const sizes = (address: string): Picture => ({ s: address, m: address, b: address, o: address })

/** Where the service draws a picture of this shape; the seed varies its colours and arrangement. */
export function picture(shape: Shape, art: string, seed: number, headline = ''): Picture {
  const text = headline && `/${encodeURIComponent(headline)}`
  return sizes(`/service/pictures/${shape}/${art}/${seed}${text}.svg`)
}

/** One film and one tune play everywhere; the address says what a still of it shows. */
export const film = (art: string, seed: number, type: 'video' | 'audio' = 'video'): string =>
  `/service/media/${art}/${seed}/${type === 'video' ? 'clip.mp4' : 'tune.m4a'}`
