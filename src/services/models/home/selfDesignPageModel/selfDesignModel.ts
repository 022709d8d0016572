import { from, id, list, listOf, Mappable, number, text, type Id } from '@/packages/mappable'
import { bannerInfo } from '@/services/models/home/bannerInfo'
import { homeAreaFields } from '@/services/models/home/homeArea'

/** `type` and `title` are what tag strips read. */
const thirdTopicTag = new Mappable({ id, type: from('id', id), name: text })
const secondTagModel = new Mappable({
  id,
  type: from('id', id),
  title: from('name', text),
  name: text,
  items: listOf(thirdTopicTag),
})

/** An app module: the cell that opens it, and what its own page has beside its content. */
export const selfDesignModel = new Mappable({
  ...homeAreaFields,
  topicTags: listOf(secondTagModel),
  topicTagIds: list<Id>(),
  createdTime: number,
  updatedTime: number,
  banners: listOf(bannerInfo),
})
