import { Mappable, number, text, type ViewOf } from '@/packages/mappable'
import { imageOf } from '@/services/models/fields'

/** The advert that may cover the main window at start-up. */
export const AdSource = new Mappable({
  type: text,
  status: number,
  hrefType: text,
  href: text,
  /** Tells one advert from the next. */
  image: text,
  imageUrl: imageOf('o'),
  /** "row" is the upright picture. */
  direction: text,
})
export type AdSource = ViewOf<typeof AdSource>
