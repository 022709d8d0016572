/*
 * Reads one video record of the service into the shape that pages use. Every key of the mapping
 * has a reader that settles its value, and the lecturer goes through a mapping of its own that
 * builds on the shared lecturer line. The exported type is derived from the mapping, so a change
 * to a reader changes the type as well.
 */
import placeholder from '@/assets/common/placeholder_icon.png'
import {
  from,
  id,
  made,
  Mappable,
  number,
  or,
  recordOf,
  sent,
  sentNumber,
  sentText,
  text,
  type Id,
  type ViewOf,
} from '@/packages/mappable'
import { isSet, type Loose } from '@/packages/utils/readsAs'
import { dateOf } from '@/services/models/dates'
import { clockText, imageOf } from '@/services/models/fields'
import { lecturerLine } from '@/services/models/home/lecturer'

/**
 * `isSub` stands after the spread, so it wins over a field of that name there. A set flag is made
 * a number, so "1" reads as 1.
 */
const videoLecturer = new Mappable({
  ...lecturerLine,
  /** 1 when the user follows the lecturer, else empty. */
  isSub: made((flag) => (isSet(flag as Loose) ? Number(flag) : ('' as const))),
})

/**
 * A duration becomes clock text: 3725 seconds read "01:02:05".
 */
export const video = new Mappable({
  componentType: from('componentType', or('video')),
  id,
  /** "emergency", "self_rescue" or "encyclopedia". */
  type: text,
  title: text,
  summary: text,
  content: text,
  logo: text,
  logoUrl: imageOf('o', placeholder),
  verticalLogoUrl: imageOf('o', placeholder),
  top: sent<unknown>(),
  playDirection: sent<unknown>(),
  order: sent<unknown>(),
  readNum: number,
  virtualReadNum: number,
  commentNum: number,
  praiseNum: number,
  storeNum: number,
  shareNum: number,
  goldBean: number,
  postTime: dateOf('YYYY-MM-DD'),
  status: sent<unknown>(),
  mediaUrl: sentText,
  mediaDuration: made(clockText),
  mediaLogoUrl: text,
  mediaPath: text,
  studyNum: number,
  lecturerId: sent<Id>(),
  lecturer: recordOf(videoLecturer),
  recommend: sent<unknown>(),
  recommendIndex: sent<unknown>(),
  isStore: sentNumber,
  isPraise: sentNumber,
  doctors: sent<unknown[]>(),
  doctorIds: sent<Id[]>(),
})
export type Video = ViewOf<typeof video>
