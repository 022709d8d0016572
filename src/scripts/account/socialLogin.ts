import { shell, type ShellCallback } from '@/packages/shell'
import { isObject } from '@/packages/utils'

/** What an adapter answers: the step that answered, whether it succeeded, and what it brought. */
export interface SocialResult {
  type: string
  status?: boolean
  [field: string]: unknown
}
type Answer = (result: SocialResult) => void
type ModuleRecord = Record<string, unknown>

/** Runs an operation of a native module. One that the phone does not carry answers like a refused one. */
function run(
  module: string,
  operation: string,
  params: ModuleRecord,
  answer: (result?: ModuleRecord, error?: ModuleRecord) => void,
) {
  const call = shell.nativeModule(module)?.[operation]
  if (call) call(params, answer as ShellCallback<never>)
  else answer()
}

/** Runs one step of a social login and answers the module's own record, marked with the step. */
function step(
  [module, operation, params = {}]: [module: string, operation: string, params?: ModuleRecord],
  [done, failed = done]: [done: string, failed?: string],
  answer: Answer,
  keep: (result: ModuleRecord) => void,
) {
  run(module, operation, params, (result) => {
    if (result?.status !== true) return answer({ type: failed, status: false })
    keep(result)
    answer({ ...result, type: done })
  })
}

const text = (value: unknown) => (typeof value === 'string' ? value : '')

function parse(info: unknown): unknown {
  try {
    return JSON.parse(text(info))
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
    run('QQPlus', 'installed', {}, (result) => {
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
    step(['QQPlus', 'login'], ['login'], answer, (result) => {
      this.openId = text(result.openId)
      this.accessToken = text(result.accessToken)
    })
  }

  getUserInfo(answer: Answer) {
    step(['QQPlus', 'getUserInfo'], ['getUserInfo'], answer, ({ info }) => (this.userInfo = parse(info)))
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
  userInfo?: ModuleRecord

  checkInstalled(answer: Answer) {
    run('wxPlus', 'isInstalled', {}, (result) =>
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
    step(['wxPlus', 'auth'], ['login', 'autoLogin'], answer, ({ code }) => (this.loginCode = text(code)))
  }

  /** Answers only after an authorisation. */
  getToken(answer: Answer) {
    if (!this.loginCode) return
    step(['wxPlus', 'getToken', { code: this.loginCode }], ['getToken'], answer, (result) => {
      this.accessToken = text(result.accessToken)
      this.openId = text(result.openId)
    })
  }

  /** Answers only once there is a token. */
  getUserInfo(answer: Answer) {
    const { accessToken, openId } = this
    if (!accessToken || !openId) return
    step(['wxPlus', 'getUserInfo', { accessToken, openId }], ['getUserInfo'], answer, (result) => {
      this.userInfo = result
    })
  }
}

const authticationStateSub: Record<string, string> = {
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
    run('Apple', 'login', {}, (result, error) => {
      if (result?.status !== true) return answer({ ...error, type: 'getUserInfo' })
      const { user, authorizationCode, fullName } = (result.authInfo ?? {}) as ModuleRecord
      const nickname = isObject(fullName) ? text((fullName as ModuleRecord).nickname) : ''
      this.verify({ user: text(user), authorizationCode, nickname }, answer)
    })
  }

  /** A credential counts only while Apple still stands by it. */
  private verify(credential: { user: string; authorizationCode: unknown; nickname: string }, answer: Answer) {
    run('Apple', 'getAuthticationState', { user: credential.user }, (result) => {
      const state = text(result?.state)
      const checked = { type: 'verify', describe: authticationStateSub[state] }
      if (state === 'authorized') answer({ ...checked, status: true, ...credential })
      else answer({ ...checked, status: false })
    })
  }

  checkObserveAppleSignInState(report: (state?: ModuleRecord) => void) {
    if (this.allowInit) run('Apple', 'observeAppleSignInState', {}, report)
  }
}

export const QQLogin = new QQ()
export const WXLogin = new WX()
export const AppleLogin = new Apple()
