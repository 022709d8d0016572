/*
 * Runs the clients against a fake `http` of the test shell, to pin down what a request carries and
 * what becomes of its answer. `answer` sets the reply and logs each request in `requests`; tests
 * that need a certain order of replies hold the callbacks back themselves. Many cases change
 * `UserToken` between sending and answering, since a late answer must not touch the login that
 * came after it. Shell and log are renewed before each test, but within one test calls add up.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { MessageInfo } from '@/globalData/MessageInfo'
import { UserFailure } from '@/globalData/UserFailure'
import { UserStatus } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import type { HttpOptions, HttpResult } from '@/packages/shell'
import { homeClient } from '@/services/api/homeClient'
import { loginClient } from '@/services/api/loginClient'
import { myClient } from '@/services/api/myClient'
import { publicClient } from '@/services/api/publicClient'
import { testShell } from '#tests/support/test_shell'

let requests: HttpOptions[]

/** Answers every request from now on; `before` runs while the answer is on its way. */
function answer(result: HttpResult, before?: () => void) {
  testShell().use({
    http: (options, callback) => {
      requests.push(options)
      // Runs after the request was recorded and before its callback, so a token set here counts as
      // changed while the request was under way.
      before?.()
      callback(result)
    },
  })
}

/** How often the start page was asked to log the user out, once the delay of that has passed. */
async function logouts() {
  // Must outlast `logoutDelay`, which is 100 ms; with a shorter wait a logout still to come would
  // be counted as none.
  await new Promise((resolve) => setTimeout(resolve, 150))
  return testShell()
    .calls('sendEvent')
    .filter(({ args }) => String(args[0]).includes('userLogout')).length
}

beforeEach(() => {
  testShell().restart({ fresh: true })
  requests = []
})

test('a request carries the facts of the device, the token while there is one, and only its own body', async () => {
  answer({ statusCode: 200, body: { code: 500, message: 'no' } })
  expect(await homeClient.storeVideoInfo({ id: 7 })).toEqual({ code: 500, message: 'no' })
  // The whole set of headers is compared, which also proves that no `Authorization` is sent
  // without a token.
  expect(requests[0]?.headers).toEqual({ 'X-User-DeviceType': 'android', 'X-User-DeviceID': 'device' })
  expect(requests[0]?.data?.values).toEqual({ id: 7 })

  UserToken.val('token', 'Bearer a')
  // The common parameters are spread last and win over the caller's: "none" goes out as "wifi"
  // below. The array becomes one `live_status[]` entry for each item.
  const own = { netType: 'none', live_status: [3, 9] }
  await homeClient.getLivingList(own)
  expect(requests[1]?.headers.Authorization).toBe('Bearer a')
  const query = new URL(requests[1]?.url ?? '').searchParams
  expect(query.getAll('live_status[]')).toEqual(['3', '9'])
  expect(Object.fromEntries(query)).toMatchObject({
    lanwei_client: 'app',
    lanwei_platform: 'android',
    lanwei_app_version: '1.0.0',
    lanwei_app_channel: 'test',
    imei: 'device',
    deviceModel: 'model',
    netType: 'wifi',
  })
})

test('what goes into a path is escaped and not sent once more', async () => {
  answer({ statusCode: 200, body: {} })
  await myClient.getUserRelatedList({ relatedType: 'a/b!', page: 1 })
  const { pathname, searchParams } = new URL(requests[0]?.url ?? '')
  // `encodeURIComponent` leaves "!" as it is; the "%21" comes from the extra replacement in
  // `encode`.
  expect(pathname).toBe('/api/common/v1/auth/user/a%2Fb%21')
  expect([searchParams.get('page'), searchParams.has('relatedType')]).toEqual(['1', false])
})

test('a 403 gives no answer and logs the user out, once the request was sent with the present token', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  UserToken.val('token', 'Bearer a')

  answer({ statusCode: 403 })
  // The logout's own 403 must not set off another logout.
  await loginClient.userLogout()
  expect(await logouts()).toBe(0)

  // Sent with "Bearer a" and refused under "Bearer b": the caller gets no answer, yet the newer
  // login stays.
  answer({ statusCode: 403 }, () => UserToken.val('token', 'Bearer b'))
  expect(await homeClient.getHomeData()).toBeUndefined()
  expect(await logouts()).toBe(0)

  answer({ statusCode: 403 })
  expect(await homeClient.getHomeData()).toBeUndefined()
  expect(await logouts()).toBe(1)

  // Asked as a visitor, who has logged in before the answer came.
  UserToken.val('token', '')
  // The token was empty at sending and is set on arrival. One of the two is enough to give
  // `undefined` instead of an error, but as they differ, no login is ended. The count below is
  // still the 1 from before.
  answer({ statusCode: 403 }, () => UserToken.val('token', 'Bearer c'))
  expect(await homeClient.storeVideoInfo({ id: 7 })).toBeUndefined()
  expect(await logouts()).toBe(1)
})

