import { UserToken } from '@/globalData/UserToken'
import { endLogin } from '@/services/endLogin'
import { messageOf } from '@/services/envelope'
import { messagePop } from './messagePop'

/** What a failed request rejects with, or any error that was thrown on the way to its result. */
interface Failure {
  code?: number
  resp?: { statusCode?: number | string; body?: unknown }
}

export const clientMessagePop = {
  /** Tells the user about a failed request. A 403 ends the login instead, if there is one, without a message. */
  errMessagePop(err: unknown, errUrl = '') {
    const { resp, code } = (err ?? {}) as Failure
    const isForbidden = Number(resp?.statusCode) === 403
    if (isForbidden && UserToken.val('token')) return endLogin()
    // Nothing else: a query, a reason or an answer's data may hold what must not be in a log.
    console.warn('request failed', errUrl.split('?')[0], resp?.statusCode, code)
    messagePop.toast(isForbidden ? '请先登录' : messageOf(resp?.body) || '连接错误')
  },
}
