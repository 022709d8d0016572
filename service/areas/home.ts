/*
 * Builds the start-up data, the home page, the module pages and the banners. Modules and banner
 * records are made once on loading, while catalogue items are shaped for the visitor on each call.
 * A module is found by id, and its name then leads to its entry in moduleContents: subjects there
 * bring the full set of lists, rescues bring videos, and without an entry the lists stay empty.
 * Other areas take their banners from here as well.
 */
import {
  about,
  allCourses,
  allLives,
  allNews,
  allTests,
  allVideos,
  spread,
  type Video,
} from '../content/catalog.ts'
import { banners, moduleContents, shortcuts } from '../content/home.ts'
import { linkTo } from '../content/links.ts'
import { topicTags } from '../content/tags.ts'
import type { Call, Endpoints } from '../core/call.ts'
import { missing } from '../core/refusal.ts'
import { page, take } from '../core/lists.ts'
import { picture } from '../pictures/address.ts'
import { newsFor, videoFor } from '../records/articles.ts'
import { postFor } from '../records/circle.ts'
import { courseFor, liveFor, testFor } from '../records/lessons.ts'
import type { World } from '../state/world.ts'

/**
 * Ids follow from position: the first module is 201, the third 203. Putting a shortcut in between
 * moves the ids of all modules after it.
 */
const firstModuleId = 201

/** The cells of the grid, and after them the module whose videos close the home feed, and one that nobody has filled. */
const modules = [
  ...shortcuts,
  ['body', '人体科普', 'data', ''] as const,
  ['body', '新专题', 'data', ''] as const,
].map(([icon, name, hrefType, href], index) => ({
  id: firstModuleId + index,
  name,
  icon: `${icon}.svg`,
  icon_url: picture('icon', icon, index),
  href_type: hrefType,
  href,
  status: 1,
  order: index,
  is_pre_config: hrefType === 'custom' ? 1 : 0,
}))
/**
 * Found by its name, which has to stay the same as in the list above; otherwise the start-up
 * answer has neither id nor name for the module.
 */
const bodyModule = modules.find(({ name }) => name === '人体科普')

/**
 * The codes are kept beside the record because a banner can appear in several places, while the
 * record names only the first. With the codes 'home' and 'course' it is in both lists, but its
 * `code` says 'home' in each.
 */
const bannerRecords = banners.map(({ id, name, image, codes, hrefType, href }, index) => ({
  codes,
  record: {
    id,
    name,
    image,
    image_file: `${id}.svg`,
    order: index,
    type: 'image',
    href_type: hrefType,
    href,
    click_num: spread(id, 200, 9_000),
    code: codes[0],
    status: 1,
    app_status: 1,
    client: 'app',
  },
}))

/**
 * Hands out the same record objects on every call, in the order of the content. Copy a record
 * before adding to it, as 'GET banner' does, or the change shows up everywhere.
 */
export const bannersOf = (code: string) =>
  bannerRecords.filter(({ codes }) => codes.includes(code)).map(({ record }) => record)

const videosOf = (type: Video['type']) => allVideos.filter((video) => video.type === type)

