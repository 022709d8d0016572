import { from, id, made, Mappable, or, recordIn, text, type Id, type ViewOf } from '@/packages/mappable'
import { dateOf } from '@/services/models/dates'
import { healthyTest, type HealthyTest } from '@/services/models/home/healthyTest/healthyTest'

const dateAndTime = dateOf('YYYY-MM-DD HH:mm')

/** A field of the test that was answered, which may be gone. */
const ofTest = <Name extends keyof HealthyTest>(name: Name, fallback: HealthyTest[Name]) =>
  from(
    'test_activity',
    made((test) => (recordIn(test) ? healthyTest.map(test)[name] : null), fallback),
  )

/** One result among those that the user has had. */
export const myTestRecord = new Mappable({
  id,
  userId: or<Id>(0),
  testActivityId: or<Id>(0),
  testTitle: ofTest('title', ''),
  testSummary: ofTest('summary', ''),
  testQuestionNum: ofTest('questionNum', 0),
  testImage: ofTest('logoUrl', ''),
  result: text,
  createdTime: dateAndTime,
  updatedTime: dateAndTime,
})
export type TestRecord = ViewOf<typeof myTestRecord>
