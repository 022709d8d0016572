import { UserStatus } from '@/globalData/UserStatus'
import { loadingFailed } from '@/scripts/request/call'
import { messagePop } from '@/scripts/tool/messagePop'
import { loginClient } from '@/services/api/loginClient'
import { whenLoggedIn } from './login'

/** Loads the record of a user who misses it, and hears if it fails again. A visitor is taken to the login. */
export const reloadUser = () =>
  whenLoggedIn(async () => {
    await loginClient.getUserInfo()
    if (!UserStatus.val('info')) messagePop.toast(loadingFailed)
  })
