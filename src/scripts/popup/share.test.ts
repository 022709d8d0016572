/*
 * Runs shareTo on a test shell whose http call returns a fixed record, with the share service
 * replaced by a stub that reports whatever outcome the test has set. Each case then checks what
 * was passed on, the toast and the callback.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { testShell } from '#tests/support/test_shell'
import { shareTo } from './share'

/**
 * The mock below is hoisted above this line, which works because its functions read these two only
 * when a share happens.
 */
const shared = vi.fn()
let outcome: boolean

vi.mock('@/scripts/service/shareService', () => ({
  shareImage: {},
  shareNews: {
    share: (...args: unknown[]) => {
      // The last argument is the callback, so it is left out of what is compared and called at
      // once with the outcome.
      shared(...args.slice(0, -1))
      ;(args.at(-1) as (ok: boolean) => void)(outcome)
    },
  },
}))

const toasts = () =>
  testShell()
    .calls('toast')
    .map(({ args }) => (args[0] as { msg: string }).msg)

const data = {
  url: 'https://example.com/a',
  title: '护心',
  summary: '三件事',
  image: { s: 'small', o: 'whole' },
}

beforeEach(() => {
  testShell().restart()
  shared.mockClear()
  testShell().use({
    http: (_options, answer) => setTimeout(() => answer({ statusCode: 200, body: { code: 200, data } })),
  })
})

test.each([
  [true, '分享成功', 1],
  [false, '分享失败', 0],
])('the user hears how a share went, and only a success counts', async (ok, toast, counted) => {
  outcome = ok
  const onShared = vi.fn()
  await shareTo({ shareType: 'wx' }, 'dynamic', 1, { onShared })
  expect(shared).toHaveBeenCalledWith('wx', data.url, 'small', data.title, data.summary)
  expect(toasts()).toEqual([toast])
  expect(onShared).toHaveBeenCalledTimes(counted)
})
