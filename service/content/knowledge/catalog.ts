import { pick } from '../../core/lists.ts'
import { TagTree } from '../tags.ts'
import { drugs } from './drugs.ts'
import { type Kind, sectionsOf } from './sections.ts'
import { sicknesses } from './sicknesses.ts'
import { symptoms } from './symptoms.ts'
import { readTable } from '../../core/table.ts'

const packs: [form: RegExp, art: string][] = [
  [/片|胶囊/, 'tablets'],
  [/颗粒|散|贴/, 'sachet'],
  [/膏|乳胶/, 'tube'],
]
const packOf = (drug: string): string => packs.find(([form]) => form.test(drug))?.[1] ?? 'bottle'

/** One kind of entries and the tree of its categories. */
function shelf(kind: Kind, firstId: number, text: string) {
  const groups = readTable(text)
  const tree = new TagTree(
    firstId + 500,
    groups.map(({ path }) => path),
  )
  const categories = groups.map(({ path, facts }) => {
    const name = path.at(-1) ?? ''
    return { id: tree.tags.findLast((tag) => tag.name === name)?.id ?? 0, name, facts }
  })
  const entries = groups
    .flatMap(({ facts: [arts = ''], rows }, group) =>
      rows.map((cells, place) => ({
        cells,
        category: pick(categories, group),
        art: kind === 'drug' ? packOf(cells[0] ?? '') : pick(arts.split('、'), place),
      })),
    )
    .map(({ cells, category, art }, index) => {
      const id = firstId + index
      const [name = '', ...facts] = cells
      return {
        id,
        kind,
        name,
        /** Its other names; of a drug, what it is for. */
        keywords: facts[kind === 'drug' ? 1 : 0] ?? '',
        summary: facts[kind === 'drug' ? 0 : 1] ?? '',
        category,
        art,
        sections: sectionsOf(kind, { cells, category, art, id }),
        /**
         * What a search finds it by: never the side effects of a drug, nor who must not take it, nor the signs of danger
         * that many diseases and symptoms share.
         */
        words: cells.slice(0, kind === 'drug' ? 3 : 6).join(),
      }
    })
  return { tree, categories, entries }
}

export const shelves = {
  sickness: shelf('sickness', 21_001, sicknesses),
  symptom: shelf('symptom', 22_001, symptoms),
  drug: shelf('drug', 23_001, drugs),
}
export const allEntries = Object.values(shelves).flatMap(({ entries }) => entries)
export type Entry = (typeof allEntries)[number]

/** What stands around the substance in the name of a drug. */
const prefix = /^(小儿|盐酸|磷酸|苯磺酸)/
const suffix =
  /(缓释|肠溶|咀嚼|口服|滴眼)?(胶囊|片|颗粒|散|糖浆|[溶悬]液|混悬液|滴眼液|注射液|[滴洗]剂|[乳软]膏)$/

/** What texts and people call each disease and symptom: 腹泻 and 拉肚子. A drug goes by its substance. */
export const entryNames: string[][] = allEntries.map(({ kind, name, keywords }) =>
  kind === 'drug'
    ? [name.replace(prefix, '').replace(suffix, '')]
    : [name, ...keywords.split('、').filter(Boolean)],
)

/** What the quick search shows first. */
const common: Record<Kind, string> = {
  sickness:
    '高血压 糖尿病 脂肪肝 颈椎病 失眠 慢性胃炎 痛风 过敏性鼻炎 湿疹 甲状腺结节 流行性感冒 偏头痛 腰椎间盘突出 慢性阻塞性肺疾病',
  symptom: '头痛 发热 咳嗽 胸闷 腹泻 便秘 乏力 心悸 腰痛 恶心呕吐 皮肤瘙痒 耳鸣',
  drug: '布洛芬缓释胶囊 蒙脱石散 氯雷他定片 口服补液盐散 奥美拉唑肠溶胶囊 小儿布洛芬混悬液 聚维酮碘溶液 人工泪液滴眼液',
}
export const commonOf = (kind: Kind): Entry[] =>
  common[kind].split(' ').flatMap((name) => shelves[kind].entries.find((entry) => entry.name === name) ?? [])

/** The three kinds by turns, each entry once. */
export const recommended: Entry[] = Array.from({ length: 25 }, (_, index) =>
  pick(Object.values(shelves)[index % 3]?.entries ?? [], index * 5 + 2),
)

/** What the account of the README follows from the start. */
export const followedAtFirst: Entry[] = [
  ...shelves.drug.entries.slice(4, 6),
  ...shelves.symptom.entries.slice(0, 1),
  ...shelves.sickness.entries.filter((_, index) => index % 9 === 0).slice(0, 11),
]

/** What it has collected of them. */
export const collectedAtFirst: Entry[] = [
  ...shelves.sickness.entries.slice(3, 7),
  ...shelves.symptom.entries.slice(2, 4),
  ...shelves.drug.entries.slice(1, 4),
]
