import { id, Mappable, number, or, text } from '@/packages/mappable'
import { imageOf } from '@/services/models/fields'

export const bannerInfo = new Mappable({
  id,
  name: text,
  image: imageOf('o'),
  imageFile: text,
  order: number,
  type: or<unknown>(null),
  /** "href" and "outer_href" open `href`; any other kind opens nothing. */
  hrefType: text,
  href: text,
  clickNum: number,
  code: text,
  status: number,
  appStatus: number,
  clickNums: or<unknown>(null),
  client: text,
  createdTime: number,
  updatedTime: number,
})
