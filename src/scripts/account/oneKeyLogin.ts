import { UserToken } from '@/globalData/UserToken'
import { doubleTapTime } from '@/packages/page-entry'
import { route } from '@/packages/route-func'
import { shell } from '@/packages/shell'
import { pause, promisifyApi } from '@/packages/utils'
import { submit } from '@/scripts/request/call'
import { completeSignIn, type SignInOptions } from './completeSignIn'
import { messagePop } from '@/scripts/tool/messagePop'
import { loginClient } from '@/services/api/loginClient'

/** The colours and the logo of the carrier's own screen, which shows the phone's number. */
const theme = {
  background: '#FFFFFF',
  logo: { path: 'widget://assets/common/logo_fillet.png' },
  phone: { phoneColor: '#333333', sloganColor: '#999999' },
  login: { bgColor: '#9AD64C', textColor: '#FFFFFF' },
  other: { textColor: '#666666', borderColor: '#9AD64C' } as { textColor: string; borderColor?: string },
  privacy: { textColor: '#999999', linkColor: '#9ad64c' },
}

export interface OneKeyError {
  code?: number
  type?: string
  msg?: string
}

interface OneKeyOptions extends SignInOptions {
  /** What differs on the carrier's screen. */
  look?: Partial<typeof theme>
  /** The user came back from it without a login. */
  onError: (error: OneKeyError) => void
}

async function isAvailable(): Promise<boolean> {
  const check = shell.nativeModule('ShanYan')?.checkEnvAvailable
  if (!check) return false
  const answer = await promisifyApi<{ success?: boolean }>(check)().catch(() => undefined)
  return answer?.success === true
}

/** The carrier's token, for the service to exchange. Rejects with a `OneKeyError` when the user gives none. */
async function getToken(look: OneKeyOptions['look']): Promise<string> {
  const ask = shell.nativeModule('ShanYan')?.getLoginToken
  if (!ask) throw {} satisfies OneKeyError
  return (await promisifyApi<{ token: string }>(ask)({ ...theme, ...look })).token
}

/** Logs in with the number that the carrier knows. Where that can't be done, the login page opens instead. */
export async function startOneKeyLogin({ look, onError, ...options }: OneKeyOptions) {
  const tapOver = pause(doubleTapTime)
  if (!(await isAvailable())) return route('/login')
  // The second of two quick taps would hit the carrier's button, and log in.
  await tapOver
  let token: string
  try {
    token = await getToken(look)
  } catch (error) {
    return onError((error ?? {}) as OneKeyError)
  }
  messagePop.toast('正在登录...')
  const before = UserToken.val('token')
  const answer = await submit(loginClient.getOneKeyLoginExtraParam({ token }))
  // The user could go on meanwhile, and log in with another account.
  if (UserToken.val('token') !== before) return
  if (!answer) return
  const newUser: SignInOptions = { closeAfter: 0, next: '/complete_personal_data' }
  const isDone = completeSignIn(answer.data, { ...options, ...(answer.data?.is_new ? newUser : {}) })
  if (!isDone) messagePop.toast('连接错误')
}
