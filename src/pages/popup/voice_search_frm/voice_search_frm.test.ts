/*
 * Tests the voice search sheet against a fake recogniser, on a fake clock. The fake notes the
 * operations by name and keeps the callback that the sheet gives to record; a test then calls it
 * to play what the phone heard. The usual order is therefore to open, speak, report and let time
 * pass, since the sheet waits before it searches. The outcome is read from toasts, routes, the
 * button's label and the counted operations.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '#tests/support/mount'
import { carrying } from '#tests/support/native'
import { routes, toasts } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'
import { HistoryWordsInfo } from '@/globalData/HistoryWords'
import { KeyBackStatus } from '@/globalData/KeyBackStatus'
import { searchKeyWodsInfo } from '@/globalData/SearchWordInfo'
import type { HeardSpeech, ShellCallback, ShellError } from '@/packages/shell'
import { searchClasslyHeader } from '@/router/branch/search_classly_header'
import VoiceSearch from './index.vue'

const used = vi.fn<(operation: string) => void>()
const count = (operation: string) => used.mock.calls.filter(([each]) => each === operation).length
/**
 * Set when the sheet starts a recording and not cleared between tests, so a test has to speak
 * before it calls this.
 */
let hear: ShellCallback<HeardSpeech>

beforeEach(() => {
  vi.useFakeTimers()
  used.mockClear()
  testShell().restart({ fresh: true })
  const noting = (operation: string) => () => used(operation)
  testShell().use({
    nativeModule: carrying({
      iflyRecognition: {
        createUtility: noting('createUtility'),
        record: (_params, callback) => {
          used('record')
          hear = callback!
        },
        stopRecord: noting('stopRecord'),
        cancelRecord: noting('cancelRecord'),
      },
    }),
  })
})
afterEach(() => vi.useRealTimers())

const pass = (time: number) => vi.advanceTimersByTimeAsync(time)
const label = () => document.querySelector('.record')!.textContent!.trim()
const touch = (type: string) =>
  document.querySelector('.record')!.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true }))

async function open(searchType?: string) {
  testShell().use({ pageParam: () => ({ searchType }) })
  mount(VoiceSearch)
  await pass(0)
}

/**
 * Holds the button for exactly the 300 ms after which press starts the recording, then lets go.
 * The labels show the status going from underway to stop.
 */
async function speak() {
  touch('touchstart')
  await pass(300)
  expect(label()).toBe('松开结束')
  touch('touchend')
  await pass(0)
  expect(label()).toBe('识别中...')
}

const failed = { status: false }
// A known stage of the recording tells the user nothing unless it ended without words; an unknown
// one, here volume, gets the general complaint. A failed report without a message has nothing to
// tell, and the sheet goes on waiting.
test.each<[report: HeardSpeech | undefined, error: ShellError | undefined, told: string[], then: string]>([
  [{ status: true, eventType: 'recognize_start' }, undefined, [], '识别中...'],
  [{ status: true, eventType: 'record_end', wordStr: '' }, undefined, [], '识别中...'],
  [{ status: true, eventType: 'recognize_end' }, undefined, ['未识别到声音，请慢慢说~'], '长按开始'],
  [{ status: true, eventType: 'volume' }, undefined, ['未识别到声音'], '长按开始'],
  [undefined, { ...failed, msg: '网络异常' }, ['网络异常'], '长按开始'],
  [failed, undefined, [], '识别中...'],
])('after %j or the error %j the user is told %j', async (report, error, told, then) => {
  await open()
  await speak()
  touch('touchstart')
  await pass(400)
  // The second touch lasted 400 ms, beyond the 300 needed, yet press refuses it while the first is
  // still being understood.
  expect(count('record')).toBe(1)
  touch('touchend')

  hear(report, error)
  await pass(600)
  // A complaint goes through reset, which cancels the recording once, so the number of messages is
  // also that of cancellations.
  expect([toasts(), label(), count('cancelRecord')]).toEqual([told, then, told.length])
  if (told.length > 0) await speak()
  expect(routes()).toEqual([])
})

test.each([
  ['emergency', '急救'],
  ['self_rescue', '自救'],
  ['healthy_course', '健康课堂'],
  ['live_course', '直播'],
  ['news_information', '资讯'],
  ['video_encyclopedia', '疾病百科'],
  ['healthy_test', '健康测测'],
  [undefined, undefined],
])('what was understood last opens one search: about "%s" at its tab %s', async (searchType, title) => {
  const quicklySearchIndex = searchClasslyHeader.search_result.tabs.findIndex((tab) => tab.title === title)
  HistoryWordsInfo.val('historyWordsList', [{ word: '高血压' }, { word: '感冒' }])
  await open(searchType)
  await speak()
  hear({ status: true, wordStr: '高血' })
  await pass(400)
  // The first words would open the search after 500 ms. These come at 400 and start the wait anew,
  // so it opens at 900, once and with the longer words. The recognize_end that follows is ignored,
  // as words are already there.
  hear({ status: true, wordStr: '高血压' })
  hear({ status: true, eventType: 'recognize_end' })
  await pass(2000)
  expect(routes()).toEqual([
    ['/search_result', { searchWord: '高血压', ...(title && { quicklySearchIndex }) }],
  ])
  expect(searchKeyWodsInfo.val('keyWords')).toBe('高血压')
  expect(HistoryWordsInfo.val('historyWordsList')).toHaveLength(2)
  expect([toasts(), testShell().calls('closeFrame').length]).toEqual([[], 1])
})

test.each<[way: string, close: () => void]>([
  ['its cross', () => (page.getByRole('button', { name: '关闭' }).element() as HTMLElement).click()],
  ['the back key', () => KeyBackStatus.val('clickTime', 1)],
])('a sheet that was closed by %s neither listens nor searches', async (_way, close) => {
  await open()
  await speak()
  hear({ status: true, wordStr: '头痛' })
  expect(KeyBackStatus.val('canBack')).toBe(false)
  close()
  await pass(0)
  expect([count('cancelRecord'), KeyBackStatus.val('canBack')]).toEqual([1, true])
  // A late report: end has dropped the recogniser, so hear returns at once, and so does press for
  // the touch that follows.
  hear({ status: true, wordStr: '头痛' })
  touch('touchstart')
  await pass(2000)
  expect([routes(), count('record'), testShell().calls('closeFrame').length]).toEqual([[], 1, 1])
})

test.each(['touchend', 'touchcancel'])('a touch that ends by "%s" at once records nothing', async (end) => {
  await open()
  touch('touchstart')
  // Less than the 300 ms of a hold: letting go clears the timer, and the long wait afterwards
  // shows that it does not fire.
  await pass(200)
  touch(end)
  await pass(1000)
  expect([label(), count('record')]).toEqual(['长按开始', 0])
})

test('without the microphone the sheet closes, and asks for nothing else', async () => {
  const asked: string[] = []
  testShell().use({
    permission: (name) => ({ name, granted: false, undetermined: true }),
    requestPermission: (name, callback) => {
      asked.push(name)
      callback({ name, granted: false })
    },
  })
  await open()
  await pass(500)
  expect([asked, testShell().calls('closeFrame').length]).toEqual([['microphone'], 1])
})
