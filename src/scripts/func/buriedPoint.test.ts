/*
 * Checks the usage reports by the query parameters of the http calls they cause, with a fake clock
 * deciding which day it is.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { testShell } from '#tests/support/test_shell'
import type { HttpOptions } from '@/packages/shell'
import { contentViewBuriedPoint, startBuriedPoint, startBuriedPointWithToday } from './buriedPoint'

const events = () =>
  testShell()
    .calls('http')
    .map(({ args }) => new URL((args[0] as HttpOptions).url).searchParams)

afterEach(() => vi.useRealTimers())

test('each start is reported, and the first one of a day once more', () => {
  // Never answers: a report is sent without anyone waiting for its outcome.
  testShell().use({ http: () => undefined })
  vi.useFakeTimers({ now: new Date(2026, 4, 1, 20) })
  const start = () => {
    startBuriedPoint()
    startBuriedPointWithToday()
    vi.advanceTimersByTime(1)
  }
  start()
  start()
  // Only eleven hours after the first start, but a new date: the calendar day counts, not 24
  // hours. Months count from 0, so this is 2 May.
  vi.setSystemTime(new Date(2026, 4, 2, 7))
  start()
  expect(events().map((query) => query.get('action_type'))).toEqual([
    'app_start',
    'app_start_uv',
    'app_start',
    'app_start',
    'app_start_uv',
  ])

  contentViewBuriedPoint('course', 12)
  vi.advanceTimersByTime(1)
  expect(Object.fromEntries(events().at(-1)!)).toMatchObject({
    action_type: 'view_content',
    action_context_source_type: 'course',
    action_context_source_id: '12',
    lanwei_client: 'app',
  })
})
