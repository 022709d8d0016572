import type { ContentBlock } from '@/components/content/content_blocks'
import { contentKinds, live } from '@/components/content/content_kinds'
import { homeModel } from '@/services/models/home/homePage/homePageContent'
import RescuePlayers from './components/rescue_players.vue'
import RescueStrip from './components/rescue_strip.vue'

const bookableLive = { ...live, settings: { liveType: 'appoint' } }

/** The test and the blocks of an app module, from top to bottom, without those that the service sends nothing for. */
export function moduleContent(data: unknown) {
  const module = homeModel.map(data)
  const { emergency_videos: emergencies, self_rescue_videos: selfRescues, test_activities: tests } = module
  const filled = (blocks: ContentBlock[]) => blocks.filter(({ items }) => items.length > 0)

  const blocks = filled([
    { type: 'latestNews', title: '最新资讯', kind: contentKinds.information, items: module.informations },
    { type: 'livePrevue', title: '直播', kind: bookableLive, strip: true, items: module.lives },
    { type: 'healthyCourse', title: '健康课堂', kind: contentKinds.course, items: module.courses },
    {
      type: 'videoInfo',
      title: '疾病百科',
      kind: contentKinds.encyclopedia,
      items: module.encyclopedia_videos,
    },
  ])
  const hasMore = [module.topicTags, tests, module.dynamics].some((others) => others.length > 0)

  const rescues: ContentBlock[] =
    blocks.length > 0 || hasMore
      ? [{ type: 'emergencyVideo', view: RescueStrip, items: [...emergencies, ...selfRescues] }]
      : // A module about nothing else has room for their films.
        [
          { type: 'emergencyVideos', title: '急救', view: RescuePlayers, items: emergencies },
          { type: 'selfRescueVideos', title: '自救', view: RescuePlayers, items: selfRescues },
        ]
  const [first, ...others] = filled(rescues)
  // A title tells two kinds apart: one alone needs none.
  const shown = first && others.length === 0 ? [{ ...first, title: undefined }] : filled(rescues)

  return { test: tests[0], blocks: [...blocks, ...shown] }
}
export type ModuleContent = ReturnType<typeof moduleContent>
