import { computed } from 'vue'
import { homeClient } from '@/services/api/homeClient'
import { bannerList } from '@/services/models/home/bannerList'
import { loadedRecord } from './loadedRecord'

/** The banners of one page of the app. Those that it has stay when others cannot be loaded. */
export function useBanners(code: string) {
  const record = loadedRecord({
    request: () => homeClient.getBannerList({ code }),
    mapper: bannerList,
    ofLists: true,
  })
  return {
    /** Absent while the first ones are on their way. */
    banners: computed(() => record.value?.list ?? (record.failed && !record.loading ? [] : undefined)),
    loadBanners: record.refresh,
  }
}
