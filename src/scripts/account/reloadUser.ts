import type { UserRecord } from '@/globalData/UserStatus'
import { loadingFailed } from '@/scripts/request/call'
import { messagePop } from '@/scripts/tool/messagePop'
import { loginClient } from '@/services/api/loginClient'
import { whenLoggedIn } from './login'

/** Loads the user's record anew, for what must not be judged by an old one. Tells whether it came; if not, so is the user. */
export async function loadUser(): Promise<boolean> {
  const hasCome = await loginClient.getUserInfo()
  if (!hasCome) messagePop.toast(loadingFailed)
  return hasCome
}

/**
 * For a change that nobody answered: the user as the service has them now, or "ended" where it no longer takes the login.
 * Nothing if that is not answered either.
 */
export async function userAfterLoss(): Promise<UserRecord | 'ended' | undefined> {
  const answer = await loginClient.readUser().catch(() => ({ data: undefined }))
  return answer ? (answer.data ?? undefined) : 'ended'
}

/** Loads the record of a user who misses it. A visitor is taken to the login. */
export const reloadUser = () => whenLoggedIn(loadUser)
