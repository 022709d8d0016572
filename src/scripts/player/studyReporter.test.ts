import { beforeEach, expect, test, vi } from 'vitest'
import { publicClient } from '@/services/api/publicClient'
import { createStudyReporter } from './studyReporter'

const lesson = { id: 7, recordFootprint: true, recordFootprintType: 'section' }
const answers: (() => void)[] = []
const send = vi.spyOn(publicClient, 'recordResourceFootprint')
const progress = () => send.mock.calls.map(([fields]) => fields?.progress)
const answer = async () => {
  answers.shift()?.()
  await vi.waitFor(() => Promise.resolve())
}

beforeEach(() => {
  answers.length = 0
  send
    .mockReset()
    .mockImplementation(
      () => new Promise((resolve) => answers.push(() => resolve({ code: 200, message: '', data: null }))),
    )
})

test('every thirtieth update is reported, with what was played cut to hundredths', async () => {
  const report = createStudyReporter()
  for (let update = 1; update <= 61; update += 1) {
    report(lesson, {
      type: 'timeupdate',
      currentTime: update === 31 ? 29 : 59.99,
      duration: update === 31 ? 100 : 60,
    })
    if (update === 31) await answer()
  }
  expect(progress()).toEqual([0.29, 0.99])
  expect(send.mock.calls[0]).toEqual([{ type: 'section', course_section_id: 7, progress: 0.29 }])
})

test('while a report is on its way only the end waits for its turn', async () => {
  const report = createStudyReporter()
  report(lesson, { type: 'pause', currentTime: 99, duration: 100 })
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
  expect(progress()).toEqual([0])
})
