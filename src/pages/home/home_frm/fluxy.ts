import { computed, ref } from 'vue'
import { homeBlocks, type BodyScience } from '@/components/home/home_blocks'
import { AppointmentLivingCourse } from '@/globalData/AppointmentLivingCourse'
import { StartupInfo } from '@/globalData/StartupInfo'
import { onSignal, watchRecord } from '@/packages/global-data'
import type { Id } from '@/packages/mappable'
import { stepCount } from '@/scripts/list/patch'
import { load } from '@/scripts/request/call'
import { performAction } from '@/scripts/request/performAction'
import { messagePop } from '@/scripts/tool/messagePop'
import { homeClient } from '@/services/api/homeClient'
import { homeModel, type HomeModel } from '@/services/models/home/homePage/homePageContent'

/** The home feed, and the videos of the module that the start-up information names. */
export function homeFeed() {
  const content = ref<HomeModel>()
  const bodyScience = ref<BodyScience>()

  async function loadContent() {
    const answer = await load(homeClient.getHomeData(), homeModel)
    if (answer) content.value = answer
  }

  async function loadBodyScience() {
    const { app_module_id: id, app_module_name: title = '' } = StartupInfo.val('data') ?? {}
    if (!id) return
    const answer = await load(homeClient.getAppModuleData({ id }), homeModel)
    if (answer) bodyScience.value = { title, videos: answer.encyclopedia_videos }
  }

  onSignal(AppointmentLivingCourse, loadContent)
  watchRecord(StartupInfo, loadBodyScience)

  return {
    content,
    blocks: computed(() => (content.value ? homeBlocks(content.value, bodyScience.value) : [])),
    /** Resolves with the feed: nobody waits for what lies at its end. */
    refresh() {
      void loadBodyScience()
      return loadContent()
    },

    /** Books a live, or cancels the booking. */
    book(id: Id, appointStatus?: number) {
      performAction({
        undo: Number(appointStatus) === 1,
        requests: [homeClient.attentionLiveCourse, homeClient.cancelAttentionLiveCourse],
        params: { id },
        login: true,
        apply(flag, step) {
          // A reload may have taken the live away meanwhile.
          const live = content.value?.lives.find((other) => other.id === id)
          if (!live) return
          live.appointStatus = flag
          live.showReservationNum = stepCount(live.showReservationNum, step)
          messagePop.toast(flag ? '预约成功' : '已取消预约')
        },
      })
    },
  }
}
