import { UserStatus } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import { DefineRemoteFunction } from '@/packages/remote-func'
import { route } from '@/packages/route-func'
import { forgetLogin, keepOpenWindows } from '@/scripts/account/formerLogin'
import { startOneKeyLogin } from '@/scripts/account/oneKeyLogin'
import { messagePop } from '@/scripts/tool/messagePop'
import { loginClient } from '@/services/api/loginClient'

/**
 * Milliseconds until a tap may start the login again. By then the carrier's screen covers the app; a user who
 * leaves that screen may cause no answer at all.
 */
const startTime = 3000
let isStarting = false

/** Leaves the user on the page where they tapped. Taps that follow while the login starts belong to it. */
async function startLogin() {
  if (isStarting) return
  isStarting = true
  const started = () => (isStarting = false)
  const timer = setTimeout(started, startTime)
  keepOpenWindows()
  await startOneKeyLogin({
    loginType: 'oneKey',
    onError: ({ code }) => {
      const choseAnotherWay = code === 3
      if (!choseAnotherWay) messagePop.toast('您的手机暂不支持一键登录')
      route('/login')
    },
  })
  clearTimeout(timer)
  started()
}

export function defineLoginFunctions() {
  DefineRemoteFunction('login', (reply) => {
    if (!UserToken.val('token')) return reply.failure()
    void loginClient.getUserInfo()
    setTimeout(() => reply.success(), 600)
  })

  DefineRemoteFunction('updateUserStatus', (reply) => {
    if (UserToken.val('token')) void loginClient.getUserInfo()
    else reply.failure()
  })

  // After the login nothing goes on by itself: the user repeats what asked for it.
  DefineRemoteFunction('loginToContinue', (reply) => {
    if (UserToken.val('token')) reply.success()
    else void startLogin()
  })

  DefineRemoteFunction('userLogout', (reply) => {
    setTimeout(() => reply.success(), 3000)
    // Every logout loads the start-up information anew. Where the service forbids that to everyone, its 403
    // asks for the next logout, and so on without an end.
    if (!UserToken.val('token') && !UserStatus.val('info')) return
    loginClient.userLogout().catch(() => undefined)
    forgetLogin()
  })
}
