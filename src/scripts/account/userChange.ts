import { UserToken } from '@/globalData/UserToken'
import { watchRecord } from '@/packages/global-data'

/**
 * Tells of each login and logout while the page is open, and whether another user was logged in before. One user
 * may follow another directly, which is a logout and a login. A page must ask for the logout first then, or it
 * would clear what it has just begun to load.
 */
function onTokenChange(listener: (isLoggedIn: boolean, isAnother: boolean) => void): void {
  let { token, userId } = UserToken.val()
  let hadUser = Boolean(token)
  watchRecord(UserToken, () => {
    const now = UserToken.val()
    // No login or logout: the id was added, or this is late news of a change from before the page opened.
    if (now.token === token) return void (userId = now.userId || userId)
    const wasLoggedIn = token !== ''
    token = now.token
    if (!token) return listener(false, false)
    const isSame = now.userId !== '' && now.userId === userId
    if (wasLoggedIn && userId && !isSame) listener(false, false)
    listener(true, hadUser && !isSame)
    hadUser = true
    userId = now.userId
  })
}

/**
 * Calls back when a user logs in while the page is open: what it shows as praised, booked or followed isn't
 * theirs. `isAnother`: it was open for an earlier user, too, which only the main window can have been.
 */
export const onLogin = (listener: (isAnother: boolean) => void): void =>
  onTokenChange((isLoggedIn, isAnother) => isLoggedIn && listener(isAnother))

/** The login has ended, and the page goes on without it. */
export const onLogout = (listener: () => void): void =>
  onTokenChange((isLoggedIn) => isLoggedIn || listener())
