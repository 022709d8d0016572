import { shell } from '@/packages/shell'
import { escapeTexts } from './query'
import { HttpRequest, type DisposeBag, type HttpError } from './request'

export { DisposeBag, HttpRequest, type HttpError, type HttpResponse } from './request'

/** Adds headers and a body to a request before it is sent. */
export type Interceptor = (request: HttpRequest) => void

/** Makes requests to the paths below one address. */
export class HttpClient {
  constructor(
    private readonly baseUrl = '',
    private readonly disposeBag?: DisposeBag,
  ) {}

  _buildRequest(url: string, method: string, params: object = {}, interceptor?: Interceptor): HttpRequest {
    const isWhole = /^\w+:\/\//.test(url) || !this.baseUrl
    const address = isWhole ? url : `${this.baseUrl.replace(/\/+$/, '')}/${url.replace(/^\/+/, '')}`
    const encode = shell.device.systemType === 'ios'
    const request = new HttpRequest({ encode, arrayBracket: true })
      .method(method)
      .url(address)
      .query(encode ? params : escapeTexts(params))
    if (this.disposeBag) request.disposedBy(this.disposeBag)
    interceptor?.(request)
    return request
  }

  /** Resolves with the body of a 2xx response; everything else rejects with an `HttpError`. */
  makeRequest(url: string, method: string, params?: object, interceptor?: Interceptor): Promise<unknown> {
    const request = this._buildRequest(url, method, params, interceptor)
    return new Promise((resolve, reject) => {
      const fail = (error: HttpError) => reject(error)
      request
        .onSuccess((resp) => {
          const { statusCode = 0, body } = resp
          if (statusCode >= 200 && statusCode <= 299) resolve(body)
          else fail({ code: 0, msg: JSON.stringify(body), resp })
        })
        .onError(fail)
        .send()
    })
  }
}
