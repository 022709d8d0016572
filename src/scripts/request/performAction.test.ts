/*
 * Drives performAction with mocked requests and checks what a tap sends, shows, tracks and
 * signals. Every test shares `post` and the two mocks `store` and `cancelStore`; a test makes one
 * answer differ with a `…Once` mock, and the later calls fall back to code 200. `collect` is one
 * tap on `post`: it reads the flag when it is called, so the order of taps and answers decides
 * which request goes out. The cases cover double taps, failures, the overlay's timing, a change of
 * user, and the login before and after a request.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { toasts } from '#tests/support/outcome'
import { carrying } from '#tests/support/native'
import { testShell } from '#tests/support/test_shell'
import { ActionHandleStatus } from '@/globalData/ActionHandleStatus'
import { CancelStoreInfo } from '@/globalData/CancelStoreInfo'
import { HealthyCircleInfo } from '@/globalData/HealthyCircleInfo'
import { UserToken } from '@/globalData/UserToken'
import { DefineRemoteFunction } from '@/packages/remote-func'
import { pause } from '@/packages/utils'
import { stepCount } from '@/scripts/list/patch'
import type { Envelope } from '@/services/envelope'
import { performAction } from './performAction'

const post = { id: 7, isStore: 0, storeNum: 3 }
const track = vi.fn()
const store = vi.fn(async (_params: { id: number }): Promise<Envelope | undefined> => ({ code: 200 }))
const cancelStore = vi.fn(async (_params: { id: number }): Promise<Envelope | undefined> => ({ code: 200 }))

/**
 * `undo` and `params` are read from `post` here and not when the answer comes, so two calls in a
 * row both mean "collect", as two quick taps would.
 */
const collect = (more: { login?: boolean; overlay?: boolean } = {}) =>
  performAction({
    undo: post.isStore === 1,
    requests: [store, cancelStore],
    params: { id: post.id },
    // Returns `post` itself, not false, so performAction takes the thing as shown and lets the
    // toast speak. `stepCount` should bring 3 to 4 and back.
    apply: (isStore, step) => Object.assign(post, { isStore, storeNum: stepCount(post.storeNum, step) }),
    toasts: ['收藏成功', '已取消收藏'],
    event: ['healthyCircle', { healthy_circle_action_type: 'collection' }],
    signals: [HealthyCircleInfo],
    undoSignals: [CancelStoreInfo],
    ...more,
  })

beforeEach(() => {
  testShell().restart({ fresh: true })
  testShell().use({ nativeModule: carrying({ sensorsAnalytics: { track } }) })
  // Forgets the calls but keeps the default answers given to `vi.fn`, on which most tests rely.
  vi.clearAllMocks()
  UserToken.val('token', 'Bearer t')
  // performAction remembers for as long as its module lives when a thing was changed, by request
  // and parameters. A new id for each test keeps the last one's change from swallowing the next
  // one's first tap.
  Object.assign(post, { id: post.id + 1, isStore: 0, storeNum: 3 })
})

// Needed after the tests with fake timers, since others wait in real time.
afterEach(() => vi.useRealTimers())

test('each thing is collected once for two taps, and given back by the next', async () => {
  collect()
  collect()
  // Another thing with the same request: its parameters differ, so it is sent although the first
  // is still under way. It has no `event`, and so `track` counts one call.
  performAction({ undo: false, requests: [store, cancelStore], params: { id: 0 } })
  await vi.waitFor(() => expect(post).toMatchObject({ isStore: 1, storeNum: 4 }))
  expect(store.mock.calls).toEqual([[{ id: post.id }], [{ id: 0 }]])
  expect(track).toHaveBeenCalledTimes(1)
  expect(HealthyCircleInfo.val('timestamp')).toBeTruthy()
  expect(CancelStoreInfo.val('timestamp')).toBe('')

  // A tap too soon after a change is dropped, so two follow at a distance from each other. The
  // toasts expected below leave room for one undo between them.
  await pause(300)
  collect()
  await pause(300)
  collect()
  await vi.waitFor(() => expect(post).toMatchObject({ isStore: 0, storeNum: 3 }))
  expect(track).toHaveBeenCalledTimes(1)
  expect(CancelStoreInfo.val('timestamp')).toBeTruthy()
  expect(toasts()).toEqual(['收藏成功', '已取消收藏'])
})

