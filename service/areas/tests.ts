import { allTests, type Test } from '../content/catalog.ts'
import { topicTags } from '../content/tags.ts'
import { answers } from '../content/tests.ts'
import type { Call, Endpoints } from '../core/call.ts'
import { find, page } from '../core/lists.ts'
import { missing, refuse } from '../core/refusal.ts'
import { testFor } from '../records/lessons.ts'
import type { TestRecord, World } from '../state/world.ts'

/** Questions have no list of their own: the test's id and the question's number make up their id. */
const questionsOf = (test: Test) =>
  test.questions.map((title, index) => ({
    id: test.id * 100 + index + 1,
    title,
    options: answers,
    options_score: answers.map((_answer, score) => score),
    options_skip: answers.map(() => null),
  }))

/** The chosen options by question id; a form carries them as the text of a JSON record. */
function choicesOf(call: Call): Record<string, unknown> {
  const sent = call.fields.answer
  try {
    const read: unknown = typeof sent === 'string' ? JSON.parse(sent) : sent
    if (read && typeof read === 'object') return { ...read }
  } catch {
    // Falls through to the refusal below.
  }
  return refuse('请先完成全部题目')
}

function resultOf({ title, questions, results }: Test, score: number): string {
  const share = score / (questions.length * (answers.length - 1))
  const [good, fair, poor] = results
  const [level, advice] =
    share < 0.34 ? ['状态良好', good] : share < 0.67 ? ['需要留意', fair] : ['建议就医', poor]
  return `<h3>${title}：${level}</h3><p>${advice}</p><p>测评结果仅供参考，不作为诊断依据。</p>`
}

export function tests(world: World): Endpoints {
  const show = (call: Call) => {
    const test = testFor(world, call.user)
    return (record: TestRecord) => ({
      ...record,
      test_activity: test(find(allTests, record.test_activity_id)),
    })
  }
  const own = (call: Call) => world.testRecords.filter(({ user_id: user }) => user === call.user.id)

  return {
    'GET test-activity': (call) => {
      const topic = topicTags.first(call.number('topic_tag_id'))
      const list = allTests.filter((test) => !topic || test.topic === topic.name)
      return page(call, list, testFor(world, call.visitor))
    },
    'GET test-activity/detail': (call) => testFor(world, call.visitor)(find(allTests, call.number('id'))),
    'GET test-activity/question': (call) => {
      const list = questionsOf(find(allTests, call.number('test_activity_id')))
      return { list, total: list.length }
    },
    'POST test-activity/answer-record': (call) => {
      const { user } = call
      const test = find(allTests, call.number('test_activity_id'))
      const choices = choicesOf(call)
      const scores = questionsOf(test).map(
        ({ id, options_score: options }) => options[Number(choices[id]) - 1],
      )
      if (scores.includes(undefined)) refuse('请先完成全部题目')
      const score = scores.reduce<number>((sum, one) => sum + (one ?? 0), 0)
      const record = {
        id: 65_001 + world.testRecords.length,
        user_id: user.id,
        test_activity_id: test.id,
        result: resultOf(test, score),
        created_time: world.now(),
        updated_time: world.now(),
      }
      world.testRecords.unshift(record)
      world.marks.set('test', user.id, test.id, true)
      return record
    },
    'GET test-activity/answer-record/detail': (call) => {
      const id = call.number('id')
      // The card of a test that was taken opens the result by the test's id.
      const record = own(call).find((one) => one.id === id || one.test_activity_id === id)
      return show(call)(record ?? missing())
    },
    'GET auth/user/test-activity': (call) => page(call, own(call), show(call)),
  }
}
