/*
 * Runs the social login adapters against native modules that answer as each test prescribes. The
 * adapters are loaded once and shared, while the `modules` table behind them is changed per case.
 * What an adapter answers is compared first, then the credential that `getSocialCredential` makes
 * of it.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import type { AppleCredentialState } from '@/packages/shell'
import { answering, carrying, type Modules } from '#tests/support/native'
import { testShell } from '#tests/support/test_shell'

const shell = testShell()
let adapters: typeof import('./socialLogin')
let credentials: typeof import('./socialCredential')

const modules: Modules = {
  QQPlus: { installed: answering({ status: false }) },
  wxPlus: { getToken: answering({ status: true, accessToken: 't', openId: 'o' }) },
}

beforeAll(async () => {
  // The module reads the phone's system when it loads.
  shell.use({
    device: { ...shell.device, systemType: 'ios' },
    nativeModule: carrying(modules),
  })
  // Imported only now, because `AppleLogin` keeps the system type it finds when it is created; a
  // static import would run before `shell.use`.
  adapters = await import('./socialLogin')
  credentials = await import('./socialCredential')
})

interface AppleCase {
  state: AppleCredentialState
  authInfo?: { user: string; authorizationCode: string; fullName?: { nickname: string } }
  answer: object
  credential?: object
}

test.for<AppleCase>([
  {
    state: 'authorized',
    authInfo: { user: 'u', authorizationCode: 'c' },
    answer: {
      status: true,
      describe: '苹果授权凭证状态良好',
      user: 'u',
      authorizationCode: 'c',
      nickname: '',
    },
    credential: { type: 'apple', code: 'c', unionid: 'u', nickname: '' },
  },
  {
    state: 'revoked',
    authInfo: { user: 'u', authorizationCode: 'c', fullName: { nickname: '岚' } },
    answer: { status: false, describe: '苹果授权凭证失效' },
  },
  { state: 'userIdError', answer: { status: false, describe: '用户ID无效' } },
])('an Apple credential counts only while Apple stands by it: $state', async (given) => {
  // The login itself succeeds in each case, so the state alone decides whether the user and code
  // are passed on.
  modules.Apple = {
    login: answering({ status: true, authInfo: given.authInfo }),
    getAuthticationState: answering({ status: true, state: given.state }),
  }
  const answer = vi.fn()
  adapters.AppleLogin.getAppleLoginInfo(answer)
  expect(answer.mock.calls).toEqual([[{ type: 'verify', ...given.answer }]])
  // Goes through the whole Apple login a second time; a result without `status: true` gives
  // undefined.
  expect(await credentials.getSocialCredential('apple')).toEqual(given.credential)
})

test('a missing app opens no login, and a token needs an authorisation first', () => {
  const answer = vi.fn()
  adapters.QQLogin.getOpenId(answer)
  // `getToken` of the module would succeed, so the missing second answer shows that it returns
  // early without a `loginCode`.
  adapters.WXLogin.getToken(answer)
  expect(answer.mock.calls).toEqual([[{ type: 'installed', class: 'qq', status: false }]])
})
