import { id, Mappable, number, text, type ViewOf } from '@/packages/mappable'
import { pictureOrNull } from '@/services/models/fields'

export const homeAreaFields = {
  id,
  name: text,
  icon: text,
  iconUrl: pictureOrNull,
  /** "custom" opens the route `href`, "data" the module `id`, "outer_href" the web page `href`. */
  hrefType: text,
  href: text,
  status: number,
  order: number,
  isPreConfig: number,
}
/** One cell of the home feed's grid. */
export const homeArea = new Mappable(homeAreaFields)
export type HomeArea = ViewOf<typeof homeArea>
