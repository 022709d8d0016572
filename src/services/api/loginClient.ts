import { UserFailure } from '@/globalData/UserFailure'
import { UserStatus, type UserRecord } from '@/globalData/UserStatus'
import { UserToken } from '@/globalData/UserToken'
import { recordIn } from '@/packages/mappable'
import { get, postForm, postJSON, remove } from '@/services/endpoints'
import { lacksData } from '@/services/envelope'
import { askNewest } from '@/services/newestAnswer'

/** What every way to log in answers; `is_new` marks a user who was registered by it. */
export interface LoginData {
  token: string
  user?: { id: number | string } | null
  is_new?: number | boolean
}

/** Comes without a token for a social account that no user has bound yet. `authUserInfo` is then what binds it. */
interface SocialLoginData extends Partial<LoginData> {
  authUserInfo?: { unionid?: string; type?: string } | null
}

const readUser = get<never, UserRecord>('auth/user')

/** Whether the newest record of the logged-in user is there. "ended": the service no longer takes the login. */
type UserLoad = 'there' | 'failed' | 'ended'

const thereIf = (isThere: boolean): UserLoad => (isThere ? 'there' : 'failed')

async function keepNewestUser(): Promise<UserLoad> {
  const isNewest = askNewest('user')
  try {
    const answer = await readUser()
    if (!answer) return 'ended'
    // A refusal must not empty the user's record.
    if (lacksData(answer)) return 'failed'
    if (!isNewest()) return thereIf(Boolean(UserStatus.val('info')))
    const user = (recordIn(answer.data) as UserRecord | null | undefined) ?? null
    UserStatus.val('info', user)
    if (user?.id && !UserToken.val('userId')) UserToken.val('userId', String(user.id))
    return thereIf(user !== null)
  } catch {
    // The client has logged it; the next start or change of tab asks again.
    return 'failed'
  }
}

export const loginClient = {
  userLogin: postForm<'account' | 'type' | 'password', LoginData>('auth/token'),
  socialLogin: postJSON<'type' | 'code' | 'nickname' | 'unionid', SocialLoginData>('auth/socialite-login'),
  bindSocialByPhone: postJSON<'unionid' | 'type' | 'phone' | 'verify_code', LoginData>('auth/socialite-bind'),
  getOneKeyLoginExtraParam: postForm<'token', LoginData>('auth/quick-login'),
  userLogout: remove('auth/token'),
  readUser,
  sendVerificatyCodeByType: postForm<'account' | 'type' | 'way'>('auth/send-verify-code'),
  userRegister: postForm<'account' | 'verify_code' | 'password' | 'account_type', LoginData>('auth/register'),

  /**
   * Loads the logged-in user's record into `UserStatus`, and tells how that ended; it never throws. Pages that lack the
   * record learn from `UserFailure` whether it is still on its way.
   */
  async getUserInfo(): Promise<UserLoad> {
    const asked = UserFailure.val('asked') + 1
    UserFailure.reset({ asked, hasFailed: false })
    const load = await keepNewestUser()
    if (UserFailure.val('asked') === asked) UserFailure.val('hasFailed', load !== 'there')
    return load
  },
}
