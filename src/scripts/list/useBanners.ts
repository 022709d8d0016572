import { ref } from 'vue'
import { load } from '@/scripts/request/call'
import { homeClient } from '@/services/api/homeClient'
import type { BannerInfo } from '@/services/models/home/bannerInfo'
import { bannerList } from '@/services/models/home/bannerList'

/** The banners of one page of the app. Those that it has stay when others cannot be loaded. */
export function useBanners(code: string) {
  const banners = ref<BannerInfo[]>([])
  return {
    banners,
    async loadBanners() {
      const answer = await load(homeClient.getBannerList({ code }), bannerList)
      if (answer) banners.value = answer.list
    },
  }
}
