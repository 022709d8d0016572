import SicknessSymptomDrug from '@/components/basic/sickness_symptom_drug_comp.vue'
import { contentKinds, type ContentItem, type ContentKind } from '@/components/content/content_kinds'
import { course } from '@/components/content/lesson_kinds'
import { from, id, Mappable, sent, text, type Id } from '@/packages/mappable'
import { lastOf } from '@/packages/utils/lastOf'
import { ownEntry } from '@/packages/utils/ownEntry'
import { pagedList, type ListOptions } from '@/scripts/list/pagedList'
import { hasContent } from '@/services/envelope'
import { dateOf } from '@/services/models/dates'
import { collectedEntry } from '@/services/models/disease/knowledge'
import { liveCourse } from '@/services/models/home/living/liveCourse'
import { video } from '@/services/models/home/video/video'
import VideoEncyclopedia from './video_encyclopedia_comp.vue'

const knowledge = (settings?: ContentKind['settings']): ContentKind => ({
  mapper: collectedEntry,
  card: SicknessSymptomDrug,
  takes: 'showInfo',
  settings,
})

/** What users collect, by the words with which the lists of collections name it. */
const collectedKinds: Record<string, ContentKind> = {
  course,
  live: { ...course, mapper: liveCourse },
  dynamic: {
    ...contentKinds.dynamic,
    settings: { hasDeleteIcon: 'homePage', healthyCircleType: 'noNeedFooterBar' },
  },
  content: contentKinds.information,
  'video/emergency': contentKinds.emergency,
  'video/self_rescue': contentKinds.self_rescue,
  'video/encyclopedia': { mapper: video, card: VideoEncyclopedia, takes: 'videoData' },
  疾病: knowledge({ showDepart: true }),
  症状: knowledge(),
  药品: knowledge({ showFactory: true }),
}

export interface Collected {
  key: string
  /** The id that undoes the collection: the record's own, or that of the disease, symptom or drug. */
  collectRecordId: Id
  /** Diseases, symptoms and drugs have a service of their own, which wants their kind. */
  category?: string
  /** The day on which it was collected. */
  collectTime: string
  /** Absent if no card can show the thing. */
  kind?: ContentKind
  /** Missing when the thing is no longer there. */
  item?: Readonly<ContentItem>
}

const record = new Mappable({
  id,
  sourceId: id,
  sourceType: text,
  source: sent<{ type?: string }>(),
  /** Diseases, symptoms and drugs come as they are, without a record around them. */
  name: from('type', text),
  storeTime: dateOf('YYYY.MM.DD'),
})

/** Reads the records of both services. */
export const collected = {
  map(data: unknown): Collected {
    const { id, sourceId, sourceType, source, name, storeTime } = record.map(data)
    const isEntry = !sourceType
    const kindName = isEntry ? name : sourceType === 'video' ? `video/${source?.type}` : sourceType
    const kind = ownEntry(collectedKinds, kindName)
    // A video has its day even if no card can show it.
    const isKnown = kind !== undefined || sourceType === 'video'
    const isThere = isEntry || hasContent({ data: source })
    const item = isThere ? (kind?.mapper.map(isEntry ? data : source) ?? { id: sourceId }) : undefined
    return {
      key: isEntry ? `${name}/${id}` : `${sourceType}/${sourceId || id}`,
      collectRecordId: id,
      category: isEntry ? collectedEntry.map(data).type : undefined,
      collectTime: isEntry || (isKnown && item) ? storeTime : '',
      kind,
      item,
    }
  },
}

/** A list of collections, page by page. */
export const collectedList = (options: Pick<ListOptions<Collected>, 'request' | 'query' | 'pageSize'>) =>
  pagedList({ ...options, mapper: collected, key: ({ key }) => key })

/** The collections of one day, as far as they stand together. */
export interface CollectedDay {
  collectTime: string
  subCollectList: Collected[]
}

/**
 * Cuts the list into days, in its own order. What is no longer there is not shown, but has no date either: two
 * days of the same date around it stay apart.
 */
export function daysOf(list: readonly Collected[]): CollectedDay[] {
  const days: CollectedDay[] = []
  for (const one of list) {
    const last = lastOf(days)
    if (last?.collectTime === one.collectTime) last.subCollectList.push(one)
    else days.push({ collectTime: one.collectTime, subCollectList: [one] })
  }
  return days
    .map((day) => ({ ...day, subCollectList: day.subCollectList.filter(({ item }) => item) }))
    .filter(({ subCollectList }) => subCollectList.length > 0)
}
