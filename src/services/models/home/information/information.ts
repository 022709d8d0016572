/*
 * Maps a news item, be it an article, audio or video, into one flat view for the home feed.
 * `componentType` falls back to "latestNews", the mark by which such an item can be told from
 * other cards. Of the media record only the duration is kept, so `mediaData` is a number, or null
 * when there is none.
 */
import { from, id, made, Mappable, number, or, text, type ViewOf } from '@/packages/mappable'
import { imageOf } from '@/services/models/fields'

/** A news item. */
export const information = new Mappable({
  componentType: from('componentType', or('latestNews')),
  id,
  code: text,
  type: text,
  title: text,
  name: text,
  summary: text,
  content: text,
  /** "default" is an article; else "audio" or "video". */
  contentType: text,
  logo: text,
  logoFile: text,
  logoUrl: imageOf('o'),
  author: text,
  top: number,
  hot: number,
  new: number,
  recommend: number,
  recommendIndex: number,
  order: number,
  readNum: number,
  commentNum: number,
  praiseNum: number,
  storeNum: number,
  /** Unix time in seconds. */
  postTime: number,
  status: number,
  persistentId: or<unknown>(null),
  applyImageNum: or<unknown>(null),
  mediaPath: text,
  /** Seconds. */
  mediaData: made((media) => (media as { duration?: number } | null)?.duration, null as number | null),
  playDirection: text,
  virtualReadNum: number,
  mediaUrl: text,
  isStore: number,
  isPraise: number,
})
export type Information = ViewOf<typeof information>