export function home(world: World): Endpoints {
  // An unknown id ends the call here, so the endpoints below can count on having a module.
  const moduleOf = (call: Call) => modules.find(({ id }) => id === call.number('id')) ?? missing()

  return {
    'GET app/start-up': () => ({
      app_module_id: bodyModule?.id,
      app_module_name: bodyModule?.name,
      dynamic_show_type: 'recommend',
      dynamic_show_number: 3,
      title: '本平台内容仅供健康科普参考，不能代替医生诊断',
      vide_document_switch: '1',
      app: 'health-app',
      app_store_url: '/service/store',
      system: { resource_url: '/service/' },
    }),

    'GET index-alert-adv': () => ({
      type: 'image',
      status: world.advert,
      href_type: 'href',
      href: linkTo.live('换季护心：血压波动怎么办'),
      image: 'calm-heart.svg',
      image_url: picture('tall', 'heart', 3, '换季护心'),
      direction: 'row',
    }),

    'GET app/home': ({ visitor }) => {
      const video = videoFor(world, visitor)
      // The grid stops at the number of shortcuts, which leaves out the two modules appended after
      // them: with 8 shortcuts, those at index 8 and 9. They can still be opened by id.
      return {
        modules: modules.slice(0, shortcuts.length),
        banners: bannersOf('home'),
        informations: allNews.slice(0, 8).map(newsFor(world, visitor)),
        test_activities: allTests.slice(0, 3).map(testFor(world, visitor)),
        emergency_videos: videosOf('emergency').slice(0, 4).map(video),
        self_rescue: videosOf('self_rescue').slice(0, 4).map(video),
        center_banner: bannersOf('centre'),
        lives: allLives.slice(0, 4).map(liveFor(world, visitor)),
        courses: allCourses.slice(0, 4).map(courseFor(world, visitor)),
        encyclopedia_videos: videosOf('encyclopedia').slice(0, 6).map(video),
        index_live_adv: null,
      }
    },

    'GET app/home/index-dynamic': (call) => page(call, world.posts, postFor(world, call.visitor)),

    'GET app/app-module/detail': (call) => {
      const module = moduleOf(call)
      // Having subjects is what makes a module a full page; one without them, or without any
      // contents, gets empty tags and banners.
      const isAbout = Boolean(moduleContents[module.name]?.subjects)
      return {
        ...module,
        topic_tags: isAbout ? topicTags.tags.filter(({ level }) => level === 2).slice(0, 6) : [],
        banners: isAbout ? bannersOf('home') : [],
      }
    },

    'GET app/app-module/data': (call) => {
      const { visitor } = call
      const { id, name } = moduleOf(call)
      // A module without contents gives neither, which leads to two empty video lists rather than
      // an error.
      const { subjects, rescues } = moduleContents[name] ?? {}
      // Without rescues the lists are empty but still there, so the answer keeps both keys.
      const rescuesOf = (type: Video['type']) =>
        rescues ? take(videosOf(type), 4, id).map(videoFor(world, visitor)) : []
      const videos = {
        emergency_videos: rescuesOf('emergency'),
        self_rescue_videos: rescuesOf('self_rescue'),
      }
      // Has to come before the calls of about() below, which need subjects. A module with rescues
      // alone is answered with its videos and nothing else.
      if (!subjects) return videos
      // Shaped once and then divided: of five lives, the first two go under `lives`, the third
      // closes the courses, and the other two are not shown. With two or fewer, the courses get
      // none.
      const lives = about(subjects, allLives).map(liveFor(world, visitor))
      return {
        ...videos,
        banners: bannersOf('home'),
        topic_tags: take(
          topicTags.tags.filter(({ level }) => level === 3),
          6,
          id,
        ),
        informations: about(subjects, allNews).slice(0, 4).map(newsFor(world, visitor)),
        test_activities: take(allTests, 1, id).map(testFor(world, visitor)),
        lives: lives.slice(0, 2),
        // A list of courses may hold lives, too.
        courses: [
          ...about(subjects, allCourses).slice(0, 3).map(courseFor(world, visitor)),
          ...lives.slice(2, 3),
        ],
        encyclopedia_videos: about(subjects, videosOf('encyclopedia'))
          .slice(0, 5)
          .map(videoFor(world, visitor)),
      }
    },

    'GET app/app-module/dynamic': (call) => {
      const { id, name } = moduleOf(call)
      // A module without subjects gets an ordinary page with no posts in it, not a refusal.
      return page(
        call,
        moduleContents[name]?.subjects ? take(world.posts, 12, id) : [],
        postFor(world, call.visitor),
      )
    },

    'GET banner': (call) => {
      // Each banner is copied, so the count stays out of the shared records. Real shares are added
      // to a made-up base: with a base of 300 and two shares, it says 302. They are looked up
      // under 'tcm_diagnosis', the type under which sharedOf finds banners.
      const list = bannersOf(call.text('code')).map((banner) => ({
        ...banner,
        share_num: spread(banner.id, 60, 1_900) + world.sharesOf('tcm_diagnosis', banner.id),
      }))
      return { list, total: list.length }
    },
  }
}
