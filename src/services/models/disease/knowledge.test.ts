/*
 * Feeds raw records straight to the mappers for diseases, symptoms and drugs, and checks the
 * sections, facts, summaries and types that come out. Most of it turns on `field_data`, whose
 * Chinese headings are read differently by kind of entry.
 */
import { expect, test } from 'vitest'
import {
  commonEntryOf,
  diseaseDetail,
  entryOf,
  followedEntry,
  recommendedEntry,
  relatedEntry,
} from './knowledge'

const titlesOf = (rows: readonly { title: string }[]) => rows.map(({ title }) => title)

// Blank texts and headings foreign to the type are dropped, so 病因 is missing for a disease. The
// order is the mapper's own: 预防 is sent first but comes after 治疗.
test.each([
  ['a disease', '疾病', { 概述: ' ', 症状要点: ' <p>头晕</p>\n', 病因: '别处的' }, ['症状'], '<p>头晕</p>'],
  ['a symptom', '症状', { 诊断检查: '验血', 治疗: '别处的' }, ['诊断检查'], '验血'],
  ['something else', '人物', { 预防: '早睡', 治疗: '休息' }, ['治疗', '预防'], '休息'],
  ['an entry of blanks', '疾病', { 概述: ' ', 治疗: '　\n' }, [], undefined],
  // The service writes a record without fields as an empty list.
  ['an entry without texts', '症状', [], [], undefined],
])('the page of %s has the sections that say something', (_case, type, field_data, sections, first) => {
  const { tagList } = diseaseDetail.map({ type, field_data })
  expect(titlesOf(tagList)).toEqual(sections)
  expect(tagList[0]?.content).toBe(first)
})

test('the facts below a name are those that are known', () => {
  const factsOf = (kind: keyof typeof entryOf, field_data: object) =>
    titlesOf(entryOf[kind].map({ field_data }).basicInfoList)
  expect(factsOf('sickness', { 就诊科室: ' 内科 ', 别名: ' ' })).toEqual(['就诊科室：内科'])
  // 别名 is sent first, yet shown second and as 又名.
  expect(factsOf('symptom', { 别名: '头疼', 就诊科室: '神经内科' })).toEqual([
    '就诊科室：神经内科',
    '又名：头疼',
  ])
  expect(factsOf('drug', { 生产厂家: '南岭中药厂', 别名: '布洛芬' })).toEqual(['生产厂家：南岭中药厂'])
})

// A followed entry keeps the spaces of its text. A related one loses tags, bracketed words and the
// final full stop, and gives an empty summary rather than turning to 治疗.
test.each([
  ['followed', followedEntry, { 概述: ' ', 病因: ' 受凉 ', 治疗: '休息' }, ' 受凉 '],
  ['followed', followedEntry, { 治疗: '休息' }, ''],
  ['recommended, and no disease', recommendedEntry, { 适应症: '发热', 治疗: '每日一次' }, '每日一次'],
  ['found in its category', entryOf.drug, { 概述: ' ', 适应症: '发热' }, '发热'],
  ['related', relatedEntry, { 概述: '<p>高血压（HBP）是常见病。</p>' }, '高血压是常见病'],
  ['related', relatedEntry, { 概述: '<p>HBP</p>', 治疗: '休息' }, ''],
])('what is %s is summed up by a text of its own', (_case, mapper, field_data, summary) => {
  // Two cards read it under two names.
  expect(mapper.map({ type: '药品', field_data }).fieldData).toEqual({ summary, content: summary })
})

test.each([
  ['症状', 'symptom', 'symptom'],
  ['药品', 'drug', 'sickness'],
  ['人物', 'sickness', 'sickness'],
  [undefined, '', 'sickness'],
])(
  'the type %s reads "%s" among recommendations, and "%s" on a page of its own',
  (type, recommended, detail) => {
    // A drug keeps its own type only here; its detail page falls back to "sickness".
    expect(recommendedEntry.map({ type }).type).toBe(recommended)
    expect(diseaseDetail.map({ type }).type).toBe(detail)
    expect(followedEntry.map({ type }).type).toBe(type ?? '')
  },
)

test('a common entry stands for the disease that it names, not for its place in the list', () => {
  const sent = {
    id: 3,
    source_id: 21001,
    name: '高血压',
    image: '/i.png',
    image_url: '/u.png',
    is_attention: '1',
  }
  // The id is `source_id` 21001, not the row's 3, and "1" as text counts as followed.
  expect(commonEntryOf.sickness.map(sent)).toEqual({
    id: 21001,
    type: 'sickness',
    title: '高血压',
    logoUrl: '/u.png',
    isSub: true,
  })
  // A drug takes its logo from `image` instead of `image_url`, and 2 means not followed.
  expect(commonEntryOf.drug.map({ ...sent, is_attention: 2 })).toMatchObject({
    logoUrl: '/i.png',
    isSub: false,
  })
})