test.each([
  ['refused', async () => ({ code: 500, message: '已下架' }), ['已下架']],
  ['failed', () => Promise.reject({ code: 0 }), ['连接错误']],
  ['unanswered after a 403', async () => undefined, []],
])('%s, it changes nothing and uncovers the page', async (_name, outcome, said) => {
  // The request comes back at once, so the overlay closes with a timer of 0 ms, which under fake
  // timers fires only when the clock is moved on.
  vi.useFakeTimers()
  store.mockImplementationOnce(outcome)
  collect({ overlay: true })
  await vi.advanceTimersByTimeAsync(1000)
  expect(ActionHandleStatus.val('closeLoadingPop')).toBeTruthy()
  expect(post).toMatchObject({ isStore: 0, storeNum: 3 })
  expect(toasts()).toEqual(said)
  expect(track).not.toHaveBeenCalled()
  expect(HealthyCircleInfo.val('timestamp')).toBe('')
})

// The last two numbers are the wait for the answer and the overlay's rest after it. An answer
// after 100 ms is below `popupDelay` (500), so the rest is 0 and the close is looked for between
// 90 and 110 ms. After 700 ms the rest is 1000, so it is looked for between 1690 and 1710 ms.
test.each([
  ['no', 'quick', 100, 0],
  ['an', 'slow', 700, 1000],
])('%s overlay covers the page after a %s answer', async (_which, _speed, wait, rest) => {
  vi.useFakeTimers()
  store.mockImplementationOnce(async () => void (await pause(wait)))
  collect({ overlay: true })
  // An empty value means that the close has not been asked for yet.
  const isCovered = () => ActionHandleStatus.val('closeLoadingPop') === ''
  await vi.advanceTimersByTimeAsync(wait + rest - 10)
  expect(isCovered()).toBe(true)
  await vi.advanceTimersByTimeAsync(20)
  expect(isCovered()).toBe(false)
})

test('what was done before a logout marks nothing for the next user', async () => {
  // performAction compares the users only if there was an id when the request went out, so the
  // first user needs one.
  UserToken.reset({ token: 'Bearer a', userId: '1' })
  let answer: (envelope: Envelope) => void = () => {}
  store.mockImplementationOnce(() => new Promise((resolve) => (answer = resolve)))
  collect()
  await vi.waitFor(() => expect(store).toHaveBeenCalled())
  UserToken.reset({ token: 'Bearer b', userId: '2' })
  answer({ code: 200 })
  // Nothing is to change, so there is nothing to wait for: the pause gives a wrong mark the time
  // to appear.
  await pause(50)
  expect([post.isStore, toasts()]).toEqual([0, []])
})

test('a tap whose login was looked up too slowly does not do again what the first has done', async () => {
  testShell().use({ windowName: 'root', frameName: '' })
  const lookUps: { success(): void }[] = []
  DefineRemoteFunction('loginToContinue', (reply) => void lookUps.push(reply))
  collect({ login: true })
  collect({ login: true })
  await vi.waitFor(() => expect(lookUps).toHaveLength(2))
  lookUps[0]?.success()
  await vi.waitFor(() => expect(post.storeNum).toBe(4))
  // The first request is long over, so `once` would let the second through. What stops it is the
  // time of its tap, which lies before the change; counted from the end of its look-up it could be
  // sent again.
  await pause(600)
  lookUps[1]?.success()
  await pause(50)
  expect([store, cancelStore].map(({ mock }) => mock.calls.length)).toEqual([1, 0])
})

test('without a login nothing is asked', async () => {
  testShell().use({ windowName: 'root', frameName: '' })
  const login = vi.fn()
  DefineRemoteFunction('loginToContinue', login)
  collect({ login: true, overlay: true })
  await vi.waitFor(() => expect(login).toHaveBeenCalled())
  expect(store).not.toHaveBeenCalled()
  // The overlay opens only after the login is settled, or it would cover the page while the user
  // is asked.
  expect(ActionHandleStatus.val('openLoadingPop')).toBe('')

  login.mockImplementation((reply: { success(): void }) => reply.success())
  collect({ login: true })
  await vi.waitFor(() => expect(post.isStore).toBe(1))
})

test('a visitor whom the service turns away is taken to the login', async () => {
  testShell().use({ windowName: 'root', frameName: '' })
  const login = vi.fn()
  DefineRemoteFunction('loginToContinue', login)
  UserToken.reset({ token: '', userId: '' })
  // `collect` does not ask for a login here. The 403 itself leads there, because performAction
  // submits with `opensLogin`.
  store.mockRejectedValueOnce({ resp: { statusCode: 403 } })
  collect()
  await vi.waitFor(() => expect(login).toHaveBeenCalled())
  expect([post.isStore, toasts()]).toEqual([0, []])
})

test('lists hear that something is taken out even if its page closes before the answer', () => {
  post.isStore = 1
  // The request never settles, so the signal seen below can only be the one sent before the
  // answer. The test awaits nothing: that signal has to go out within the tap.
  cancelStore.mockReturnValueOnce(new Promise(() => {}))
  collect()
  expect(CancelStoreInfo.val('timestamp')).toBeTruthy()
})
