import { UserToken } from '@/globalData/UserToken'
import { askModule, callModule } from '@/model/tool/callModule'
import { doubleTapTime } from '@/packages/page-entry'
import { route } from '@/packages/route-func'
import { shell, type CarrierTheme, type ShellError } from '@/packages/shell'
import { pause } from '@/packages/utils'
import { submit } from '@/scripts/request/call'
import { completeSignIn, type SignInOptions } from './completeSignIn'
import { messagePop } from '@/scripts/tool/messagePop'
import { loginClient } from '@/services/api/loginClient'

/** The colours and the logo of the carrier's own screen, which shows the phone's number. */
const theme: CarrierTheme = {
  background: '#FFFFFF',
  logo: { path: 'widget://assets/common/logo_fillet.png' },
  phone: { phoneColor: '#333333', sloganColor: '#999999' },
  login: { bgColor: '#9AD64C', textColor: '#FFFFFF' },
  other: { textColor: '#666666', borderColor: '#9AD64C' },
  privacy: { textColor: '#999999', linkColor: '#9ad64c' },
}

interface OneKeyOptions extends SignInOptions {
  /** What differs on the carrier's screen. */
  look?: Partial<CarrierTheme>
  /** The user came back from it without a login. */
  onError: (error: ShellError) => void
}

async function isAvailable(): Promise<boolean> {
  const check = shell.nativeModule('ShanYan')?.checkEnvAvailable
  const answer = await callModule(check, undefined).catch(() => undefined)
  return answer?.success === true
}

/** Logs in with the number that the carrier knows. Where that can't be done, the login page opens instead. */
export async function startOneKeyLogin({ look, onError, ...options }: OneKeyOptions) {
  const tapOver = pause(doubleTapTime)
  if (!(await isAvailable())) return route('/login')
  // The second of two quick taps would hit the carrier's button, and log in.
  await tapOver
  const [given, error] = await new Promise<[given?: { token: string }, error?: ShellError]>((resolve) =>
    askModule(shell.nativeModule('ShanYan')?.getLoginToken, { ...theme, ...look }, (...answer) =>
      resolve(answer),
    ),
  )
  if (!given?.token) return onError(error ?? {})
  messagePop.toast('正在登录...')
  const before = UserToken.val('token')
  const answer = await submit(loginClient.getOneKeyLoginExtraParam({ token: given.token }))
  // The user could go on meanwhile, and log in with another account.
  if (UserToken.val('token') !== before) return
  if (!answer) return
  const newUser: SignInOptions = { closeAfter: 0, next: '/complete_personal_data' }
  const isDone = completeSignIn(answer.data, { ...options, ...(answer.data?.is_new ? newUser : {}) })
  if (!isDone) messagePop.toast('连接错误')
}
