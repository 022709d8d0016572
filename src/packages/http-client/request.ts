/*
 * Collects a request through chained calls and hands it to the phone's shell. Setters change only
 * this object, and some check their values at once, since a wrong one would otherwise surface far
 * from its caller. `send` waits for a timer, so that handlers and settings chained after `get` or
 * `post` still count; then a save path decides between `shell.download` and `shell.http`. The
 * shell's answers come back through the stored handlers, and `dispose` stops the request at either
 * stage. A `DisposeBag` does this for a group.
 */
import { shell, type HttpOptions, type HttpResult, type ShellError } from '@/packages/shell'
import { copy, isObject, uid } from '@/packages/utils'
import { encodeQuery, type QueryOptions } from './query'

type Fields = Record<string, unknown>

export type HttpResponse = Pick<HttpResult, 'statusCode' | 'headers' | 'body'>

/** What a failed request reports. */
export interface HttpError {
  code?: number
  msg?: string
  resp: HttpResponse
}

const methods: HttpOptions['method'][] = ['get', 'post', 'put', 'delete']

const responseOf = (source: HttpResult | ShellError): HttpResponse =>
  copy(source as HttpResponse, ['statusCode', 'headers', 'body'])

const errorOf = (error: ShellError = {}): HttpError => ({
  ...copy(error, ['code', 'msg']),
  resp: responseOf(error),
})

function expectText(value: unknown, what: string): asserts value is string {
  if (typeof value !== 'string') throw new TypeError(`${what} must be a string.`)
}

function expectFunction(value: unknown) {
  if (typeof value !== 'function') throw new TypeError(`${String(value)} is not a function.`)
}

/** Adds fields. A name that has a value already gets a list of both. */
function merge(fields: Fields | undefined, added: object): Fields {
  const merged = { ...fields }
  for (const [name, value] of Object.entries(added)) {
    // `flat` keeps repeated additions in one list: 1, then 2, gives [1, 2], and a 3 after that
    // gives [1, 2, 3] instead of [[1, 2], 3].
    merged[name] = merged[name] ? [merged[name], value].flat() : value
  }
  return merged
}

/** Builds one request step by step and hands it to the phone, as an HTTP request or as a download. */
export class HttpRequest {
  private readonly options: QueryOptions
  /**
   * Stays the same for each `send`, so `dispose` can name to the shell what an earlier one
   * started.
   */
  private readonly tag = uid(5)
  /**
   * Set only between `send` and the timer's run. `dispose` tells by it whether the request is
   * still waiting or may be with the shell.
   */
  private timer?: ReturnType<typeof setTimeout>

  private verb: HttpOptions['method'] = 'get'
  private address = ''
  private queryText = ''
  private headers: Record<string, string> = {}
  /**
   * One kind of content at a time: each setter replaces the whole object, so the last kind wins.
   * Only form fields and files go together, and `form` and `attach` each carry the other's part
   * over.
   */
  private data: { form?: Fields; files?: Fields; body?: object | string; stream?: string } = {}
  private cached = true
  private seconds = 30
  private dataType: 'text' | 'json' = 'text'
  private savePath?: string

  private handlers: {
    progress?(progress: number): void
    success?(result: HttpResponse | string): void
    error?(error: HttpError): void
  } = {}

  constructor(options: Partial<QueryOptions> = {}) {
    this.options = { arrayBracket: false, encode: true, ...options }
  }

  /** Gives the method, or sets it; an unknown one becomes "get". */
  method(): string
  method(name: string): this
  method(name?: string): string | this {
    if (name === undefined) return this.verb
    this.verb = methods.find((verb) => verb === name.toLowerCase()) ?? 'get'
    return this
  }

  url(address: string): this {
    expectText(address, 'Url')
    this.address = address
    return this
  }

