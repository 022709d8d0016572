import { FormerLogin } from '@/globalData/FormerLogin'
import { UserToken } from '@/globalData/UserToken'
import { route, type RoutePath } from '@/packages/route-func'
import { shell } from '@/packages/shell'
import { lastOf } from '@/packages/utils/lastOf'
import { pause } from '@/packages/utils'
import { submit } from '@/scripts/request/call'
import { messagePop } from '@/scripts/tool/messagePop'
import { sensorsAnalytics } from '@/scripts/tool/sensorsAnalytics'
import { backToMain, isOpenWindow, windowMotion } from '@/scripts/window/ownWindow'
import type { LoginData } from '@/services/api/loginClient'
import type { Answer } from '@/services/envelope'
import { closeOthersWindows } from './formerLogin'

export interface SignInOptions {
  /** What analytics calls this way in; without it the login is not reported. */
  loginType?: string
  toast?: string
  /** Milliseconds until `next` opens or, without it, `leaveSignIn` runs. If absent, the page stays as it is. */
  closeAfter?: number
  next?: RoutePath
}

/** Closes the login pages. The user is then back where the last login had ended, or else in the main window. */
export function leaveSignIn(): void {
  const places = FormerLogin.val('windows')
  const name = lastOf(places.filter((place) => place !== shell.windowName && isOpenWindow(place)))
  if (name) shell.closeToWindow({ name })
  else backToMain()
}

/** Signs the user in with what the service answered to a login. False: it gave no token, and nothing changed. */
export function completeSignIn(data: Partial<LoginData> | null | undefined, options: SignInOptions): boolean {
  const { loginType, toast, closeAfter, next } = options
  if (!data?.token) return false
  const userId = String(data.user?.id ?? '')
  const isCleared = closeOthersWindows(userId)
  UserToken.reset({ token: `Bearer ${data.token}`, userId })
  if (toast) messagePop.toast(toast)
  if (loginType && data.user) {
    sensorsAnalytics.track('login', { login_id: data.user.id, login_type: loginType })
  }
  // This page has closed with the windows of another user: a timer of its own would never end.
  if (isCleared && next) route(next)
  else if (!isCleared && closeAfter !== undefined) {
    setTimeout(() => (next ? route(next) : leaveSignIn()), closeAfter)
  }
  return true
}

/**
 * Asks the service for a login and completes it; the user is told why when there is none. After a login it
 * resolves only when the page is out of sight, so that its button can't be tapped once more.
 */
export async function signIn(request: Answer<LoginData>, options: SignInOptions): Promise<void> {
  const answer = await submit(request)
  if (!answer) return
  if (completeSignIn(answer.data, options)) await pause((options.closeAfter ?? 0) + windowMotion)
  else messagePop.toast('连接错误')
}
