/*
 * Checks how `windowRequest` merges real entries of the route tables with routed parameters, and
 * that keys are unique across the tables. Results go through `sent` first, which drops keys that
 * are `undefined`, as JSON has none.
 */
import { expect, test } from 'vitest'
import { emptyHeader } from './branch/empty_header'
import { searchClasslyHeader } from './branch/search_classly_header'
import { windowRequest } from './request'
import { popupTables, windowTables } from './tables'

const page = (path: string) => `widget://pages/${path}.html`
/** As it reaches the shell. */
const sent = (value: unknown) => JSON.parse(JSON.stringify(value))

test('a window and its frame both get the routed parameters', () => {
  expect(sent(windowRequest('empty_header_win', 'login', emptyHeader.login, { x: 1 }))).toEqual({
    name: 'login_win',
    url: page('header/empty_header_win'),
    animation: { type: 'movein', subType: 'from_bottom', duration: 300 },
    slidBackEnabled: false,
    pageParam: {
      x: 1,
      frame: { name: 'login_frm', url: page('login/login_frm'), pageParam: { status: '原本的类型', x: 1 } },
    },
  })
})

// One routed frame meets three in the table, so the second and third show what happens where the
// routed list has ended.
test('a routed frame group meets the frames of the table by position, and leaves the table as it was', () => {
  const before = sent(searchClasslyHeader)
  const { pageParam } = sent(
    windowRequest(
      'search_classly_header_win',
      'search_disease_result',
      searchClasslyHeader.search_disease_result,
      { b: 2, frameGroup: { preload: 1, frames: [{ pageParam: { a: 1, b: 1 } }] } },
    ),
  )
  expect(pageParam.b).toBe(2)
  expect(pageParam.headerContent.classlyNavList[2]).toEqual({ title: '药品', type: 'drug' })
  const { frames, ...group } = pageParam.frameGroup
  expect(group).toEqual({ name: 'search_disease_result_group', preload: 1 })
  // For the first frame, `b` is 1 in its own routed parameters and 2 in the common ones, and the
  // common one wins.
  expect(frames.map((frame: { pageParam: unknown }) => frame.pageParam)).toEqual([
    { tagClasslyType: 'sickness', a: 1, b: 2 },
    { tagClasslyType: 'symptom', b: 2 },
    { tagClasslyType: 'drug', b: 2 },
  ])
  expect(frames[1]).toMatchObject({
    name: 'search_symptom_result_frm',
    url: page('disease/search_disease_result_frm'),
    bgColor: '#fff',
  })
  // The tables live as long as the program, so a merge that wrote into them would leak into the
  // next opening.
  expect(sent(searchClasslyHeader)).toEqual(before)
})

test('no key stands in two tables, where the first would hide the second', () => {
  const keys = Object.values({ ...windowTables, ...popupTables }).flatMap(Object.keys)
  // A set drops duplicates, so it is smaller than the list once a key occurs twice.
  expect(new Set(keys).size).toBe(keys.length)
})
