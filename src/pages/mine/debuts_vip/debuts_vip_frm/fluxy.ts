import { computed, ref } from 'vue'
import { AppointmentLivingCourse } from '@/globalData/AppointmentLivingCourse'
import { onSignal } from '@/packages/global-data'
import { openForAnswer } from '@/packages/remote-callback'
import { pause } from '@/packages/utils'
import { changeUser } from '@/scripts/account/changeUser'
import { loadUser } from '@/scripts/account/reloadUser'
import { loadedRecord } from '@/scripts/list/loadedRecord'
import { useBanners } from '@/scripts/list/useBanners'
import { isContractAddress } from '@/scripts/payment/isContractAddress'
import { openOrder } from '@/scripts/payment/openOrder'
import { sellOnce } from '@/scripts/payment/openPayments'
import { useStorePurchase } from '@/scripts/payment/useStorePurchase'
import { submit } from '@/scripts/request/call'
import { once } from '@/scripts/request/once'
import { withOverlay } from '@/scripts/request/overlay'
import { messagePop } from '@/scripts/tool/messagePop'
import { homeClient } from '@/services/api/homeClient'
import { myClient } from '@/services/api/myClient'
import { paymentClient } from '@/services/api/paymentClient'
import { InquiryTCMListModel } from '@/services/models/my/vip/InquiryTCMListModel'
import { vipCourseList } from '@/services/models/my/vip/vipCourseList'
import { vipPriceList, type VipPrice } from '@/services/models/my/vip/vipPriceList'

/** Milliseconds until Alipay's page covers this one. */
const signingRest = 1000

/** What the page shows to members and to those who may become one. */
export function useOffer() {
  const chosen = ref<VipPrice>()
  const { banners, loadBanners } = useBanners('vip')
  const packages = loadedRecord({
    request: () => myClient.getVipPriceList(),
    mapper: vipPriceList,
    onLoad: ({ list }) => (chosen.value = list[0]),
  })
  const courses = loadedRecord({ request: () => myClient.getVipCourseList(), mapper: vipCourseList })
  const inquiries = loadedRecord({
    request: () => homeClient.getBannerList({ code: 'tcm_diagnosis' }),
    mapper: InquiryTCMListModel,
    ofLists: true,
  })
  onSignal(AppointmentLivingCourse, courses.refresh)
  /** What stands above the courses would push them down if it came after them. */
  const hasAllAbove = computed(() => [packages, inquiries].every(({ value, failed }) => value ?? failed))

  return {
    chosen,
    packages,
    banners,
    courses: computed(() => (hasAllAbove.value && courses.value?.list) || []),
    inquiries: computed(() => inquiries.value?.list ?? []),
    reloadInquiries: inquiries.refresh,
    load() {
      void loadBanners()
      ;[packages, courses, inquiries].forEach((part) => void part.refresh())
    },
  }
}

/** The ways to become a member, and the one to stop paying for it. */
export function useMembership({ chosen, load }: Pick<ReturnType<typeof useOffer>, 'chosen' | 'load'>) {
  const store = useStorePurchase('vip', (hasBought) => (hasBought ? '购买成功' : ' 订单恢复成功'))

  /**
   * The user agrees to regular payments on a page of Alipay's. A second tap before that covers this one would
   * begin a second contract.
   */
  const sign = (vip_config_id: VipPrice['id']) =>
    sellOnce('vip', vip_config_id, async () => {
      const answer = await submit(paymentClient.alipayAutoRenew({ vip_config_id, pay_type: 'alipay' }), {
        needs: ({ param }) => isContractAddress(param),
      })
      if (answer) window.open(answer.data?.param, '_blank', 'noopener')
      await pause(signingRest)
    })

  return {
    hasCodes: !store.isInStore,
    async buy() {
      if (!chosen.value) return messagePop.toast('请选择会员套餐')
      const { id, appleid, isConsecutive } = chosen.value
      // Somebody may have become a member by a payment that was confirmed only now, and would pay twice.
      const user = await loadUser()
      if (!user || user.isVip) return
      if (store.isInStore) return store.buy(appleid)
      return isConsecutive ? sign(id) : openOrder('vip', id)
    },
    redeem: () => openForAnswer('/redemption_code', { isVipPage: 'yes' }, load),
    cancelRenewal: () =>
      once(useMembership, 'cancel', () => withOverlay(() => changeUser(myClient.cancelUserVipRenew()))),
  }
}
