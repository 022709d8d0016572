import { computed, shallowRef } from 'vue'
import hot from '@/assets/quick_search/hot.svg'
import { PageHandleStatus } from '@/globalData/PageHandleStatus'
import { UserToken } from '@/globalData/UserToken'
import { watchRecord } from '@/packages/global-data'
import { onLogin, onLogout } from '@/scripts/account/userChange'
import { markKnowledge } from '@/scripts/knowledge/knowledge'
import { pagedList, type PagedList } from '@/scripts/list/pagedList'
import { patchById } from '@/scripts/list/patch'
import { loadPage } from '@/scripts/request/call'
import { drugClient } from '@/services/api/drugClient'
import {
  commonEntryOf,
  followedEntry,
  recommendedEntry,
  type CommonEntry,
  type Knowledge,
} from '@/services/models/disease/knowledge'

const diseasesAtOnce = 6

/** The common diseases, six at a time. */
function commonDiseases() {
  const shown = shallowRef({ list: [] as CommonEntry[], total: 0, page: 1 })
  let newest = 0
  /** The page that is on its way. */
  let asked: number | undefined

  async function load(page: number) {
    const own = ++newest
    asked = page
    const request = drugClient.getCommonCategoryList({ type: 'common_sickness', page, limit: diseasesAtOnce })
    const answer = await loadPage(request, commonEntryOf.sickness)
    if (own !== newest) return
    asked = undefined
    if (!answer) return
    // After an empty answer the tiles stay: the button for the next ones would go with them.
    const isKept = answer.list.length === 0
    shown.value = isKept ? { ...shown.value, total: answer.total } : { ...answer, page }
  }

  /**
   * Shows changed diseases. Those on their way may have been read before the change: they are asked for once more.
   */
  function change(list: CommonEntry[]) {
    shown.value = { ...shown.value, list }
    if (asked) void load(asked)
  }

  return {
    list: computed(() => shown.value.list),
    /** Resolves when the first of them are there. */
    refresh: () => load(1),
    /** Shows the next ones, unless some are on their way; after the last it begins anew. */
    turn() {
      const { page, total } = shown.value
      if (!asked) void load(page * diseasesAtOnce < total ? page + 1 : 1)
    },
    /** Shows all of them as not followed. */
    unmark: () => change(shown.value.list.map((entry) => ({ ...entry, isSub: false }))),
    patch: (id: CommonEntry['id'], changes: Partial<CommonEntry>) =>
      change(patchById(shown.value.list, id, changes)),
  }
}

/** What users look up most, what is recommended to this one, and what they follow. */
export function quickSearch() {
  const diseases = commonDiseases()
  // The service decides how many symptoms and drugs are common, and sends all that the user follows.
  const symptoms = pagedList({
    request: () => drugClient.getCommonCategoryList({ type: 'common_symptom' }),
    mapper: commonEntryOf.symptom,
  })
  const drugs = pagedList({
    request: () => drugClient.getCommonCategoryList({ type: 'common_drug' }),
    mapper: commonEntryOf.drug,
  })
  const followed = pagedList({
    request: () => drugClient.getUserAttentionSickOrSymptomTagList(),
    mapper: followedEntry,
  })
  const recommended: PagedList<Knowledge> = pagedList<Knowledge>({
    // Later pages go on with the kind that the first began with.
    request(params) {
      const type = params.page === 1 ? '' : recommended.items[0]?.type
      return drugClient.getRecommendList({ ...params, ...(type && { source_type: type }) })
    },
    mapper: recommendedEntry,
  })

  /** Resolves when the diseases are there, without waiting for what lies below them. */
  function refresh() {
    for (const list of [symptoms, drugs, followed, recommended]) void list.refresh()
    return diseases.refresh()
  }

  if (UserToken.val('token')) void refresh()
  // What is common stays for everybody. What the former user follows, or was recommended, goes.
  onLogout(() => {
    followed.clear()
    recommended.clear()
    diseases.unmark()
  })
  onLogin(() => void refresh())
  watchRecord(PageHandleStatus, () => {
    void diseases.refresh()
    void followed.refresh()
  })

  return {
    symptoms,
    diseases: diseases.list,
    turnDiseases: diseases.turn,
    drugs: computed(() => drugs.items.map((drug, place) => (place === 0 ? { ...drug, logoUrl: hot } : drug))),
    recommended,
    followed,
    refresh,
    follow(disease: CommonEntry) {
      markKnowledge('follow', disease, {
        apply(change) {
          diseases.patch(disease.id, change)
          void followed.refresh()
        },
      })
    },
  }
}
