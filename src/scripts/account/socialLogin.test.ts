import { beforeAll, expect, test, vi } from 'vitest'
import type { NativeModule } from '@/packages/shell'
import { answering } from '#tests/support/native'
import { testShell } from '#tests/support/test_shell'

const shell = testShell()
let adapters: typeof import('./socialLogin')
let credentials: typeof import('./socialCredential')

const modules: Record<string, NativeModule> = {
  QQPlus: { installed: answering({ status: false }) },
  wxPlus: { getToken: answering({ status: true }) },
}

beforeAll(async () => {
  // The module reads the phone's system when it loads.
  shell.use({
    device: { ...shell.device, systemType: 'ios' },
    nativeModule: (name) => modules[name],
  })
  adapters = await import('./socialLogin')
  credentials = await import('./socialCredential')
})

test.for([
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
    authInfo: { user: 'u', fullName: { nickname: '岚' } },
    answer: { status: false, describe: '苹果授权凭证失效' },
  },
])('an Apple credential counts only while Apple stands by it: $state', async (given) => {
  modules.Apple = {
    login: answering({ status: true, authInfo: given.authInfo }),
    getAuthticationState: answering({ state: given.state }),
  }
  const answer = vi.fn()
  adapters.AppleLogin.getAppleLoginInfo(answer)
  expect(answer.mock.calls).toEqual([[{ type: 'verify', ...given.answer }]])
  expect(await credentials.getSocialCredential('apple')).toEqual(given.credential)
})

test('a missing app opens no login, and a token needs an authorisation first', () => {
  const answer = vi.fn()
  adapters.QQLogin.getOpenId(answer)
  adapters.WXLogin.getToken(answer)
  expect(answer.mock.calls).toEqual([[{ type: 'installed', class: 'qq', status: false }]])
})
