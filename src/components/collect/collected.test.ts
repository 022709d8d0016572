/*
 * Feeds raw records through `collected.map` and, for the headings, on through `daysOf`. The tables
 * cover how records gather into days, which card each kind gets, and what remains where no card or
 * no source exists.
 */
import { expect, test } from 'vitest'
import { collected, daysOf, type Collected } from './collected'

/**
 * Months count from zero, so 4 is May. The times are local ones in seconds, and the expected dates
 * hold in whatever time zone the tests run.
 */
const may = new Date(2021, 4, 1, 9).getTime() / 1000
const june = new Date(2021, 5, 2, 23).getTime() / 1000

/** A collected course; without a time it is one that is no longer there. */
const course = (id: number, time?: number) => ({
  id: 900 + id,
  source_id: id,
  source_type: 'course',
  store_time: time ?? may,
  source: time === undefined ? null : { id, title: `课程${id}` },
})
const shown = (list: readonly Collected[]) =>
  daysOf(list).map(({ collectTime, subCollectList }) => [
    collectTime,
    subCollectList.map(({ item }) => item?.id),
  ])

test.each([
  ['neighbours share a day', [course(1, may), course(2, may + 60)], [['2021.05.01', [1, 2]]]],
  [
    'the same day apart stays apart',
    [course(1, may), course(2, june), course(3, may)],
    [
      ['2021.05.01', [1]],
      ['2021.06.02', [2]],
      ['2021.05.01', [3]],
    ],
  ],
  [
    'a film that no card shows has its day',
    [{ ...course(1, may), source_type: 'video' }],
    [['2021.05.01', [1]]],
  ],
  ['no time gives no date', [course(1, 0), course(2, 0)], [['', [1, 2]]]],
  [
    'what is gone shows neither row nor heading, and parts a day',
    [course(1, may), course(2), course(3, may)],
    [
      ['2021.05.01', [1]],
      ['2021.05.01', [3]],
    ],
  ],
  ['nothing', [], []],
])('%s', (_what, records, days) => {
  // Records are mapped first because a vanished course gets an empty date there. That empty day
  // parts its two neighbours in May before `daysOf` drops it.
  expect(shown(records.map((record) => collected.map(record)))).toEqual(days)
})

const film = (type: string) => ({ id: 5, source_id: 2, source_type: 'video', source: { id: 2, type } })

// `constructor` is a name that every plain object inherits, so a bare lookup in the table of kinds
// would find something for it.
test.each([
  ['a course', course(1, may), 'myHealthyCourseData'],
  ['an emergency', film('emergency'), 'selfSavePictrueData'],
  ['a film about a disease', film('encyclopedia'), 'videoData'],
  ['a film of another kind', film('other'), undefined],
  ['what no page knows', { ...course(1, may), source_type: 'constructor' }, undefined],
  ['a drug', { id: 7, type: '药品' }, 'showInfo'],
  ['an entry of another kind', { id: 7, type: '检查' }, undefined],
])('%s has its card, or a row without one', (_what, record, takes) => {
  const { kind, item } = collected.map(record)
  expect(kind?.takes).toBe(takes)
  // Without a kind the item is still an object with an id, which keeps the row from being taken
  // for a vanished one.
  expect(item).toBeDefined()
})

test('a drug keeps its maker and the Chinese characters of its overview', () => {
  // The summary loses its tags, the Latin letters with their brackets, and the punctuation; the
  // maker loses only the spaces around it.
  const fields = { 概述: '<p>高血压（HBP）是常见病，多见于老年人。</p>', 生产厂家: ' 南岭中药厂 ' }
  const record = { id: 7, name: '参松片', type: '药品', store_time: may, field_data: fields }
  expect(collected.map(record)).toMatchObject({
    collectRecordId: 7,
    category: 'drug',
    collectTime: '2021.05.01',
    item: {
      title: '参松片',
      factory: '南岭中药厂',
      fieldData: { summary: '高血压是常见病多见于老年人' },
    },
  })
})
