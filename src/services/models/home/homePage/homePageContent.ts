/*
 * Maps the home feed, or an app module's content, into one view by handing each block to the model
 * of its kind. Several blocks share a model: the four video lists go through `video`, and both
 * banner strips through `bannerInfo`. Topic tags and dynamics have no model here and are typed as
 * service records.
 */
import {
  from,
  list,
  listOf,
  made,
  Mappable,
  number,
  or,
  recordIn,
  text,
  type ServiceRecord,
  type ViewOf,
} from '@/packages/mappable'
import { getOssVideoFirstFramePicture } from '@/services/models/videoPicture'
import { addressIn } from '@/services/models/fields'
import { bannerInfo } from '@/services/models/home/bannerInfo'
import { healthyCourse } from '@/services/models/home/course/courseOrLiving'
import { healthyTest } from '@/services/models/home/healthyTest/healthyTest'
import { homeArea } from '@/services/models/home/homeArea'
import { information } from '@/services/models/home/information/information'
import { liveCourse } from '@/services/models/home/living/liveCourse'
import { video } from '@/services/models/home/video/video'

/**
 * Two fields read `media_path`: `coverUrl` takes it as it is, `showImageUrl` passes it through
 * `getOssVideoFirstFramePicture`. `media_url` may be a plain address or a picture record, of which
 * the full size is taken.
 */
const homeLiveAdvance = new Mappable({
  status: number,
  type: from('media_type', or('image')),
  coverUrl: from('media_path', text),
  showImageUrl: from(
    'media_path',
    made((path) => getOssVideoFirstFramePicture(path as string | null)),
  ),
  showUrl: from(
    'media_url',
    made((image) => (typeof image === 'string' ? image : addressIn(image, 'o')), ''),
  ),
  href: text,
  hrefType: text,
  isPlayVoice: or<number | string>(''),
})
export type HomeLiveAdvance = ViewOf<typeof homeLiveAdvance>

/**
 * The home feed, and the content of an app module, which the service sends in the same form. A module's page
 * lays out its blocks in the order of these fields.
 */
export const homeModel = new Mappable({
  modules: listOf(homeArea),
  topicTags: list<ServiceRecord>(),
  banners: listOf(bannerInfo),
  informations: listOf(information),
  test_activities: listOf(healthyTest),
  emergency_videos: listOf(video),
  self_rescue: listOf(video),
  self_rescue_videos: listOf(video),
  liveAdvance: from(
    'index_live_adv',
    made(
      (advert) => (recordIn(advert) ? homeLiveAdvance.map(advert) : null),
      [] as never[] | HomeLiveAdvance,
    ),
  ),
  lives: listOf(liveCourse),
  center_banner: listOf(bannerInfo),
  courses: listOf(healthyCourse),
  encyclopedia_videos: listOf(video),
  dynamics: list<ServiceRecord>(),
})
/**
 * `liveAdvance` is an empty array when the service sends no advert. That array is truthy, so test
 * for it before reading the advert's fields.
 */
export type HomeModel = ViewOf<typeof homeModel>
