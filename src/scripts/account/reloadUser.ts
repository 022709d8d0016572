import { UserFailure } from '@/globalData/UserFailure'
import { UserStatus, type UserRecord } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import { followRecord } from '@/packages/global-data'
import type { Loadable } from '@/scripts/list/loadable'
import { loadingFailed } from '@/scripts/request/call'
import { messagePop } from '@/scripts/tool/messagePop'
import { onReturn } from '@/scripts/window/onAppear'
import { loginClient } from '@/services/api/loginClient'
import type { UserInfo } from '@/services/models/common/userInfo'
import { openedLogins, openLogin, updateUserStatus, whenLoggedIn } from './login'
import { signedInUser } from './useUser'

/**
 * The signed-in user as the service has them now, for what must not be judged by an old record. Absent after a failure,
 * which the user is told of, and where the login has ended: then a new one opens.
 */
export async function loadUser(): Promise<UserInfo | undefined> {
  const loginsBefore = openedLogins()
  const load = await loginClient.getUserInfo()
  if (load === 'there') return signedInUser()
  if (load === 'ended') openLogin(loginsBefore)
  else messagePop.toast(loadingFailed)
  return undefined
}

/**
 * For a change that got no answer: the user as the service has them now, "ended" if the service no longer takes
 * the login, or nothing if that gets no answer either.
 */
export async function userAfterLoss(): Promise<UserRecord | 'ended' | undefined> {
  const answer = await loginClient.readUser().catch(() => ({ data: undefined }))
  return answer ? (answer.data ?? undefined) : 'ended'
}

/** For a page that lacks the user's record: loads it, or takes a visitor to the login. */
export const reloadUser = () => whenLoggedIn(loadUser)

/**
 * What a page that lacks the user's record shows in its place. Without a login, nothing is on its way. The page asks for
 * the record by itself, at its start and when its user returns: any other page that had asked may have closed before
 * the answer.
 */
export function useUserLoad(): Loadable {
  const isLoggedIn = followRecord(UserToken, () => Boolean(UserToken.val('token')))
  const hasFailed = followRecord(UserFailure, () => UserFailure.val('hasFailed'))
  const askIfMissing = () => isLoggedIn.value && !UserStatus.val('info') && updateUserStatus()
  askIfMissing()
  onReturn(askIfMissing)
  return {
    get loading() {
      return isLoggedIn.value && !hasFailed.value
    },
    get failed() {
      return isLoggedIn.value && hasFailed.value ? { reason: '', isGone: false } : undefined
    },
    refresh: async () => reloadUser(),
  }
}

/** Reloads the record whenever the user comes back: what was paid elsewhere may have been confirmed only now. */
export const refreshUserOnReturn = (): void => onReturn(updateUserStatus)
