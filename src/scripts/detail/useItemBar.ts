import { computed, onMounted } from 'vue'
import { CancelStoreInfo } from '@/globalData/CancelStoreInfo'
import { CommentResourseDetailInfo } from '@/globalData/CommentResourseDetailInfo'
import { HealthyCircleInfo } from '@/globalData/HealthyCircleInfo'
import { VideoInfo } from '@/globalData/VideoInfo'
import { signal, type Signal } from '@/packages/global-data'
import type { Id } from '@/packages/mappable'
import { formatNumber } from '@/packages/utils/formatCount'
import { whenLoggedIn } from '@/scripts/account/login'
import type { Discussion } from '@/scripts/comment/useComments'
import { writeComment } from '@/scripts/comment/writeComment'
import { contentViewBuriedPoint } from '@/scripts/func/buriedPoint'
import type { LoadedRecord } from '@/scripts/list/loadedRecord'
import { shareItem, type SharedKind } from '@/scripts/share/share'
import { sensorsAnalytics, type AnalyticsEvent } from '@/scripts/tool/sensorsAnalytics'
import { toggleItem, type ItemKind } from './toggleItem'

type BarKind = Exclude<ItemKind, 'course' | 'live'>

/** What the bar reads of a post, a news item or a video. */
interface Item {
  title?: string
  isPraise: number | undefined
  praiseNum: number
  isStore: number | undefined
  storeNum: number
  shareNum?: number
  goldBean?: number
}

interface Kind {
  /** The words in the field that opens the reply box. */
  text: string
  praise: 'hug' | 'like'
  hasGift?: boolean
  share: SharedKind
  /** A share raises a count, which the service then tells exactly. */
  countsShares?: boolean
  /** Tells other pages of each changed count, and of a comment. */
  changed: readonly Signal[]
  commented: Signal
  viewed: Parameters<typeof contentViewBuriedPoint>[0]
  event: AnalyticsEvent
  /** What the names of the event's properties begin with. */
  prefix: string
  /** The event tells the title, too. */
  namesTitle?: boolean
}

const kinds: Record<BarKind, Kind> = {
  healthyCircle: {
    text: '写下感想...',
    praise: 'hug',
    share: 'dynamic',
    countsShares: true,
    changed: [HealthyCircleInfo],
    commented: HealthyCircleInfo,
    viewed: 'dynamic',
    event: 'healthyCircle',
    prefix: 'healthy_circle',
  },
  news: {
    text: '说点什么...',
    praise: 'like',
    share: 'content',
    changed: [],
    commented: CommentResourseDetailInfo,
    viewed: 'information',
    event: 'newsWatch',
    prefix: 'news',
    namesTitle: true,
  },
  video: {
    text: '写下感想...',
    praise: 'like',
    hasGift: true,
    share: 'video',
    countsShares: true,
    changed: [VideoInfo],
    commented: CommentResourseDetailInfo,
    viewed: 'video',
    event: 'videoWatch',
    prefix: 'video',
    namesTitle: true,
  },
}

interface BarOptions {
  record: Pick<LoadedRecord<Item>, 'value' | 'refresh' | 'patch'>
  discussion: Discussion
  /** Opens what gives gold beans. */
  onGift?: () => void
}

/**
 * The bar below a post, a news item or a video: what it shows, and what its buttons do. Pages hand `track` to the
 * record as `onLoad`, since each load is told to analytics.
 */
export function useItemBar(kind: BarKind, id: Id, { record, discussion, onGift }: BarOptions) {
  const own = kinds[kind]

  const eventOf = (action?: string, more?: object): Parameters<typeof sensorsAnalytics.track> => [
    own.event,
    {
      [`${own.prefix}_id`]: id,
      ...(own.namesTitle && { [`${own.prefix}_name`]: record.value?.title }),
      ...(action && { [`${own.prefix}_action_type`]: action }),
      ...more,
    },
  ]
  const track = (action?: string, more?: object) => sensorsAnalytics.track(...eventOf(action, more))
  const tellChange = () => own.changed.forEach(signal)

  const toggle = (what: 'praise' | 'store') =>
    toggleItem(kind, what, { ...record.value, id }, record.patch, {
      overlay: true,
      event: eventOf(what === 'praise' ? own.praise : 'collection'),
      signals: own.changed,
      undoSignals: what === 'store' ? [CancelStoreInfo] : [],
    })

  const share = () =>
    shareItem(own.share, id, {
      onData() {
        if (!own.countsShares) return
        record.patch(({ shareNum = 0 }) => ({ shareNum: shareNum + 1 }))
        tellChange()
      },
      onShared: () => own.countsShares && void record.refresh(),
    })

  const write = () =>
    writeComment(discussion, {
      overlay: true,
      onOpen: () => track('comment'),
      signals: [own.commented],
      onWritten: () => void discussion.list.refresh(),
    })

  onMounted(() => contentViewBuriedPoint(own.viewed, id))

  return {
    track,
    share,
    /** Tells other pages that a count of the item has changed. */
    tellChange,
    bar: computed(() => {
      const item = record.value
      if (!item) return undefined
      // Only the video's bar shortens: its four counts would leave no room for the words.
      const short = own.hasGift ? formatNumber : (count: number) => count
      return {
        text: own.text,
        [own.praise]: true,
        collect: true,
        forward: true,
        gift: own.hasGift,
        isLike: item.isPraise,
        isCollect: item.isStore,
        likeNum: short(item.praiseNum),
        collectNum: short(item.storeNum),
        forwardNum: own.countsShares ? item.shareNum : undefined,
        giftNum: item.goldBean,
      }
    }),
    tap({ type }: { type: string }) {
      if (type === 'comment') write()
      else if (type === 'collect') toggle('store')
      else if (type === own.praise) toggle('praise')
      else if (type === 'gift') whenLoggedIn(() => onGift?.())
      else if (type === 'forward') {
        whenLoggedIn(() => {
          track('share')
          void share()
        })
      }
    },
  }
}
export type ItemBar = ReturnType<typeof useItemBar>
