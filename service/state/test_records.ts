import type { Test } from '../content/catalog.ts'
import type { TestRecord, World } from './world.ts'

/** From these shares of the highest score on, a result is only fair, or poor. */
export const fairFrom = 1 / 3
const poorFrom = 2 / 3

function resultOf({ title, headlines, results, warning }: Test, share: number): string {
  const level = share < fairFrom ? 0 : share < poorFrom ? 1 : 2
  const headline = (headlines ?? ['状态良好', '需要留意', '建议就医'])[level]
  const beneath = warning ? `<p><strong>${warning}</strong></p>` : ''
  return `<h4>${title}：${headline}</h4><p>${results[level]}</p>${beneath}<p>测评结果仅供参考，不作为诊断依据。</p>`
}

/** Files the result of a test for a user. */
export function fileResult(world: World, user: number, test: Test, share: number, time = world.now()) {
  const record: TestRecord = {
    id: 65_001 + world.testRecords.length,
    user_id: user,
    test_activity_id: test.id,
    result: resultOf(test, share),
    created_time: time,
    updated_time: time,
  }
  world.testRecords.unshift(record)
  world.marks.set('test', user, test.id, true)
  return record
}
