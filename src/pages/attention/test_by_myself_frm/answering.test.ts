/*
 * Replays lists of taps against answering and compares what is asked, whether it can be sent, and
 * the collected answers. No page is mounted, since the state lives in plain refs.
 */
import { expect, test } from 'vitest'
import { testQuestion } from '@/services/models/home/healthyTest/testQuestion'
import { answering } from './answering'

/**
 * The further arguments are where each option leads, by its place; an option beyond them has no
 * entry and ends the test.
 */
const question = (id: number, ...next: unknown[]) =>
  testQuestion.map({ id, title: `题${id}`, options: ['甲', '乙', '丙'], options_skip: next })

/**
 * The options of question 1 lead to 2, to 9 (which the test lacks) and nowhere. Those of 2 lead back to 1, or end
 * the test by 0 or null.
 */
const questions = [question(1, 2, 9), question(2, 1, 0, null)]

// Taps are pairs of place on the screen and option, both from 0, while answers count from 1. In
// the case of the question met twice, [0, 0] leads to 2, [1, 0] back to 1, and [2, 2] ends there:
// question 1 is first answered with 1, then with 3, and 3 is kept.
test.each<[string, string, [place: number, choice: number][], (number | string)[], object]>([
  ['all at once', 'sequence', [], [1, 2, 'dim'], {}],
  ['all but one answered', 'sequence', [[1, 2]], [1, 2, 'dim'], { 2: 3 }],
  [
    'all answered, one of them anew',
    'sequence',
    [
      [1, 2],
      [0, 0],
      [1, 0],
    ],
    [1, 2, 'active'],
    { 1: 1, 2: 1 },
  ],
  ['one after the other', 'skip', [[0, 0]], [1, 2, 'dim'], { 1: 1 }],
  ['an end without an entry', 'skip', [[0, 2]], [1, 'active'], { 1: 3 }],
  [
    'an end at 0, after which nothing reacts',
    'skip',
    [
      [0, 0],
      [1, 1],
      [1, 0],
      [0, 1],
    ],
    [1, 2, 'active'],
    { 1: 1, 2: 2 },
  ],
  [
    'an answered question is fixed',
    'skip',
    [
      [0, 0],
      [0, 2],
    ],
    [1, 2, 'dim'],
    { 1: 1 },
  ],
  [
    'a question met twice, whose later answer counts',
    'skip',
    [
      [0, 0],
      [1, 0],
      [2, 2],
    ],
    [1, 2, 1, 'active'],
    { 1: 3, 2: 1 },
  ],
  ['a question that is not there leaves the choice open', 'skip', [[0, 1]], [1, 'dim'], { 1: 2 }],
  ['an unknown way of asking', 'other', [[0, 0]], ['dim'], {}],
])('the test goes on as its answers say: %s', (_case, mode, taps, shown, answers) => {
  const run = answering(mode, questions)
  for (const tap of taps) run.choose(...tap)
  const button = run.canSubmit.value ? 'active' : 'dim'
  expect([...run.asked.value.map(({ question: { id } }) => id), button]).toEqual(shown)
  expect(run.answers()).toEqual(answers)
  // Restarting must drop the answers and with them the permission to send, whatever was tapped
  // before.
  run.restart()
  expect([run.answers(), run.canSubmit.value]).toEqual([{}, false])
})

// "Every question has a choice" holds for an empty list too, so emptiness needs its own check.
test.each(['sequence', 'skip'])('a %s test without questions can never be sent', (mode) => {
  expect(answering(mode, []).canSubmit.value).toBe(false)
})
