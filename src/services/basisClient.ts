import { UserToken } from '@/globalData/UserToken'
import { HttpClient, type HttpError, type Interceptor } from '@/packages/http-client'
import { shell } from '@/packages/shell'
import { DOMAIN } from './config'
import { endLogin } from './endLogin'
import type { Answer, Envelope } from './envelope'

export type Params = Record<string, unknown>

const commonParams = () => ({
  lanwei_client: 'app',
  lanwei_platform: shell.device.systemType,
  lanwei_app_version: shell.device.appVersion,
  lanwei_app_channel: shell.device.channel,
  imei: shell.device.deviceId,
  deviceModel: shell.device.deviceModel,
  netType: shell.device.connectionType,
})

const isLogout = (url: string, method: string) => method === 'DELETE' && url === '/api/common/v1/auth/token'

/** Reaches the service's paths with the device's facts and the login token. */
export class BasisClient extends HttpClient {
  constructor() {
    super(DOMAIN.URL)
  }

  makeJSONRequest<Data>(
    url: string,
    method: 'GET' | 'POST' | 'DELETE',
    params?: Params,
    interceptor?: Interceptor,
  ): Answer<Data> {
    const token = UserToken.val('token')
    const sent = this.makeRequest(url, method, { ...params, ...commonParams() }, (request) => {
      request.header('X-User-DeviceType', shell.device.systemType)
      request.header('X-User-DeviceID', shell.device.deviceId)
      if (token) request.header('Authorization', token)
      interceptor?.(request)
      request.toJSON()
    })
    return sent.then(
      // A 204 has no body, yet the service has done what was asked: only a 403 gives no answer.
      (body) => (body || {}) as Envelope<Data>,
      (error: HttpError) => {
        console.warn('request failed', url, error.resp.statusCode ?? error.msg)
        const current = UserToken.val('token')
        // A 403 that meets nobody logged in ends no login: it is told like any other failure.
        if (Number(error.resp.statusCode) !== 403 || !(token || current)) throw error
        // A slow answer to a visitor, or to an earlier login, must not end the one that has followed.
        if (current === token && !isLogout(url, method)) endLogin()
        return undefined
      },
    )
  }

  simpleGet<Data>(url: string, params?: Params): Answer<Data> {
    return this.makeJSONRequest(url, 'GET', params)
  }

  postJSON<Data>(url: string, body: Params): Answer<Data> {
    return this.makeJSONRequest(url, 'POST', {}, (request) => request.body(body))
  }

  postForm<Data>(url: string, form: Params): Answer<Data> {
    return this.makeJSONRequest(url, 'POST', {}, (request) => request.form(form))
  }
}
