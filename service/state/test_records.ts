import type { Test } from '../content/catalog.ts'
import type { TestRecord, World } from './world.ts'

/** From this share of the highest score on, a result is no longer a good one. */
export const fairFrom = 0.34

function resultOf({ title, results, warning }: Test, share: number): string {
  const [good, fair, poor] = results
  const [level, advice] =
    share < fairFrom ? ['状态良好', good] : share < 0.67 ? ['需要留意', fair] : ['建议就医', poor]
  const beneath = warning ? `<p><strong>${warning}</strong></p>` : ''
  return `<h4>${title}：${level}</h4><p>${advice}</p>${beneath}<p>测评结果仅供参考，不作为诊断依据。</p>`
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
