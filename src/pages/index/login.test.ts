import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { ConsentAgreementStatus } from '@/globalData/ConsentAgreementStatus'
import { MessageInfo } from '@/globalData/MessageInfo'
import { StartupInfo } from '@/globalData/StartupInfo'
import { UserStatus } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import type { HttpOptions, ShellCallback } from '@/packages/shell'
import { answering, carrying, type Modules } from '#tests/support/native'
import { toasts } from '#tests/support/outcome'
import { testShell } from '#tests/support/test_shell'

const shell = testShell()
const tracked: unknown[] = []
let routed: unknown[] = []
let remote: typeof import('@/packages/remote-func')
let answers: Record<string, unknown> = {}
let clipboard = ''

async function http({ url }: HttpOptions, callback: (result: { statusCode: number; body: unknown }) => void) {
  const path = Object.keys(answers).find((each) => url.includes(each))
  callback({ statusCode: 200, body: { code: 200, data: path ? await answers[path] : null } })
}

const modules: Modules = {
  clipBoard: {
    get: (_params, callback) => callback?.({ value: clipboard }),
    set: ({ value }) => void (clipboard = value),
  },
  sensorsAnalytics: {
    login: (params) => void tracked.push(params),
    logout: () => void tracked.push('logout'),
  },
}

beforeAll(async () => {
  shell.use({
    windowName: 'root',
    frameName: '',
    http,
    nativeModule: carrying(modules),
  })
  remote = await import('@/packages/remote-func')
  const { Routes } = await import('@/packages/routes')
  Routes.globalRoutes().default(({ link }) => void routed.push(link))
  ;(await import('./login_functions')).defineLoginFunctions()
  ;(await import('./login_state')).followLogin()
  ;(await import('./clipboard_links')).followClipboard()
  ;(await import('./home_loaded')).defineHomeLoaded()
})

beforeEach(() => {
  routed = []
  tracked.length = 0
  answers = {}
})
afterEach(() => vi.useRealTimers())

test.for([
  { case: 'without the carrier', available: false, opens: ['/login'] },
  { case: 'by choosing another way', error: { code: 3 }, opens: ['/login'] },
  { case: 'after a failure', error: { code: 9 }, opens: ['/login'], says: ['您的手机暂不支持一键登录'] },
  { case: 'as a known user', data: { token: 't' }, opens: [], says: ['正在登录...'] },
  {
    case: 'as a new user',
    data: { token: 't', is_new: 1 },
    opens: ['/complete_personal_data'],
    says: ['正在登录...'],
  },
  { case: 'without a token', data: {}, opens: [], says: ['正在登录...', '连接错误'] },
])('the login starts $case', async ({ available = true, error, data, opens, says = [] }) => {
  UserToken.val('token', '')
  modules.ShanYan = {
    checkEnvAvailable: answering({ success: available }),
    getLoginToken: error ? answering(undefined, error) : answering({ token: 'carrier' }),
  }
  answers = { 'quick-login': data }
  const before = toasts().length
  void remote.CallRemoteFunction('loginToContinue')
  await expect.poll(() => [routed, toasts().slice(before)]).toEqual([opens, says])
  await expect.poll(() => UserToken.val('token')).toBe(data?.token ? 'Bearer t' : '')
})

test('several requests start one login, which gives way to another account', async () => {
  UserToken.val('token', '')
  let answer: ShellCallback<{ token: string }> | undefined
  const getLoginToken = vi.fn((_params: unknown, callback?: ShellCallback<never>) => {
    answer = callback as ShellCallback<{ token: string }> | undefined
  })
  modules.ShanYan = { checkEnvAvailable: answering({ success: true }), getLoginToken }
  let exchange: ((data: object) => void) | undefined
  answers = { 'quick-login': new Promise((resolve) => (exchange = resolve)) }
  const before = toasts().length
  void remote.CallRemoteFunction('loginToContinue')
  void remote.CallRemoteFunction('loginToContinue')
  await vi.waitFor(() => expect(answer).toBeDefined())

  answer?.({ token: 'carrier' })
  await vi.waitFor(() => expect(toasts()).toHaveLength(before + 1))
  UserToken.val('token', 'Bearer other')
  exchange?.({ token: 't' })
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(getLoginToken).toHaveBeenCalledOnce()
  expect(UserToken.val('token')).toBe('Bearer other')
})

