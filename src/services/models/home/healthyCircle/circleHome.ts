import { id, listOf, Mappable, text, type ViewOf } from '@/packages/mappable'
import { bannerInfo } from '@/services/models/home/bannerInfo'

const topic = new Mappable({ id, name: text })
export type Topic = ViewOf<typeof topic>

/** What stands above the posts in the tab of the health circle. */
export const circleHome = new Mappable({
  banners: listOf(bannerInfo),
  topicTags: listOf(topic),
  hotTopicTags: listOf(topic),
})
