import { from, listOf, Mappable, number, or, text, type Id, type ViewOf } from '@/packages/mappable'
import { formatNumber } from '@/packages/utils/formatCount'
import { countOf, imageOf } from '@/services/models/fields'

/** Experts of traditional medicine whom members may ask: a banner that is drawn as a card, and shared. */
export const listModel = new Mappable({
  id: or<Id>(0),
  name: text,
  imageUrl: from('image', imageOf('o')),
  imageFile: text,
  order: number,
  hrefType: text,
  href: text,
  clickNum: number,
  code: text,
  status: number,
  client: text,
  isLimitTime: number,
  startTime: text,
  overTime: text,
  createdTime: number,
  updatedTime: number,
  shareNum: countOf(formatNumber),
  scanUrl: text,
})
export type InquiryTCM = ViewOf<typeof listModel>

export const InquiryTCMListModel = new Mappable({ total: number, list: listOf(listModel) })
