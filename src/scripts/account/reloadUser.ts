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

/** Loads the record of a user who misses it. A visitor is taken to the login. */
export const reloadUser = () => whenLoggedIn(loadUser)
