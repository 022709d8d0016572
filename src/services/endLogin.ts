import { UserToken } from '@/globalData/UserToken'
import { CallRemoteFunction } from '@/packages/remote-func'

/** Milliseconds until the logout, in which the page whose request was refused can show what it has. */
export const logoutDelay = 100

/** Ends the login that the service has refused, unless another one has followed it meanwhile. */
export function endLogin(): void {
  const refused = UserToken.val('token')
  setTimeout(() => {
    if (UserToken.val('token') === refused) CallRemoteFunction('userLogout').catch(() => undefined)
  }, logoutDelay)
}
