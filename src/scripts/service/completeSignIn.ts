import { UserToken } from '@/globalData/UserToken'
import { sensorsAnalytics } from '@/scripts/util/sensorsAnalytics'
import type { LoginData } from '@/services/api/loginClient'

/** Signs the user in with what the service answered to a login. False: it gave no token, and nothing changed. */
export function completeSignIn(
  data: Partial<LoginData> | undefined,
  options: { loginType: string },
): boolean {
  if (!data?.token) return false
  UserToken.val('token', `Bearer ${data.token}`)
  if (data.user) sensorsAnalytics.track('login', { login_id: data.user.id, login_type: options.loginType })
  return true
}
