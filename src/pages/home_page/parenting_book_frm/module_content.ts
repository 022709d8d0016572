import type { ContentBlock } from '@/components/content/content_blocks'
import { contentKinds } from '@/components/content/content_kinds'
import { live } from '@/components/content/lesson_kinds'
import { homeModel } from '@/services/models/home/homePage/homePageContent'
import RescuePlayers from './components/rescue_players.vue'
import RescueStrip from './components/rescue_strip.vue'

const bookableLive = { ...live, settings: { liveType: 'appoint' } }

/** The test of an app module and its blocks from top to bottom, without those that the service sends nothing for. */
export function moduleContent(data: unknown) {
  const module = homeModel.map(data)
  const { informations, lives, courses, encyclopedia_videos: videos, test_activities: tests } = module
  const { emergency_videos: emergencies, self_rescue_videos: selfRescues } = module

  /** With nothing else on the page, there is room for the rescue videos to play in place. */
  const isAllRescue = [informations, lives, courses, videos, tests, module.topicTags, module.dynamics].every(
    (others) => others.length === 0,
  )
  /** Tells the two kinds apart: one alone needs no title. */
  const titled = (title: string) => (emergencies.length > 0 && selfRescues.length > 0 ? title : undefined)

  const blocks: ContentBlock[] = [
    { type: 'latestNews', title: '最新资讯', kind: contentKinds.information, items: informations },
    { type: 'livePrevue', title: '直播', kind: bookableLive, strip: true, items: lives },
    { type: 'healthyCourse', title: '健康课堂', kind: contentKinds.course, items: courses },
    { type: 'videoInfo', title: '疾病百科', kind: contentKinds.encyclopedia, items: videos },
    ...(isAllRescue
      ? [
          { type: 'emergencyVideos', title: titled('急救'), view: RescuePlayers, items: emergencies },
          { type: 'selfRescueVideos', title: titled('自救'), view: RescuePlayers, items: selfRescues },
        ]
      : [{ type: 'emergencyVideo', view: RescueStrip, items: [...emergencies, ...selfRescues] }]),
  ]
  return { test: tests[0], blocks: blocks.filter(({ items }) => items.length > 0) }
}