test('a carrier that never answers keeps nobody from another try', async () => {
  vi.useFakeTimers()
  UserToken.val('token', '')
  const getLoginToken = vi.fn()
  modules.ShanYan = { checkEnvAvailable: answering({ success: true }), getLoginToken }
  for (const tries of [1, 1, 2]) {
    void remote.CallRemoteFunction('loginToContinue')
    await vi.advanceTimersByTimeAsync(1600)
    expect(getLoginToken).toHaveBeenCalledTimes(tries)
  }
  await vi.advanceTimersByTimeAsync(3000)
})

test('a link in the clipboard opens once, after the login if there is none; other texts stay', async () => {
  vi.useFakeTimers()
  const link = 'lanwei://video_detail?videoId=3'
  ConsentAgreementStatus.val('consentType', 'agree')
  UserToken.val('token', '')
  clipboard = link
  shell.sendEvent('appintent')
  await vi.advanceTimersByTimeAsync(50)
  UserToken.val('token', 'Bearer a')
  UserToken.val('token', 'Bearer b')
  expect(routed).toEqual([])
  await vi.advanceTimersByTimeAsync(1200)
  expect(routed).toEqual([link])

  for (const text of [link, '', '今天的血压']) {
    clipboard ||= text
    shell.sendEvent('appintent')
    await vi.advanceTimersByTimeAsync(1200)
  }
  expect([routed, clipboard]).toEqual([[link, link], '今天的血压'])
})

test('only the first home page uncovers the app; what could not load then comes with the connection', async () => {
  await remote.CallRemoteFunction('homeLoaded')
  await remote.CallRemoteFunction('homeLoaded')
  expect(shell.calls('removeLaunchView')).toHaveLength(1)

  answers = { 'app/start-up': { title: '审核' } }
  shell.sendEvent('online')
  await vi.waitFor(() => expect(StartupInfo.val('data')).toEqual({ title: '审核' }))
})

test('each login reaches analytics once; a logout ends it at once, for all who ask, and leaves nothing unread', async () => {
  answers = { 'auth/user?': { id: 7 } }
  UserToken.val('token', 'Bearer a')
  await vi.waitFor(() => expect(tracked).toEqual([{ loginId: 7 }]))
  UserStatus.val('info', { id: 7, nickname: '岚' })
  MessageInfo.val('data', { total: 3 })

  const answered = vi.fn()
  void remote.CallRemoteFunction('userLogout').then(answered)
  await vi.waitFor(() => expect(UserToken.val('token')).toBe(''))
  expect(UserStatus.val('info')).toBeUndefined()
  await vi.waitFor(() => expect(tracked).toEqual([{ loginId: 7 }, 'logout']))
  expect(MessageInfo.val('data')).toBeUndefined()
  expect(answered).not.toHaveBeenCalled()
  // The service ends the login by its token.
  const requests = shell.calls('http').map(({ args }) => args[0] as HttpOptions)
  expect(requests.find(({ method }) => method === 'delete')?.headers.Authorization).toBe('Bearer a')
  for (const name of ['login', 'updateUserStatus'] as const) {
    await expect(remote.CallRemoteFunction(name)).rejects.toBeUndefined()
  }
})

test('a service that forbids even the start is not asked over and over', async () => {
  const forbidden = vi.fn<typeof http>(async (_options, callback) =>
    callback({ statusCode: 403, body: null }),
  )
  vi.useFakeTimers()
  shell.use({ http: forbidden })
  UserToken.val('token', 'Bearer a')
  await vi.advanceTimersByTimeAsync(500)
  expect(UserToken.val('token')).toBe('')
  const asked = forbidden.mock.calls.length
  await vi.advanceTimersByTimeAsync(5000)
  expect(forbidden).toHaveBeenCalledTimes(asked)
})
