import { TakenTest } from '@/globalData/TakenTest'
import { watchRecord } from '@/packages/global-data'
import { homeClient } from '@/services/api/homeClient'
import { healthyTest } from '@/services/models/home/healthyTest/healthyTest'
import { pagedList } from './pagedList'

/** The service's health tests. Who comes back from one finds it marked as taken, and its result when they tap it. */
export function healthTests(query?: () => Record<string, unknown>) {
  const tests = pagedList({ request: homeClient.getHealthyTestList, mapper: healthyTest, query })
  watchRecord(TakenTest, () => tests.patch(TakenTest.val('id'), { isTest: 1 }))
  return tests
}
