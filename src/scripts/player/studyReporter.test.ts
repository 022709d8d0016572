/*
 * Checks which moments of a lesson become requests, with what progress, and in whose name. The
 * service is replaced by a mock whose promises stay open until a test calls answer(), so a test
 * decides how long a report is on its way. What was sent is read back from the calls of the mock.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { UserToken } from '@/globalData/UserToken'
import { publicClient } from '@/services/api/publicClient'
import { createStudyReporter } from './studyReporter'

/**
 * The reporter tells lessons apart by object identity, so passing this same object continues one
 * lesson, and a copy opens it anew.
 */
const lesson = { id: 7, recordFootprint: true, recordFootprintType: 'section' }
const answers: (() => void)[] = []
const send = vi.spyOn(publicClient, 'recordResourceFootprint')
const progress = () => send.mock.calls.map(([fields]) => fields?.progress)
/**
 * Settles the oldest open request, then gives the reporter time to clear it and send what waits.
 */
const answer = async () => {
  answers.shift()?.()
  await vi.waitFor(() => Promise.resolve())
}

beforeEach(() => {
  UserToken.val('userId', '1')
  answers.length = 0
  send
    .mockReset()
    .mockImplementation(
      () => new Promise((resolve) => answers.push(() => resolve({ code: 200, message: '', data: null }))),
    )
})

test('every thirtieth update is reported, with what was played cut to hundredths', async () => {
  const report = createStudyReporter()
  report(lesson, { type: 'play', currentTime: 15, duration: 100 })
  await answer()
  // The count starts at 30, so thirty updates pass and the 31st is due. The step from 0.15 to 0.29
  // is below a fifth, so only the count can send it.
  for (let update = 1; update <= 61; update += 1) {
    report(lesson, {
      type: 'timeupdate',
      currentTime: update <= 31 ? 29 : 29.99,
      duration: update <= 31 ? 100 : 60,
    })
    // Without this answer the request would still be open, and the later update would be dropped.
    if (update === 31) await answer()
  }
  expect(progress()).toEqual([0.15, 0.29, 0.49])
  expect(send.mock.calls[1]).toEqual([{ type: 'section', course_section_id: 7, progress: 0.29 }])
})

test('so is each further fifth, since a short lesson is left before its turn comes', async () => {
  const report = createStudyReporter()
  // Each quarter second adds 0.025. The steps of a fifth are complete at 2 and 4 seconds, well
  // before thirty updates have passed.
  for (let quarters = 0; quarters <= 20; quarters += 1) {
    report(lesson, { type: quarters ? 'timeupdate' : 'play', currentTime: quarters / 4, duration: 10 })
    await answer()
  }
  expect(progress()).toEqual([0, 0.2, 0.4])
})

test('a lesson that plays on is filed for nobody but who has started it', async () => {
  const report = createStudyReporter()
  const pause = { type: 'pause', currentTime: 50, duration: 100 }
  report(lesson, pause)
  // This end waits behind the pause and carries user 1, so it is discarded when its turn comes
  // after the change of user.
  report(lesson, { type: 'ended' })
  UserToken.val('userId', '2')
  // What was to follow is not sent in the name of the next one either.
  await answer()
  report(lesson, { type: 'ended' })
  expect(progress()).toEqual([0.5])
  // Opened again, it is the next one's.
  report({ ...lesson }, pause)
  expect(progress()).toEqual([0.5, 0.5])
})

test('what a visitor has started is theirs after the login', async () => {
  UserToken.val('userId', '')
  const report = createStudyReporter()
  report(lesson, { type: 'play' })
  await answer()
  UserToken.val('userId', '2')
  // The empty user id is filled at the next moment of the same lesson, so the end goes out as user
  // 2's.
  report(lesson, { type: 'ended' })
  expect(progress()).toEqual([0, 1])
})

test('while a report is on its way only the end waits for its turn', async () => {
  const report = createStudyReporter()
  report(lesson, { type: 'pause', currentTime: 99, duration: 100 })
  // Dropped, not queued: a request is open and this is not the end.
  report(lesson, { type: 'play', currentTime: 50, duration: 100 })
  report(lesson, { type: 'ended' })
  expect(progress()).toEqual([0.99])
  await answer()
  await vi.waitFor(() => expect(progress()).toEqual([0.99, 1]))
})

test('without a known length there is no progress, and without the wish no report', () => {
  const report = createStudyReporter()
  report({ id: 8 }, { type: 'ended' })
  report(lesson, { type: 'play', currentTime: 3 })
  // The lesson without recordFootprint sends nothing, and a missing duration gives 0 instead of a
  // division by zero.
  expect(progress()).toEqual([0])
})
