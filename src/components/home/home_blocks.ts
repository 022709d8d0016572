import type { Component } from 'vue'
import NewBannerScale from '@/components/common/new_banner_scale_comp.vue'
import NewBodyScienceVideoList from '@/components/basic_list/new_body_science_video_list_comp2.vue'
import NewEmergencyVideoList from '@/components/basic_list/new_emergency_video_list_comp2.vue'
import NewHealthyCourseList from '@/components/basic_list/new_healthy_course_list_comp2.vue'
import NewLatestNewsTextList from '@/components/basic_list/new_latest_news_text_list_comp2.vue'
import NewLivePrevueList from '@/components/basic_list/new_live_prevue_list_comp2.vue'
import NewVideoInfoList from '@/components/basic_list/new_video_info_list_comp2.vue'
import type { route } from '@/packages/route-func'
import type { HomeModel } from '@/services/models/home/homePage/homePageContent'
import type { Video } from '@/services/models/home/video/video'
import HealthTestBanner from './health_test_banner.vue'

export interface HomeBlock {
  type: string
  title?: string
  /** What "查看更多" beside the title opens. */
  more?: Parameters<typeof route>
  items: readonly unknown[]
  /** Decides whether the block shows: it does unless this is empty. By default, these are its own items. */
  source?: readonly unknown[]
  view: Component
  /** The property of the view that takes the items. */
  list?: string
  /** The view has a ground of its own. */
  bare?: boolean
}

/** The videos of the app module that the service names at start-up. */
export interface BodyScience {
  title: string
  videos: Video[]
}

/** The blocks of the home feed from top to bottom, without those that the service sends nothing for. */
export function homeBlocks(home: HomeModel, bodyScience?: BodyScience): HomeBlock[] {
  // Either list may hold first-aid and self-rescue videos.
  const rescues = [...home.emergency_videos, ...home.self_rescue]
  const rescuesOf = (videoType: string) => ({
    more: ['/selfSave_emergency_home', { videoType }] satisfies HomeBlock['more'],
    items: rescues.filter(({ type }) => type === videoType),
    source: rescues,
    view: NewEmergencyVideoList,
    list: 'emergencyVideoDataList',
  })
  const blocks: HomeBlock[] = [
    { type: 'latestNews', items: home.informations, view: NewLatestNewsTextList, list: 'newsDataList' },
    { type: 'testActivities', items: home.test_activities, view: HealthTestBanner, bare: true },
    { type: 'emergencyVideo', title: '黄金急救', ...rescuesOf('emergency') },
    { type: 'selfVideo', title: '即时自救', ...rescuesOf('self_rescue') },
    { type: 'bannerBar', items: home.center_banner, view: NewBannerScale, list: 'bannerData', bare: true },
    {
      type: 'livePrevue',
      title: '直播推荐',
      more: ['/live_course_home'],
      items: home.lives,
      view: NewLivePrevueList,
      list: 'livePrevueInfoList',
    },
    {
      type: 'healthyCourse',
      title: '健康课堂',
      more: ['/health_course'],
      items: home.courses,
      view: NewHealthyCourseList,
      list: 'healthyCourseDataList',
    },
    {
      type: 'videoInfo',
      title: '疾病百科',
      more: ['/video_encyclopedia'],
      items: home.encyclopedia_videos,
      view: NewVideoInfoList,
      list: 'videoInfoDataList',
    },
    {
      type: 'bodyScience',
      title: bodyScience?.title,
      items: bodyScience?.videos ?? [],
      view: NewBodyScienceVideoList,
      list: 'showList',
    },
  ]
  return blocks.filter(({ items, source = items }) => source.length > 0)
}
