import { AsyncFunc } from '@/packages/async-func'
import { CallRemoteFunction } from '@/packages/remote-func'
import { messagePop } from './messagePop'

/** What a failed request rejects with, or any error that was thrown on the way to its result. */
interface Failure extends Partial<Error> {
  code?: number
  msg?: string
  resp?: { statusCode?: number | string; body?: { message?: string } | null }
}

export const clientMessagePop = {
  /** Tells the user about a failed request. A 403 ends the login instead, which speaks for itself. */
  errMessagePop(err: unknown, errUrl = '') {
    const { resp, code, msg, name, message, stack } = (err ?? {}) as Failure
    if (Number(resp?.statusCode) === 403) {
      AsyncFunc(CallRemoteFunction, 100)('userLogout')
      return
    }
    // Picked one by one: a query, a header or an answer's data may hold what must not be in a log.
    const reason = resp?.body?.message ?? msg ?? message
    console.warn('-------err------url---start---')
    console.warn(errUrl.split('?')[0])
    console.warn(JSON.stringify({ statusCode: resp?.statusCode, code, name, reason, stack }))
    console.warn('-------err------url---end---')
    messagePop.toast(resp?.body?.message || '连接错误')
  },
}
