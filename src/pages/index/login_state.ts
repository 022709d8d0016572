import { MessageInfo } from '@/globalData/MessageInfo'
import { UserStatus } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import { onLogin, onLogout } from '@/scripts/account/userChange'
import { sensorsAnalytics } from '@/scripts/tool/sensorsAnalytics'
import { loginClient } from '@/services/api/loginClient'
import { publicClient } from '@/services/api/publicClient'
import { routePendingLink } from './clipboard_links'

/** Each new token logs in to analytics once, as soon as its user is known. */
let analyticsWaits = false

/** Loads what depends on who is logged in. */
export function checkLoginStatus() {
  if (UserToken.val('token')) {
    void loginClient.getUserInfo()
    publicClient.getUnreadMessageData().catch(() => undefined)
  }
  publicClient.getStartupInfo().catch(() => undefined)
}

/** Does what a login or logout asks for, wherever in the app it happened. */
export function followLogin() {
  onLogout(() => {
    sensorsAnalytics.logout()
    // The unread messages were those of the former user.
    MessageInfo.val('data', null)
    checkLoginStatus()
  })
  onLogin(() => {
    analyticsWaits = true
    routePendingLink()
    checkLoginStatus()
  })

  UserStatus.watch(() => {
    const info = UserStatus.val('info')
    if (!info || !analyticsWaits) return
    analyticsWaits = false
    sensorsAnalytics.login(info.id)
  })
}
