import { FormerLogin } from '@/globalData/FormerLogin'
import { UserStatus } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import { shell } from '@/packages/shell'
import { backToMain, isOpenWindow, nameWithoutCopy } from '@/scripts/window/ownWindow'

/** Where a user logs in. No login leads back there. */
const loginWindows = ['login_win', 'onkey_login_win', 'register_win', 'find_password_win', 'bind_phone_win']

function windowsAboveMain(): string[] {
  const names = shell.windows().map(({ name }) => name)
  return names.slice(names.indexOf('main') + 1)
}

/** Ends the login on this phone, but notes its user's open windows: what was written there waits for them. */
export function forgetLogin(): void {
  FormerLogin.reset({ userId: UserToken.val('userId'), windows: windowsAboveMain() })
  UserToken.reset({ token: '', userId: '' })
  UserStatus.val('info', null)
}

/**
 * Called when a login begins: since the last one ended, its user may have opened more windows as a visitor. The
 * login is to lead back to the one that asked for it.
 */
export function keepOpenWindows(): void {
  if (!FormerLogin.val('windows').some(isOpenWindow)) return
  const places = windowsAboveMain().filter((name) => !loginWindows.includes(nameWithoutCopy(name)))
  FormerLogin.val('windows', places)
}

/**
 * Closes what another user has left open, before anything there can be seen, sent or paid for by the one who logs in.
 * Tells whether it did.
 */
export function closeOthersWindows(userId: string): boolean {
  const isSwitch = Boolean(UserToken.val('token'))
  const former = isSwitch
    ? { userId: UserToken.val('userId'), windows: windowsAboveMain() }
    : FormerLogin.val()
  if (userId && userId === former.userId) return false
  if (isSwitch) UserStatus.val('info', null)
  if (!former.windows.some(isOpenWindow)) return false
  backToMain()
  return true
}
