import { askModule } from '@/model/tool/callModule'
import { shell, type AppleCredentialState, type Done, type NativeOperation } from '@/packages/shell'

/** What an adapter answers: the step that answered, whether it succeeded, and what it brought. */
export interface SocialResult {
  type: string
  status?: boolean
  [field: string]: unknown
}
type Answer = (result: SocialResult) => void

/** Runs one step of a social login and answers the module's own record, marked with the step. */
function step<Params, Result extends Done>(
  operation: NativeOperation<Params, Result> | undefined,
  params: NoInfer<Params>,
  [done, failed = done]: [done: string, failed?: string],
  answer: Answer,
  keep: (result: Result) => void,
) {
  askModule(operation, params, (result) => {
    if (result?.status !== true) return answer({ type: failed, status: false })
    keep(result)
    answer({ ...result, type: done })
  })
}

function parse(info: string): unknown {
  try {
    return JSON.parse(info)
  } catch {
    return undefined
  }
}

type ScreenType = 'vertical' | 'crosswise'

class QQ {
  isInstalled?: SocialResult
  openId = ''
  accessToken = ''
  userInfo: unknown
  private requestStatus = false

  checkInstalled(answer: Answer) {
    askModule(shell.nativeModule('QQPlus')?.installed, undefined, (result) => {
      this.isInstalled = { type: 'installed', class: 'qq', status: result?.status === true }
      answer(this.isInstalled)
    })
  }

  getOpenId(answer: Answer) {
    this.checkInstalled((check) => (check.status ? this.login(answer) : answer(check)))
  }

  getLoginUserInfo(answer: Answer) {
    this.getOpenId(answer)
  }

  login(answer: Answer) {
    step(shell.nativeModule('QQPlus')?.login, undefined, ['login'], answer, ({ openId, accessToken }) => {
      this.openId = openId
      this.accessToken = accessToken
    })
  }

  getUserInfo(answer: Answer) {
    step(shell.nativeModule('QQPlus')?.getUserInfo, undefined, ['getUserInfo'], answer, ({ info }) => {
      this.userInfo = parse(info)
    })
  }

  // Where the login needs a screen that stands upright, these turn it first and log in once it does.

  getRequestStatus = () => this.requestStatus
  setRequestStatus = (status: boolean) => void (this.requestStatus = status)

  /** Reports how the screen lies: at once, and at every change. */
  checkMediaChangeStatus(report: (screen: { screenType: ScreenType }) => void) {
    const upright = window.matchMedia('(orientation: portrait)')
    const tell = () => report({ screenType: upright.matches ? 'vertical' : 'crosswise' })
    upright.addEventListener('change', tell)
    tell()
  }

  /** Reports how the page lies at every change of its size. */
  checkScreenStatus(report: (screen: { screenType: ScreenType }) => void) {
    window.addEventListener('resize', () =>
      report({ screenType: window.innerHeight >= window.innerWidth ? 'vertical' : 'crosswise' }),
    )
  }

  /** Turns a phone that lies crosswise upright, where the system allows it. */
  checkScreenOrientationStatus(answer: Answer) {
    const result: SocialResult = { type: 'screenOrientation', status: false }
    this.checkMediaChangeStatus(({ screenType }) => {
      if (screenType === 'crosswise' && shell.device.systemType === 'android') {
        shell.setScreenOrientation({ orientation: 'portrait_up' })
        Object.assign(result, { screenType, status: true })
      }
      answer(result)
    })
  }

  checkGetOpenIdStatusByScreen(answer: Answer) {
    let isListening = false
    this.checkScreenOrientationStatus(() => {
      // With a listener added at each turn of the phone, one resize would log in several times.
      if (isListening) return
      isListening = true
      this.checkScreenStatus(({ screenType }) => {
        if (screenType === 'vertical' && this.requestStatus) this.getOpenId(answer)
      })
    })
  }

  setScreenOrientationWithLandscape() {
    shell.setScreenOrientation({ orientation: 'auto_landscape' })
  }
}

class WX {
  loginCode = ''
  accessToken = ''
  openId = ''
  userInfo?: Record<string, unknown>

  checkInstalled(answer: Answer) {
    askModule(shell.nativeModule('wxPlus')?.isInstalled, undefined, (result) =>
      answer({ type: 'installed', class: 'wx', status: result?.installed === true }),
    )
  }

  getOpenId(answer: Answer) {
    this.checkInstalled((check) => (check.status ? this.authLogin(answer) : answer(check)))
  }

  getLoginUserInfo(answer: Answer) {
    this.getOpenId(answer)
  }

  authLogin(answer: Answer) {
    step(shell.nativeModule('wxPlus')?.auth, {}, ['login', 'autoLogin'], answer, ({ code }) => {
      this.loginCode = code
    })
  }

  /** Answers only after an authorisation. */
  getToken(answer: Answer) {
    if (!this.loginCode) return
    const exchange = shell.nativeModule('wxPlus')?.getToken
    step(exchange, { code: this.loginCode }, ['getToken'], answer, ({ openId, accessToken }) => {
      this.accessToken = accessToken
      this.openId = openId
    })
  }

  /** Answers only once there is a token. */
  getUserInfo(answer: Answer) {
    const { accessToken, openId } = this
    if (!accessToken || !openId) return
    const ask = shell.nativeModule('wxPlus')?.getUserInfo
    step(ask, { accessToken, openId }, ['getUserInfo'], answer, (result) => {
      this.userInfo = result
    })
  }
}

const authticationStateSub: Record<AppleCredentialState, string> = {
  userIdError: '用户ID无效',
  revoked: '苹果授权凭证失效',
  authorized: '苹果授权凭证状态良好',
  notFound: '未发现苹果授权凭证',
  transferred: '苹果授权凭证转移的',
  unknownError: '未知错误',
  unsupported: '不支持苹果登录',
}

/** Elsewhere than on iOS its operations never answer. */
class Apple {
  private readonly allowInit = shell.device.systemType === 'ios'

  checkAppleLoginStatus() {
    return this.allowInit
  }

  getAppleLoginInfo(answer: Answer) {
    if (!this.allowInit) return
    askModule(shell.nativeModule('Apple')?.login, undefined, (result, error) => {
      if (result?.status !== true) return answer({ ...error, type: 'getUserInfo' })
      const { user = '', authorizationCode, fullName } = result.authInfo ?? {}
      this.verify({ user, authorizationCode, nickname: fullName?.nickname ?? '' }, answer)
    })
  }

  /** A credential counts only while Apple still stands by it. */
  private verify(credential: { user: string; authorizationCode?: string; nickname: string }, answer: Answer) {
    askModule(shell.nativeModule('Apple')?.getAuthticationState, { user: credential.user }, (result) => {
      const state = result?.state
      const checked = { type: 'verify', describe: state && authticationStateSub[state] }
      if (state === 'authorized') answer({ ...checked, status: true, ...credential })
      else answer({ ...checked, status: false })
    })
  }

  checkObserveAppleSignInState(report: (state?: Record<string, unknown>) => void) {
    if (this.allowInit) askModule(shell.nativeModule('Apple')?.observeAppleSignInState, undefined, report)
  }
}

export const QQLogin = new QQ()
export const WXLogin = new WX()
export const AppleLogin = new Apple()
