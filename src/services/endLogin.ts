import { UserToken } from '@/globalData/UserToken'
import { CallRemoteFunction } from '@/packages/remote-func'

/** Pages that were refused show what they have before the login closes over them. */
const logoutDelay = 100

/** Ends the login that the service has refused, unless another one has followed it meanwhile. */
export function endLogin(): void {
  const refused = UserToken.val('token')
  setTimeout(() => {
    if (UserToken.val('token') === refused) CallRemoteFunction('userLogout').catch(() => undefined)
  }, logoutDelay)
}
