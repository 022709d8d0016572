import { ownEntry } from '@/packages/utils/ownEntry'
import { AppleLogin, QQLogin, WXLogin, type SocialResult } from './socialLogin'

/** Kinds of social accounts, by the service's names. */
export type SocialKind = 'qq' | 'weixin' | 'apple'

type Ask = (answer: (result: SocialResult) => void) => void

interface Platform {
  /** What analytics calls a login with it. */
  loginType: string
  isThere: Ask
  ask: Ask
  credentialOf: (result: SocialResult) => { code: unknown; nickname?: unknown; unionid?: unknown }
}

const platforms: Record<SocialKind, Platform> = {
  qq: {
    loginType: 'QQ',
    isThere: (answer) => QQLogin.checkInstalled(answer),
    ask: (answer) => QQLogin.getOpenId(answer),
    credentialOf: ({ accessToken }) => ({ code: accessToken }),
  },
  weixin: {
    loginType: 'weChat',
    isThere: (answer) => WXLogin.checkInstalled(answer),
    ask: (answer) => WXLogin.getLoginUserInfo(answer),
    credentialOf: ({ code }) => ({ code }),
  },
  apple: {
    loginType: 'apple',
    isThere: (answer) => answer({ type: 'installed', status: AppleLogin.checkAppleLoginStatus() }),
    ask: (answer) => AppleLogin.getAppleLoginInfo(answer),
    credentialOf: ({ authorizationCode, nickname, user }) => ({
      code: authorizationCode,
      nickname,
      unionid: user,
    }),
  },
}

/** The analytics name of a login with that kind of account; none for a kind that is not known. */
export const socialLoginType = (kind: unknown): string | undefined => ownEntry(platforms, kind)?.loginType

/** Whether this phone has what logs in with that kind of account. */
export const isSocialInstalled = async (kind: SocialKind): Promise<boolean> =>
  (await new Promise<SocialResult>(platforms[kind].isThere)).status === true

/** The kinds of accounts that this phone can log in with, in the order to show them in. */
export async function availableSocialKinds(): Promise<SocialKind[]> {
  const available: SocialKind[] = []
  for (const kind of ['qq', 'weixin', 'apple'] as const) {
    if (await isSocialInstalled(kind)) available.push(kind)
  }
  return available
}

/**
 * What the service needs to know the user's social account by; nothing when the user gave none. Some phones
 * never answer a login that was left half-way: nothing may be locked until this settles.
 */
export async function getSocialCredential(kind: SocialKind) {
  const result = await new Promise<SocialResult>(platforms[kind].ask)
  return result.status === true ? { type: kind, ...platforms[kind].credentialOf(result) } : undefined
}
