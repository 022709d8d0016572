import { UserToken } from '@/globalData/UserToken'
import { watchRecord } from '@/packages/global-data'

/** Hears of each login and logout while the page is open, and whether somebody was logged in before. */
function onTokenChange(listener: (isLoggedIn: boolean, hadUser: boolean) => void): void {
  let token = UserToken.val('token')
  let hadUser = Boolean(token)
  watchRecord(UserToken, () => {
    // The record also tells of what was written before this page was there.
    if (UserToken.val('token') === token) return
    token = UserToken.val('token')
    listener(Boolean(token), hadUser)
    hadUser ||= Boolean(token)
  })
}

/**
 * Somebody logs in over the page: what it has praised, booked or followed is not theirs. `isAnother`: the page may
 * hold what was meant for an earlier user.
 */
export const onLogin = (listener: (isAnother: boolean) => void): void =>
  onTokenChange((isLoggedIn, hadUser) => isLoggedIn && listener(hadUser))

/** The login has ended, and the page goes on without it. */
export const onLogout = (listener: () => void): void =>
  onTokenChange((isLoggedIn) => isLoggedIn || listener())
