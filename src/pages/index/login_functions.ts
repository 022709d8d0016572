import { UserStatus } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import { DefineRemoteFunction } from '@/packages/remote-func'
import { route } from '@/packages/route-func'
import { submit } from '@/scripts/service/call'
import { completeSignIn } from '@/scripts/service/completeSignIn'
import { oneKeyLogin, type OneKeyError } from '@/scripts/service/oneKeyLogin'
import { messagePop } from '@/scripts/tool/messagePop'
import { loginClient } from '@/services/api/loginClient'

const otherLoginMethods = () => route('/login')

/** Logs in with the carrier's help where the phone can, and with the login page otherwise. */
async function startLogin() {
  if (!(await oneKeyLogin.isAvailable())) return otherLoginMethods()
  let token: string
  try {
    token = await oneKeyLogin.getToken()
  } catch (error) {
    const choseAnotherWay = (error as OneKeyError | undefined)?.code === 3
    if (!choseAnotherWay) messagePop.toast('您的手机暂不支持一键登录')
    return otherLoginMethods()
  }
  messagePop.toast('正在登录...')
  const answer = await submit(loginClient.getOneKeyLoginExtraParam({ token }))
  const isSignedIn = completeSignIn(answer?.data ?? undefined, { loginType: 'oneKey' })
  if (isSignedIn && answer?.data?.is_new) route('/complete_personal_data')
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
    loginClient.userLogout().catch(() => undefined)
    UserToken.val('token', '')
    UserStatus.val('info', null)
    setTimeout(() => reply.success(), 3000)
  })
}
