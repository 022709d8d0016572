import {
  from,
  id,
  made,
  Mappable,
  number,
  or,
  recordIn,
  recordOf,
  sentText,
  text,
  type ServiceRecord,
  type ViewOf,
} from '@/packages/mappable'
import { dateOf } from '@/services/models/dates'
import { pictures } from '@/services/models/fields'
import { user } from '@/services/models/home/user'

const film = new Mappable({ image: sentText })

/** A post of the health circle. */
export const healthyCircle = new Mappable({
  componentType: from('componentType', or('publishHealthyCircle')),
  id,
  userId: id,
  /** Its id is empty when the author's account is gone. */
  user: recordOf(user),
  topicTagId: number,
  topicTag: or<ServiceRecord | null>(null),
  /** "default" has text and pictures, "video" a film. */
  type: text,
  content: text,
  images: from('image_urls', pictures),
  createdTime: number,
  postTime: dateOf('YYYY-MM-DD HH:mm'),
  updatedTime: number,
  recommend: number,
  recommendIndex: number,
  commentNum: number,
  /** Posts are hugged where other things are praised. */
  praiseNum: number,
  shareNum: number,
  storeNum: number,
  reportNum: number,
  contentQuality: number,
  /** Facts of the film, with its cover. */
  mediaData: made((facts) => (recordIn(facts) ? film.map(facts) : null), null),
  mediaPath: text,
  mediaUrl: text,
  isStore: number,
  isPraise: number,
})
export type HealthyCircle = ViewOf<typeof healthyCircle>
