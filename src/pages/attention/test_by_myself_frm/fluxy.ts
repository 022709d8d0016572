import { shallowRef } from 'vue'
import { listOf, Mappable, type Id } from '@/packages/mappable'
import { loadedRecord } from '@/scripts/list/loadedRecord'
import { sensorsAnalytics } from '@/scripts/tool/sensorsAnalytics'
import { healthCircleClient } from '@/services/api/healthCircleClient'
import { healthyTest } from '@/services/models/home/healthyTest/healthyTest'
import { testQuestion } from '@/services/models/home/healthyTest/testQuestion'
import { answering, type Answering } from './answering'

const questionList = new Mappable({ list: listOf(testQuestion) })

/** A health test with its questions, which make up one thing to load. */
export function healthTest(id: Id) {
  const answers = shallowRef<Answering>()
  const test = loadedRecord({
    request: () => healthCircleClient.getTestQuestionDetail({ id }),
    mapper: healthyTest,
    onLoad: ({ title }) =>
      sensorsAnalytics.track('healthTest', {
        health_test_id: id,
        health_test_name: title,
        health_test_type: 'detail',
      }),
  })
  const questions = loadedRecord({
    request: () => healthCircleClient.getTestQuestionList({ test_activity_id: id }),
    mapper: questionList,
  })

  return {
    answers,
    record: {
      get value() {
        return answers.value
      },
      get loading() {
        return test.loading || questions.loading
      },
      get failed() {
        return test.failed ?? questions.failed
      },
      /** Loads only what is missing: a user who has to log in again to send the answers still has them. */
      async refresh() {
        await Promise.all([test, questions].map((part) => part.value ?? part.refresh()))
        if (test.value && questions.value) answers.value ??= answering(test.value.mode, questions.value.list)
      },
    },
  }
}
