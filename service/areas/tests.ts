import { allTests, type Test } from '../content/catalog.ts'
import { topicTags } from '../content/tags.ts'
import type { Call, Endpoints } from '../core/call.ts'
import { find, page } from '../core/lists.ts'
import { missing, refuse } from '../core/refusal.ts'
import { isBranching, testFor } from '../records/lessons.ts'
import { fairFrom, fileResult } from '../state/test_records.ts'
import type { TestRecord, World } from '../state/world.ts'

/** Questions have no list of their own: the test's id and the question's number make up their id. */
function questionsOf({ id, questions }: Test) {
  const idAt = (place: number) => (place < 0 ? null : id * 100 + place + 1)
  return questions.map(({ title, options, leadsTo }, place) => ({
    id: idAt(place),
    title,
    options,
    options_score: options.map((_option, score) => score),
    options_skip: options.map((_option, chosen) => idAt(leadsTo?.[chosen] ?? -1)),
  }))
}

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

/** How bad the answers are: from 0, the best, to 1. */
function shareOf(test: Test, choices: Record<string, unknown>): number {
  const questions = questionsOf(test)
  const answered = questions.filter(({ id }) => String(id) in choices)
  const chosen = ({ id }: { id: number | null }) => Number(choices[String(id)]) - 1
  const scores = answered.map((question) => question.options_score[chosen(question)])
  const ends = answered
    .map((question) => test.questions[questions.indexOf(question)]?.leadsTo?.[chosen(question)] ?? 0)
    .filter((place) => place < 0)
  // Where the answers lead through the test, only those on the way from the first question to an end are there.
  const isWhole = isBranching(test)
    ? ends.length > 0 && answered[0] === questions[0]
    : answered.length === questions.length
  if (answered.length === 0 || !isWhole || scores.includes(undefined)) refuse('请先完成全部题目')
  // There, the end says what they mean; elsewhere, how much of the highest possible score they reach.
  if (isBranching(test)) return (-Math.min(...ends) - 1) / 2
  const highest = answered.reduce((sum, { options }) => sum + options.length - 1, 0)
  const share = scores.reduce<number>((sum, score = 0) => sum + score, 0) / highest
  const single = answered.map(({ options }, place) => (scores[place] ?? 0) / (options.length - 1))
  // A sign that needs a doctor counts as if all answers were like it. Nobody is well of whom one is as bad as can be.
  const signs = single.filter((_share, place) => test.signs?.includes(place))
  return Math.max(share, ...signs, single.includes(1) ? fairFrom : 0)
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
      const test = find(allTests, call.number('test_activity_id'))
      return fileResult(world, call.user.id, test, shareOf(test, choicesOf(call)))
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
