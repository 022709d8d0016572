import {
  from,
  id,
  listOf,
  made,
  Mappable,
  recordIn,
  text,
  textIn,
  texts,
  type Field,
  type ViewOf,
} from '@/packages/mappable'
import { isOwnName } from '@/packages/utils/ownEntry'
import { readsAs, type Loose } from '@/packages/utils/readsAs'
import { flag } from '@/services/models/fields'
import { getOssVideoFirstFramePicture } from '@/services/models/videoPicture'

/** What the service keeps of each kind, by its own names for the texts. */
const kinds = {
  sickness: {
    name: '疾病',
    sections: ['概述', '症状要点', '治疗', '预防', '常见并发症'],
    facts: ['就诊科室', '别名'],
  },
  symptom: {
    name: '症状',
    sections: ['概述', '病因', '预防', '诊断检查'],
    facts: ['就诊科室', '别名'],
  },
  drug: {
    name: '药品',
    sections: ['概述', '适应症', '用法用量', '不良反应', '禁忌'],
    facts: ['生产厂家'],
  },
}
export type KnowledgeKind = keyof typeof kinds

/** What users read in place of the service's name for a text. */
const titles = new Map([
  ['症状要点', '症状'],
  ['别名', '又名'],
])
const titleOf = (key: string) => titles.get(key) ?? key

const kindCalled = (name: unknown) =>
  (Object.keys(kinds) as KnowledgeKind[]).find((kind) => kinds[kind].name === name)

/** The kind by the service's name for it, or by ours. */
export const kindOf = (name: string): KnowledgeKind | undefined =>
  isOwnName(kinds, name) ? name : kindCalled(name)

/** The texts as the service sends them: an editor who has nothing to say leaves a blank. */
function textsOf(fields: unknown) {
  const sent = (recordIn(fields) ?? {}) as Record<string, unknown>
  const read = (key: string) => textIn(sent[key]) ?? ''
  return { read, filled: (keys: readonly string[]) => keys.filter((key) => read(key).trim()) }
}

/** A film or a recording. */
const medium = new Mappable({
  id,
  fileUrl: text,
  /** The titles of the sections that it belongs to, joined by commas. */
  bindFieldNames: text,
  videoUrl: made((_none, { file_url: url }) => [getOssVideoFirstFramePicture(url as string | null)]),
})
export type Medium = ViewOf<typeof medium>

interface Shape<Type> {
  type: Field<Type>
  /** The texts of which the first that isn't blank is the summary; those of its kind unless told. */
  summary?: readonly string[]
  /** Keeps nothing of the summary but its Chinese characters. */
  bare?: boolean
}

const foreign = /[^\u4e00-\u9fa5]/g

/**
 * The mapper of diseases, symptoms and drugs. Some lists read `name` and `fieldData.summary`, others `title` and
 * `fieldData.content`: a record has both.
 */
const knowledge = <Type extends string>({ type, summary, bare }: Shape<Type>) => {
  const kindIn = (view: Record<string, unknown>) => kinds[kindOf(String(view.type)) ?? 'sickness']
  return new Mappable({
    id,
    name: text,
    title: from('name', text),
    type,
    category: text,
    /** Who makes a drug. */
    factory: from(
      'field_data',
      made((fields) => textsOf(fields).read('生产厂家').trim()),
    ),
    imgUrls: texts,
    mediaUrls: listOf(medium),
    isSub: from('is_attention', flag),
    isPraise: flag,
    isStore: flag,
    fieldData: made(function (fields) {
      const { read, filled } = textsOf(fields)
      const first = read(filled(summary ?? kindIn(this).sections)[0] ?? '')
      const shown = bare ? first.replace(foreign, '') : first
      return { summary: shown, content: shown }
    }),
    /** The sections that have something to say. */
    tagList: made(function (_none, { field_data: fields }) {
      const { read, filled } = textsOf(fields)
      return filled(kindIn(this).sections).map((key) => ({ title: titleOf(key), content: read(key).trim() }))
    }),
    basicInfoList: made(function (_none, { field_data: fields }) {
      const { read, filled } = textsOf(fields)
      return filled(kindIn(this).facts).map((key) => ({ title: `${titleOf(key)}：${read(key).trim()}` }))
    }),
  })
}

const always = <Kind extends KnowledgeKind>(kind: Kind): Field<Kind> => made(() => kind, kind)
/** What is no symptom is a disease. */
const told = made((name) => (name === kinds.symptom.name ? 'symptom' : 'sickness'), 'sickness')

/** An entry where one kind is asked for: in its categories, in a search, on the page of a drug. */
export const entryOf = {
  sickness: knowledge({ type: always('sickness') }),
  symptom: knowledge({ type: always('symptom') }),
  drug: knowledge({ type: always('drug') }),
}
/** The disease or symptom of a page of its own. */
export const diseaseDetail = knowledge({ type: told })
/** What lists show beside a disease. */
export const relatedEntry = knowledge({ type: told, summary: ['概述'], bare: true })
export const recommendedEntry = knowledge({
  type: made((name): KnowledgeKind | '' => (name ? (kindCalled(name) ?? 'sickness') : ''), ''),
  summary: kinds.sickness.sections,
})
/** Its type is whatever the service says: only what is a disease, symptom or drug can be opened. */
export const followedEntry = knowledge({ type: text, summary: ['概述', '病因', '预防'] })
/** On the pages where users manage what they follow. */
export const keptEntry = knowledge({ type: text, summary: ['概述'] })
export const collectedEntry = knowledge({
  type: made((name): KnowledgeKind | '' => kindCalled(name) ?? '', ''),
  summary: ['概述'],
  bare: true,
})

export type Knowledge = ViewOf<typeof followedEntry>
export type Section = Knowledge['tagList'][number]

/**
 * An entry in the lists of common diseases, symptoms and drugs. It has an id of its own there; `id` is that of
 * the disease, symptom or drug itself.
 */
const common = <Kind extends KnowledgeKind>(kind: Kind, picture: string) =>
  new Mappable({
    id: from('source_id', id),
    type: always(kind),
    title: from('name', text),
    logoUrl: from(picture, text),
    isSub: from(
      'is_attention',
      made((state) => readsAs(state as Loose, 1)),
    ),
  })
export const commonEntryOf = {
  sickness: common('sickness', 'image_url'),
  symptom: common('symptom', 'image_url'),
  drug: common('drug', 'image'),
}
export type CommonEntry = ViewOf<(typeof commonEntryOf)[KnowledgeKind]>
