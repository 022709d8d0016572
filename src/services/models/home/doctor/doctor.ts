/*
 * Maps a doctor's record for the course and live models, which list doctors through `everyOf`.
 * `avatarUrl` is null without a full-size picture, whereas `avatar` is plain text.
 */
import { id, Mappable, number, or, text, type ViewOf } from '@/packages/mappable'
import { pictureOrNull } from '@/services/models/fields'

export const doctor = new Mappable({
  id,
  avatar: text,
  avatarUrl: pictureOrNull,
  name: text,
  summary: text,
  content: text,
  position: text,
  hospital: text,
  createdTime: number,
  updatedTime: number,
  division: or<string | null>(null),
  divisionId: or<number | string>(0),
  fansNum: number,
  courseNum: number,
  liveNum: number,
  isSub: number,
})
export type Doctor = ViewOf<typeof doctor>
