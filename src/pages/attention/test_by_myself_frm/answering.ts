import { computed, shallowRef } from 'vue'
import { lastOf } from '@/packages/utils/lastOf'
import type { TestQuestion } from '@/services/models/home/healthyTest/testQuestion'

/** A question on the screen, and the place of the chosen option. */
export interface Asked {
  question: TestQuestion
  choice?: number
}

/**
 * The questions that the user sees, and the answers given. "sequence" asks all at once, "skip" one after the other: there
 * each option leads to the next question or ends the test.
 */
export function answering(mode: string, questions: readonly TestQuestion[]) {
  const isBranching = mode === 'skip'
  const first = () =>
    isBranching ? questions.slice(0, 1) : mode === 'sequence' ? questions : ([] as TestQuestion[])
  const start = (): readonly Asked[] => first().map((question) => ({ question }))
  const asked = shallowRef(start())

  const nextOf = ({ question, choice = -1 }: Asked) => question.optionsSkip[choice]
  const canSubmit = computed(() => {
    const last = lastOf(asked.value)
    if (!last) return false
    if (isBranching) return last.choice !== undefined && !nextOf(last)
    return asked.value.every(({ choice }) => choice !== undefined)
  })

  return {
    asked,
    canSubmit,
    /** The number of the chosen option by question. One that was met twice counts with its later answer. */
    answers: () =>
      Object.fromEntries(
        asked.value.flatMap(({ question, choice }) =>
          choice === undefined ? [] : [[question.id, choice + 1] as const],
        ),
      ),
    choose(place: number, choice: number) {
      if (isBranching && (canSubmit.value || place !== asked.value.length - 1)) return
      const now = asked.value.map((entry, at) => (at === place ? { ...entry, choice } : entry))
      const next = isBranching ? nextOf(now[place]!) : undefined
      const follower = next ? questions.find(({ id }) => String(id) === String(next)) : undefined
      asked.value = follower ? [...now, { question: follower }] : now
    },
    restart: () => void (asked.value = start()),
  }
}
export type Answering = ReturnType<typeof answering>