  header(name: string | Record<string, string>, value = ''): this {
    if (typeof name !== 'string') {
      for (const [field, text] of Object.entries(name)) this.header(field, text)
      return this
    }
    if (/[^\w`|\-#$%&'*+.^~]/.test(name)) throw new TypeError('Invalid character in header field.')
    // Header names ignore case, so a second spelling must not make a second entry: after
    // `Content-Type`, setting `content-type` changes the value under the first spelling.
    const existing = Object.keys(this.headers).find((field) => field.toLowerCase() === name.toLowerCase())
    this.headers[existing ?? name] = value
    return this
  }

  contentType(value: string): this {
    return this.header('Content-Type', value)
  }

  userAgent(value: string): this {
    return this.header('User-Agent', value)
  }

  query(params: object): this {
    // Encoded at once, so later changes to `params` have no effect. `filter` keeps an empty part
    // from leaving a stray `&`; `a=1` and then `b=2` give `a=1&b=2`.
    this.queryText = [this.queryText, encodeQuery(params, this.options)].filter(Boolean).join('&')
    return this
  }

  form(params: object): this {
    this.data = { form: merge(this.data.form, params), files: this.data.files }
    return this
  }

  body(content: unknown): this {
    if (isObject(content)) this.data = { body: content }
    else this.data = { body: ['string', 'number', 'boolean'].includes(typeof content) ? String(content) : '' }
    return this
  }

  /** Sends the bytes of a local file as the body. */
  file(path: string): this {
    expectText(path, 'File path')
    this.data = { stream: path }
    return this
  }

  attach(name: string, path: string): this {
    expectText(path, 'Attach path')
    this.data = { form: this.data.form, files: merge(this.data.files, { [name]: path }) }
    return this
  }

  noCache(): this {
    this.cached = false
    return this
  }

  timeout(seconds: number | string): this {
    // Cuts off fractions and trailing text: "12.9" and "12s" both give 12, while "soon" gives NaN
    // and throws.
    const whole = Number.parseInt(String(seconds), 10)
    if (Number.isNaN(whole)) throw new TypeError('Timeout value must be a number.')
    this.seconds = whole
    return this
  }

  toJSON(): this {
    this.dataType = 'json'
    return this
  }

  /** Makes the request a download to a local file; its success handler receives the file's path. */
  save(path: string): this {
    expectText(path, 'Save path')
    this.savePath = path
    return this
  }

  onProgress(handler: (progress: number) => void): this {
    expectFunction(handler)
    this.handlers.progress = handler
    return this
  }

  onSuccess<Result extends HttpResponse | string = HttpResponse>(handler: (result: Result) => void): this {
    expectFunction(handler)
    this.handlers.success = handler as (result: HttpResponse | string) => void
    return this
  }

  onError(handler: (error: HttpError) => void): this {
    expectFunction(handler)
    this.handlers.error = handler
    return this
  }

  /** Sends once the calling code has run, in place of what this request still waits to send or is sending. */
  send(): this {
    this.dispose()
    this.timer = setTimeout(() => {
      this.timer = undefined
      if (this.savePath === undefined) this.request()
      else this.download(this.savePath)
    })
    return this
  }

  /**
   * A request still waiting ends here without the shell hearing of it. After that, an HTTP request
   * is cancelled by its tag and a download by its address, as no tag is passed to
   * `shell.download`. Handlers and settings stay, so the request can be sent again.
   */
  dispose(): void {
    if (this.timer !== undefined) {
      clearTimeout(this.timer)
      this.timer = undefined
    } else if (this.savePath === undefined) shell.cancelHttp({ tag: this.tag })
    else shell.cancelDownload({ url: this.fullAddress() })
  }

  disposedBy(bag: DisposeBag): void {
    if (!(bag instanceof DisposeBag)) throw new TypeError(`${String(bag)} is not a DisposeBag.`)
    bag.insert(this)
  }

  get(url: string): this {
    return this.method('get').url(url).send()
  }

  post(url: string): this {
    return this.method('post').url(url).send()
  }

  put(url: string): this {
    return this.method('put').url(url).send()
  }

  delete(url: string): this {
    return this.method('delete').url(url).send()
  }

  static GET = (url: string) => new HttpRequest().get(url)
  static POST = (url: string) => new HttpRequest().post(url)
  static PUT = (url: string) => new HttpRequest().put(url)
  static DELETE = (url: string) => new HttpRequest().delete(url)

  private fullAddress(): string {
    if (!this.queryText) return this.address
    // With `x=1` to add, `/list` becomes `/list?x=1` and `/list?p=2` becomes `/list?p=2&x=1`.
    return this.address + (this.address.includes('?') ? '&' : '?') + this.queryText
  }

  private request() {
    const { progress, success, error: fail } = this.handlers
    shell.http(
      {
        tag: this.tag,
        url: this.fullAddress(),
        method: this.verb,
        data: this.content(),
        headers: this.headers,
        cache: this.cached,
        timeout: this.seconds,
        dataType: this.dataType,
        report: Boolean(progress),
      },
      (result, error) => {
        // Without a progress handler, no reports are asked for and a result counts as the answer.
        // With one, only status 1 does: status 0 with progress 40 calls `progress(40)`.
        if (error || !result) fail?.(errorOf(error))
        else if (progress && result.status !== 1) progress(result.progress ?? 0)
        else success?.(responseOf(result))
      },
    )
  }

  private content(): HttpOptions['data'] {
    const { stream, body, form, files } = this.data
    if (stream !== undefined) return { stream }
    if (body) {
      // Overrides a content type set earlier, in whatever case. `header` writes into the same
      // object that `request` passes on.
      if (isObject(body)) this.contentType('application/json')
      return { body }
    }
    if (!form && !files) return undefined
    return { values: form, files: files as Record<string, string | string[]> | undefined }
  }

  /**
   * Of the settings, only the address with its query, the cache choice and the save path go along:
   * method, headers, content, timeout and data type play no part in a download.
   */
  private download(savePath: string) {
    const { progress, success, error: fail } = this.handlers
    shell.download(
      {
        url: this.fullAddress(),
        savePath,
        report: Boolean(progress),
        cache: this.cached,
        allowResume: true,
      },
      (result, error) => {
        // State 0 is a report on the way and state 1 the end; another state, or no result at all,
        // is a failure.
        if (result?.state === 0) progress?.(result.percent ?? 0)
        else if (result?.state === 1) success?.(result.savePath ?? savePath)
        else fail?.(errorOf(error))
      },
    )
  }
}

/** Requests that are cancelled together. */
export class DisposeBag {
  private readonly requests = new Set<HttpRequest>()

  insert(request: HttpRequest): void {
    if (!(request instanceof HttpRequest)) throw new TypeError(`${String(request)} is not a HttpRequest.`)
    this.requests.add(request)
  }

  dispose(): void {
    for (const request of this.requests) request.dispose()
    // The emptied bag can be used again, but a request sent anew must be inserted again to be
    // covered.
    this.requests.clear()
  }
}
