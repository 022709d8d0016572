import { computed, ref } from 'vue'
import { homeBlocks, type BodyScience } from '@/components/home/home_blocks'
import { AppointmentLivingCourse } from '@/globalData/AppointmentLivingCourse'
import { PaidOrder } from '@/globalData/PaidOrder'
import { StartupInfo } from '@/globalData/StartupInfo'
import { onSignal, watchRecord } from '@/packages/global-data'
import type { Id } from '@/packages/mappable'
import { afterFirstPaint } from '@/packages/page-entry'
import { shell } from '@/packages/shell'
import { onLogout } from '@/scripts/account/userChange'
import { askForMissedStartup } from '@/scripts/func/missedStartup'
import { loadedRecord } from '@/scripts/list/loadedRecord'
import { patchById } from '@/scripts/list/patch'
import { bookingToasts, bookLive } from '@/scripts/live/bookLive'
import { homeClient } from '@/services/api/homeClient'
import { homeModel } from '@/services/models/home/homePage/homePageContent'

/** So many blocks fill the first screen, also where the service sends only low ones. */
const firstBlocks = 3

/** The module whose videos end the feed. */
const lastModule = () => {
  const { app_module_id: id, app_module_name: title = '' } = StartupInfo.val('data') ?? {}
  return id ? { id, title } : undefined
}

/** The home feed, and the videos of the module that the start-up information names. */
export function homeFeed() {
  const feed = loadedRecord({ request: () => homeClient.getHomeData(), mapper: homeModel })
  const bodyScience = loadedRecord<BodyScience>({
    request: () => homeClient.getAppModuleData({ id: lastModule()?.id }),
    mapper: {
      map: (data) => ({
        title: lastModule()?.title ?? '',
        videos: homeModel.map(data).encyclopedia_videos,
      }),
    },
    ofLists: true,
  })
  const isPainted = ref(false)
  afterFirstPaint(() => (isPainted.value = true))
  const loadBodyScience = () => lastModule() && void bodyScience.refresh()

  onSignal(AppointmentLivingCourse, feed.refresh)
  onSignal(PaidOrder, feed.refresh)
  watchRecord(StartupInfo, loadBodyScience)
  // The feed must no longer show what the former user has booked.
  onLogout(() => {
    feed.clear()
    void feed.refresh()
  })
  // If the app was started without a connection, the feed is loaded as soon as there is one.
  shell.addEventListener('online', () => {
    if (!feed.value) void feed.refresh()
  })

  return {
    feed,
    /** Those that fill the first screen, and all once that is painted: the page shows sooner. */
    blocks: computed(() => {
      const all = feed.value ? homeBlocks(feed.value, bodyScience.value) : []
      return isPainted.value ? all : all.slice(0, firstBlocks)
    }),
    /** Resolves when the feed is there, without waiting for the videos at its end. */
    refresh() {
      loadBodyScience()
      // The first time, the app is just starting, and asks for it anyway.
      if (feed.value ?? feed.failed) askForMissedStartup()
      return feed.refresh()
    },

    /** Books a live, or cancels the booking. */
    book: (id: Id, appointStatus?: number) =>
      bookLive(
        { id, appointStatus },
        {
          toasts: bookingToasts,
          patch(id, change) {
            // A reload may have taken the live away meanwhile.
            if (!feed.value?.lives.some((live) => live.id === id)) return false
            feed.patch(({ lives }) => ({ lives: patchById(lives, id, change) }))
          },
        },
      ),
  }
}
