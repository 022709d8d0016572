import { list, listOf, Mappable, type Id } from '@/packages/mappable'
import { bannerInfo } from '@/services/models/home/bannerInfo'

export interface Topic {
  id: Id
  name: string
}

/** What stands above the posts in the tab of the health circle. */
export const circleHome = new Mappable({
  banners: listOf(bannerInfo),
  topicTags: list<Topic>(),
  hotTopicTags: list<Topic>(),
})
