import { UserToken } from '@/globalData/UserToken'
import { watchRecord } from '@/packages/global-data'

/**
 * Hears of each login and logout while the page is open, and whether another user was logged in before. Who takes over at
 * once is both: a page that asks for both asks for the logout first, or it would clear what it has just begun to load.
 */
function onTokenChange(listener: (isLoggedIn: boolean, isAnother: boolean) => void): void {
  let { token, userId } = UserToken.val()
  let hadUser = Boolean(token)
  watchRecord(UserToken, () => {
    const now = UserToken.val()
    // The record also tells of what was written before this page was there.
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
 * Somebody logs in over the page: what it has praised, booked or followed is not theirs. `isAnother`: it holds what was
 * meant for an earlier user, as the tabs may; all windows of theirs are closed by then.
 */
export const onLogin = (listener: (isAnother: boolean) => void): void =>
  onTokenChange((isLoggedIn, isAnother) => isLoggedIn && listener(isAnother))

/** The login has ended, and the page goes on without it. */
export const onLogout = (listener: () => void): void =>
  onTokenChange((isLoggedIn) => isLoggedIn || listener())
