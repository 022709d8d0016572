import { computed } from 'vue'
import { PageHandleStatus } from '@/globalData/PageHandleStatus'
import type { Id } from '@/packages/mappable'
import { loadedRecord } from '@/scripts/list/loadedRecord'
import type { Mapper } from '@/scripts/request/call'
import { shareItem } from '@/scripts/share/share'
import { drugClient } from '@/services/api/drugClient'
import type { Knowledge } from '@/services/models/disease/knowledge'
import { markKnowledge, type MarkName } from './knowledge'

interface Kind {
  mapper: Mapper<Knowledge>
  /** Hears of each load. */
  onLoad?: (item: Readonly<Knowledge>) => void
  /** Tells other pages that the user follows or unfollowed the item. */
  signal: 'subDiseaseStatus' | 'subDrugStatus'
  /** What the toasts end with. */
  sign?: string
}

/** The disease, symptom or drug that a page is about, and what its buttons do. */
export function useKnowledgeItem(id: Id, { mapper, onLoad, signal, sign }: Kind) {
  const item = loadedRecord({ request: () => drugClient.getCommonDetailList({ id }), mapper, onLoad })
  function mark(name: MarkName) {
    if (!item.value) return
    markKnowledge(name, item.value, {
      sign,
      apply(change) {
        item.patch(change)
        if (name === 'follow') PageHandleStatus.val(signal, 'change')
      },
    })
  }

  return {
    item,
    mark,
    /** What the bar below the item shows, and what its buttons do. */
    bar: computed(() => ({
      fabulous: item.value?.isPraise,
      collect: item.value?.isStore,
      onClickFabulousInfo: () => mark('praise'),
      onClickCollectInfo: () => mark('collect'),
      onClickShare: () => void shareItem('cms', id),
    })),
  }
}