test('an answer without a body is an answer', async () => {
  answer({ statusCode: 204, body: '' })
  expect(await homeClient.storeVideoInfo({ id: 7 })).toEqual({})
})

test('any other failure reaches the caller as it came', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  answer({ statusCode: 500, body: { message: 'busy' } })
  await expect(homeClient.getHomeData()).rejects.toMatchObject({
    resp: { statusCode: 500, body: { message: 'busy' } },
  })
})

test('the user record follows the answer, but only for the login that asked', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  // Code 401 with a filled `data` still counts as a full answer, so the record is kept.
  answer({ statusCode: 200, body: { code: 401, data: { id: 1 } } })
  await loginClient.getUserInfo()
  expect(UserStatus.val('info')).toEqual({ id: 1 })

  // None of these brings content: an empty list, an empty object and no `data` at all. Together
  // with code 500 each is a failed read, which must leave the earlier record alone.
  const refusals = [[], {}, undefined].map((data) => ({ statusCode: 200, body: { code: 500, data } }))
  for (const failure of [{ statusCode: 500 }, ...refusals]) {
    answer(failure)
    await loginClient.getUserInfo()
    expect(UserStatus.val('info')).toEqual({ id: 1 })
  }

  // The empty record would clear the user, but the token changed on the way. The same answer under
  // an unchanged token does clear it, as the next step shows.
  answer({ statusCode: 200, body: { data: null } }, () => UserToken.val('token', 'Bearer b'))
  await loginClient.getUserInfo()
  expect(UserStatus.val('info')).toEqual({ id: 1 })

  answer({ statusCode: 200, body: { data: null } })
  await loginClient.getUserInfo()
  expect(UserStatus.val('info')).toBeUndefined()
})

test('the user record is said to have failed only when no other request for it is on its way', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const fail: (() => void)[] = []
  // Holds each failure back, so that the test decides when a request ends.
  testShell().use({ http: (_options, callback) => void fail.push(() => callback({ statusCode: 500 })) })
  const loads = [loginClient.getUserInfo(), loginClient.getUserInfo()]
  await vi.waitFor(() => expect(fail).toHaveLength(2))
  for (const [place, load] of loads.entries()) {
    // Checked before each failure: in the second round one request has already failed, but the
    // other is still open.
    expect(UserFailure.val('hasFailed')).toBe(false)
    fail[place]?.()
    await load
  }
  expect(UserFailure.val('hasFailed')).toBe(true)
})

test('unread counts are kept from an accepted answer alone', async () => {
  // The code may come as text, "200". The 401 that follows has data too, but unlike the user
  // record the counts take only code 200, so 3 stays.
  answer({ statusCode: 200, body: { code: '200', data: { total: 3 } } })
  await publicClient.getUnreadMessageData()
  answer({ statusCode: 200, body: { code: 401, data: { total: 0 } } })
  await publicClient.getUnreadMessageData()
  expect(MessageInfo.val('data')).toEqual({ total: 3 })
})

test.each([
  ['one asked for later', () => undefined, 5],
  ["its user's logout", () => UserToken.val('token', ''), undefined],
])('an answer that comes after %s changes nothing', async (_name, meanwhile, kept) => {
  testShell().restart()
  UserToken.val('token', 'Bearer a')
  const waiting: ((total: number) => void)[] = []
  testShell().use({
    http: (_options, callback) =>
      void waiting.push((total) =>
        callback({ statusCode: 200, body: { code: 200, data: { id: 1, total } } }),
      ),
  })
  const loads = [publicClient.getUnreadMessageData, loginClient.getUserInfo]
  const early = loads.map((load) => load())
  meanwhile()
  const late = loads.map((load) => load())
  // Slots 0 and 1 now hold the early requests, 2 and 3 the late ones.
  await vi.waitFor(() => expect(waiting).toHaveLength(4))
  // The late requests are answered first, with 5, then the early ones with 30, which must not
  // replace it. After a logout only the early ones are answered.
  if (kept) for (const answerLate of waiting.slice(2)) answerLate(kept)
  for (const answerEarly of waiting.slice(0, 2)) answerEarly(30)
  // Without `kept` the late requests never get an answer, so waiting for them would hang the test.
  await Promise.all(kept ? [...early, ...late] : early)
  expect([MessageInfo.val('data')?.total, UserStatus.val('info')?.total]).toEqual([kept, kept])
})
