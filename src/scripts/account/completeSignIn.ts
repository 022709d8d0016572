import { UserToken } from '@/globalData/UserToken'
import { route, type RoutePath } from '@/packages/route-func'
import { shell } from '@/packages/shell'
import { pause } from '@/packages/utils'
import { submit } from '@/scripts/request/call'
import { messagePop } from '@/scripts/tool/messagePop'
import { sensorsAnalytics } from '@/scripts/tool/sensorsAnalytics'
import { windowMotion } from '@/scripts/window/ownWindow'
import type { LoginData } from '@/services/api/loginClient'
import type { Answer } from '@/services/envelope'

export interface SignInOptions {
  /** What analytics calls this way in; without it the login is not reported. */
  loginType?: string
  toast?: string
  /** Milliseconds until the user is back on the main window, or goes on to `next`. Without it the user stays. */
  closeAfter?: number
  next?: RoutePath
}

/** Closes every window above the main one. */
export const backToMain = () => shell.closeToWindow({ name: 'main' })

/** Signs the user in with what the service answered to a login. False: it gave no token, and nothing changed. */
export function completeSignIn(data: Partial<LoginData> | null | undefined, options: SignInOptions): boolean {
  const { loginType, toast, closeAfter, next } = options
  if (!data?.token) return false
  UserToken.val('token', `Bearer ${data.token}`)
  if (toast) messagePop.toast(toast)
  if (loginType && data.user) {
    sensorsAnalytics.track('login', { login_id: data.user.id, login_type: loginType })
  }
  if (closeAfter !== undefined) setTimeout(() => (next ? route(next) : backToMain()), closeAfter)
  return true
}

/**
 * Asks the service for a login and completes it; the user is told why when there is none. A login is done when
 * the page is out of sight.
 */
export async function signIn(request: Answer<LoginData>, options: SignInOptions): Promise<void> {
  const answer = await submit(request)
  if (!answer) return
  if (completeSignIn(answer.data, options)) await pause((options.closeAfter ?? 0) + windowMotion)
  else messagePop.toast('连接错误')
}
