/** The pictures of a disease, symptom or drug. A video gives its first frame. */
export interface Pictured {
  mediaUrls?: { videoUrl?: string[] }[]
  imgUrls?: string[]
  defaultImg?: string[]
}

export function knowledgeCover({ mediaUrls, imgUrls, defaultImg }: Pictured): string | undefined {
  if (mediaUrls?.[0]) return mediaUrls[0].videoUrl?.[0]
  return imgUrls?.[0]?.trim() ? imgUrls[0] : defaultImg?.[0]
}
