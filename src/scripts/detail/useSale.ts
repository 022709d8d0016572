import { computed, onMounted, ref } from 'vue'
import { CancelStoreInfo } from '@/globalData/CancelStoreInfo'
import type { Id } from '@/packages/mappable'
import type { Loose } from '@/packages/utils/readsAs'
import { whenLoggedIn } from '@/scripts/account/login'
import { onLogout } from '@/scripts/account/userChange'
import { contentViewBuriedPoint } from '@/scripts/func/buriedPoint'
import type { LoadedRecord } from '@/scripts/list/loadedRecord'
import { openOrder } from '@/scripts/payment/openOrder'
import { orderFree } from '@/scripts/payment/orderFree'
import { useOrderResult } from '@/scripts/payment/useOrderResult'
import { confirmAction } from '@/scripts/popup/openers'
import { shareItem, type PosterData, type SharedKind } from '@/scripts/share/share'
import { isAsking, messagePop } from '@/scripts/tool/messagePop'
import { toggleItem } from './toggleItem'

interface Kind {
  /** What the order sheet calls it; with "Gift" behind it, it is given away. */
  order: 'videoCourse' | 'liveCourse' | 'videoCoursePackage' | 'liveCoursePackage'
  shared: SharedKind
  /** Single things can be collected, are counted when they are viewed, and may be free to have and to give. */
  single?: { type: 'course' | 'live'; giftQuestion: string }
}

/** What is sold. */
const kinds = {
  course: {
    order: 'videoCourse',
    shared: 'course',
    single: { type: 'course', giftQuestion: '确定要赠送该课程吗?' },
  },
  live: {
    order: 'liveCourse',
    shared: 'live',
    single: { type: 'live', giftQuestion: '确定要赠送该直播课吗?' },
  },
  coursePackage: { order: 'videoCoursePackage', shared: 'course_package' },
  livePackage: { order: 'liveCoursePackage', shared: 'live_package' },
} satisfies Record<string, Kind>
export type SoldKind = keyof typeof kinds

const freePackage = '免费课程无需购买'

interface Sold extends PosterData {
  isFree?: number
  isStore?: number
  storeNum?: number
  /** Set when the user owns it. */
  canView?: Loose
}

export interface MainButton {
  /** "buy" buys it, or gets it for nothing; what any other word does is the page's to say. */
  handleType: string
  handleTitle: string
  /** It has nothing to do any more, as for a course that the user owns. */
  isSpent?: boolean
}

interface SaleOptions<Item extends Sold> {
  record: Pick<LoadedRecord<Item>, 'value' | 'failed' | 'refresh' | 'patch'>
  main: (item: Readonly<Item>) => MainButton
  /** Loads anew what differs between users, if that is more than the record. */
  reload?: () => unknown
  /** Loads what else a payment changes. */
  onPaid?: () => unknown
  /** Gets a free thing for a logged-in user. */
  onFree?: () => unknown
  /** What the main button does when it does not buy. */
  onOther?: (handleType: string) => unknown
  /** The user has collected, shared or given it. */
  track?: (action?: 'collection' | 'share' | 'gift') => unknown
}

/** The bar below a course, a live or a package: what it shows, and what its buttons do. */
export function useSale<Item extends Sold>(kind: SoldKind, id: Id, options: SaleOptions<Item>) {
  const { record, main, reload = record.refresh, onPaid, onFree, onOther, track } = options
  const { order, shared, single }: Kind = kinds[kind]

  const countView = () => single && contentViewBuriedPoint(single.type, id)
  onMounted(countView)
  // Nothing is owned without a login. After the next one, `detail_page` loads the record by itself.
  onLogout(reload)

  const { hearResult, sell } = useOrderResult({
    record,
    reload,
    onPaid() {
      reload()
      onPaid?.()
      countView()
    },
  })

  const isBusy = ref(false)
  async function busyDuring(work: () => unknown) {
    if (isBusy.value) return
    isBusy.value = true
    await Promise.resolve(work()).finally(() => (isBusy.value = false))
  }

  const buy = () => busyDuring(() => sell(() => openOrder(order, id, hearResult)))

  function collect(item: Readonly<Item>) {
    if (!single) return
    const wasStored = item.isStore === 1
    toggleItem(
      single.type,
      'store',
      { ...item, id },
      (change) => {
        record.patch((now) => change(now) as Partial<Item>)
        if (!wasStored) track?.('collection')
        track?.()
      },
      { overlay: true, undoSignals: [CancelStoreInfo] },
    )
  }

  async function giveFree() {
    track?.('gift')
    const given = await orderFree(`${order}Gift`, id)
    if (given?.id) void shareItem('present_order', given.id)
    else reload()
  }

  /** What is done for logged-in users only. */
  const acts: Record<string, (item: Readonly<Item>) => unknown> = {
    async share(item) {
      if (await shareItem(shared, id, { poster: item })) track?.('share')
    },
    gift({ isFree }) {
      if (isFree !== 1) openOrder(`${order}Gift`, id)
      else if (single) confirmAction(single.giftQuestion, giveFree)
      else messagePop.toast(freePackage)
    },
    buy({ isFree }) {
      if (isFree !== 1) void buy()
      else if (single) void busyDuring(() => onFree?.())
      else messagePop.toast(freePackage)
    },
  }

  return {
    /** The work of the main button is still under way. */
    isBusy: computed(() => isBusy.value && !isAsking.value),
    bar: computed(
      () =>
        record.value && {
          collect: single !== undefined,
          forword: true,
          gift: true,
          isStore: record.value.isStore === 1,
          ...main(record.value),
        },
    ),
    tap({ type = '' }: { type?: string }) {
      const item = record.value
      if (!item) return
      if (type === 'collect') collect(item)
      else whenLoggedIn(() => (acts[type] ?? (() => onOther?.(type)))(item))
    },
    buy,
    /** The page of a section can sell the whole, too: takes the result that it hands back. */
    hearResult,
  }
}
export type Sale = ReturnType<typeof useSale>
