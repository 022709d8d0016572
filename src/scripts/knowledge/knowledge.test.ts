/*
 * Drives `openKnowledge` and `markKnowledge` through the test shell and reads back the routes,
 * toasts and HTTP calls. The second test marks one drug and then takes the mark back on the same
 * object, so its second call depends on the flag that the first one set. The shell is restarted
 * before each test, as the assertions count toasts and calls from zero.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { doubleTapOver } from '#tests/support/double_tap'
import { routes, toasts } from '#tests/support/outcome'
import { serve } from '#tests/support/serve'
import { testShell } from '#tests/support/test_shell'
import type { HttpOptions } from '@/packages/shell'
import { markKnowledge, openKnowledge, type MarkName } from './knowledge'

beforeEach(() => testShell().restart())

test('each kind opens its own page, and what is none opens nothing', () => {
  // `toString` is a property that plain objects inherit, so a bare lookup by name would find
  // something for it.
  for (const type of ['疾病', 'symptom', '药品', '人物', 'toString', '']) openKnowledge(type, 7)
  expect(routes()).toEqual([
    ['/disease_detail', { id: 7, type: 'sickness' }],
    ['/disease_detail', { id: 7, type: 'symptom' }],
    ['/drug_detail', { id: 7 }],
  ])
})

test.each<[MarkName, object]>([
  ['follow', { source_type: 'drug', source_id: '7', name: '布洛芬' }],
  ['praise', { source_type: 'drug', source_id: '7' }],
  ['collect', { source_type: 'drug', source_id: '7' }],
])('%s is sent with the name, and taken back as the service wants it', async (name, undone) => {
  serve(() => ({}))
  const drug = { id: 7, type: 'drug', title: '布洛芬', isSub: false, isPraise: false, isStore: false }
  const sent = () =>
    testShell()
      .calls('http')
      .map(({ args }) => args[0] as HttpOptions)

  markKnowledge(name, drug, { sign: '!', apply: (change) => Object.assign(drug, change) })
  await vi.waitFor(() => expect(toasts()).toHaveLength(1))
  expect(sent()[0]?.data?.values).toMatchObject({ source_type: 'drug', source_id: 7, name: '布洛芬' })

  await doubleTapOver()
  markKnowledge(name, drug, { apply: (change) => Object.assign(drug, change) })
  await vi.waitFor(() => expect(toasts()).toHaveLength(2))
  const query = Object.fromEntries(new URL(sent()[1]?.url ?? '').searchParams)
  // A query string turns the id 7 into text, and `toEqual` takes an undefined `name` for an absent
  // one.
  expect({ source_type: query.source_type, source_id: query.source_id, name: query.name }).toEqual(undone)
  expect(drug).toMatchObject({ isSub: false, isPraise: false, isStore: false })
})
