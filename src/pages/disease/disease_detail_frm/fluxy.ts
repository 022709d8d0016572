/*
 * Builds the state of a disease or symptom page: the item itself, the diseases related to it, and
 * the courses, lives and videos that go with it. The item loads first, because the other requests
 * take their keywords from it; its onLoad then starts them. A change in live bookings reloads the
 * related content, and booking from the page patches the one live in place.
 */
import { AppointmentLivingCourse } from '@/globalData/AppointmentLivingCourse'
import { onSignal } from '@/packages/global-data'
import type { Id } from '@/packages/mappable'
import { useKnowledgeItem } from '@/scripts/knowledge/useKnowledgeItem'
import { loadedRecord } from '@/scripts/list/loadedRecord'
import { pagedList } from '@/scripts/list/pagedList'
import { patchById } from '@/scripts/list/patch'
import { bookLive } from '@/scripts/live/bookLive'
import { drugClient } from '@/services/api/drugClient'
import { diseaseDetail, relatedEntry } from '@/services/models/disease/knowledge'
import { relatedContent } from '@/services/models/disease/relatedContent'
import type { LiveCourse } from '@/services/models/home/living/liveCourse'

/** A disease or symptom, and what goes with it. */
export function diseasePage(id: Id, type: string) {
  const isDisease = type === 'sickness'
  // onLoad may only run once diseases and related below are initialised, as it uses both.
  const { item, mark, bar } = useKnowledgeItem(id, {
    mapper: diseaseDetail,
    signal: 'subDiseaseStatus',
    onLoad() {
      // Only a disease has this list; for a symptom it is never requested from here.
      if (isDisease) void diseases.refresh()
      void related.refresh()
    },
  })

  /** What goes with a disease is found by its category, what goes with a symptom by the symptom's own name. */
  const keywords = () => (isDisease ? item.value?.category : item.value?.title) ?? ''
  const diseases = pagedList({
    // The title is read at each request, not when the list is created, since the item is still
    // absent then.
    request: (params) => drugClient.getRelatedSicknessList({ ...params, keywords: item.value?.title }),
    mapper: relatedEntry,
  })
  const related = loadedRecord({
    request: () => drugClient.getAllRelatedCourseLiveVideoList({ keywords: keywords() }),
    mapper: { map: (data) => relatedContent.map(data).result },
    ofLists: true,
  })
  // Before the item is there the keywords would be empty, so the signal is ignored; onLoad fetches
  // the content later anyway.
  onSignal(AppointmentLivingCourse, () => item.value && related.refresh())

  return {
    item,
    mark,
    bar,
    keywords,
    diseases,
    related,
    book: (live: LiveCourse) =>
      bookLive(live, {
        login: false,
        overlay: true,
        // Replaces just the list of lives.
        patch: (id, change) => related.patch(({ live: lives }) => ({ live: patchById(lives, id, change) })),
        toasts: ['预约成功', '取消成功'],
      }),
  }
}
