import { computed, ref } from 'vue'
import { listOf, Mappable, type Id } from '@/packages/mappable'
import { isOwnName } from '@/packages/utils/ownEntry'
import { loadedRecord } from '@/scripts/list/loadedRecord'
import { pagedList } from '@/scripts/list/pagedList'
import { useBanners } from '@/scripts/list/useBanners'
import { homeClient } from '@/services/api/homeClient'
import { divisionTagInfo } from '@/services/models/home/homePage/divisionTagInfo'
import { video } from '@/services/models/home/video/video'

/** The channels by the type of their videos, which also names their banners. */
const channels = {
  encyclopedia: {
    title: '疾病百科',
    tags: homeClient.getDivisionTagList,
    tagField: 'division_tag_id',
    tree: { tagType: 'division', resourceType: 'encyclopedia' },
  },
  emergency: {
    title: '急救视频',
    tags: homeClient.getEmergencyTagList,
    tagField: 'emergency_id',
    tree: { tagType: 'emergency', resourceType: 'emergency' },
  },
  self_rescue: {
    title: '自救视频',
    tags: homeClient.getSelfRescueTagList,
    tagField: 'self_rescue_id',
    tree: { tagType: 'selfRescue', resourceType: 'selfRescue' },
  },
} as const
export type ChannelType = keyof typeof channels
export const isChannelType = (type: unknown): type is ChannelType => isOwnName(channels, type)

const tagList = new Mappable({ list: listOf(divisionTagInfo) })

/** Banners, tags, and the videos of the chosen tag. */
export function useVideoChannel(type: ChannelType) {
  const { title, tags: request, tagField, tree } = channels[type]
  const { banners, loadBanners } = useBanners(type)
  const tags = loadedRecord({
    request: () => request({ level: 1, list_type: 'list' }),
    mapper: tagList,
    ofLists: true,
  })
  const tag = ref<Id>()
  const videos = pagedList({
    request: homeClient.getVideoList,
    mapper: video,
    query: () => ({ type, [tagField]: tag.value }),
  })

  /** Starts again with the first tag. */
  async function restart() {
    await tags.refresh()
    if (tags.failed) return
    tag.value = tags.value?.list[0]?.id
    if (tag.value !== undefined) await videos.refresh()
  }

  return {
    title,
    /** The parameters of the page with all tags, down to the third level. */
    tree,
    banners,
    tags,
    /** The position of the chosen tag in its strip. */
    position: computed(() => tags.value?.list.findIndex(({ id }) => id === tag.value) ?? 0),
    /** The tag that is chosen already loads its videos anew. */
    choose(id: Id) {
      if (id === tag.value) void videos.refresh()
      else tag.value = id
    },
    /** Absent without a tag: nobody asked for the videos of all of them. */
    videos: computed(() => (tag.value === undefined ? undefined : videos)),
    restart,
    /** Resolves with the videos: nobody waits for the banners. Called again, it keeps to the chosen tag. */
    load() {
      void loadBanners()
      return tag.value === undefined ? restart() : videos.refresh()
    },
  }
}
export type VideoChannel = ReturnType<typeof useVideoChannel>
