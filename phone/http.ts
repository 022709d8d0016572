/*
 * Sends the pages' requests and downloads through XMLHttpRequest and turns its events into
 * answers. Both kinds check the connection first, then enter a way to abort in one shared map,
 * under a key made of the kind and a tag or address; `cancel` finds it there, and the end of the
 * request removes it. With `report` set, a caller gets progress answers before the last one, so
 * the callback may run many times.
 */
import type {
  DownloadOptions,
  DownloadReport,
  HttpOptions,
  HttpResult,
  ShellCallback,
  ShellError,
} from '@/packages/shell/contract'
import { files } from './files'

const failure = { unreachable: 0, late: 1, unreadable: 3 }

/** Pages may hand over an address with plain text in its query: whatever can't stand there gets encoded. */
function requestAddress(url: string): string {
  // A lone percent sign or a hash would spoil the query, and the URL parser drops tabs and line
  // breaks. `?q=50%&t=#1` becomes `?q=50%25&t=%231`, while a finished escape such as `%20` stays.
  // An address that can't be parsed throws, so callers keep this inside a `try`.
  return new URL(url.replace(/%(?![\da-f]{2})|[#\t\n\r]/gi, encodeURIComponent), document.baseURI).href
}

const formText = (value: unknown) =>
  typeof value === 'object' && value !== null ? JSON.stringify(value) : String(value ?? '')

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [value])

/**
 * The first that is present wins: stream, then body, then form fields. An empty string still
 * counts as a body. Files need multipart data; without them the fields go out URL-encoded.
 */
async function bodyOf({ data }: HttpOptions): Promise<XMLHttpRequestBodyInit | null> {
  if (!data) return null
  if (data.stream) return files.read(data.stream)
  if (data.body !== undefined) return typeof data.body === 'string' ? data.body : JSON.stringify(data.body)
  const form = data.files ? new FormData() : new URLSearchParams()
  for (const [name, value] of Object.entries(data.values ?? {})) {
    // A list repeats its name: `{ id: [1, 2] }` gives `id=1&id=2`, and an empty list adds nothing.
    for (const each of listOf(value)) form.append(name, formText(each))
  }
  if (form instanceof FormData) {
    for (const [name, paths] of Object.entries(data.files ?? {})) {
      for (const path of [paths].flat()) form.append(name, await files.read(path), fileName(path))
    }
  }
  return form
}

/**
 * The query goes first, since it may hold slashes itself: `a/b.png?from=x/y` gives `b.png`. A path
 * that ends in a slash gives `file`.
 */
const fileName = (path: string) =>
  path
    .replace(/[?#].*/, '')
    .split('/')
    .pop() || 'file'

function headersOf(request: XMLHttpRequest): Record<string, string> {
  const lines = request.getAllResponseHeaders().trim().split(/\r?\n/)
  return Object.fromEntries(
    lines.filter(Boolean).map((line) => {
      // Only the first colon divides, so a value such as a time keeps its own colons.
      const colon = line.indexOf(':')
      return [line.slice(0, colon), line.slice(colon + 1).trim()]
    }),
  )
}

/** The answer's body as it was asked for; throws when it is not the JSON that it should be. */
const readBody = ({ responseText }: XMLHttpRequest, { dataType }: HttpOptions): unknown =>
  dataType === 'json' && responseText ? JSON.parse(responseText) : responseText

/** The phone's network: real requests, made for the pages. */
export class Network {
  private readonly running = new Map<string, () => void>()

  constructor(private readonly online: () => boolean) {}

  async send(options: HttpOptions, answer: ShellCallback<HttpResult>): Promise<void> {
    const fail = (error: ShellError) => answer(undefined, error)
    if (!this.online()) return fail({ code: failure.unreachable, msg: '网络不可用' })

    const request = new XMLHttpRequest()
    const key = `http ${options.tag}`
    const abort = () => request.abort()
    // Entered before the body is read, which may take a while, so that `cancel` can already find
    // it. The function also serves as this call's mark: after the wait, a missing or different
    // entry means that the call is no longer wanted, and it ends without an answer.
    this.running.set(key, abort)
    let body: XMLHttpRequestBodyInit | null
    try {
      body = await bodyOf(options)
      // Cancelled meanwhile, and perhaps sent again.
      if (this.running.get(key) !== abort) return
      request.open(options.method.toUpperCase(), requestAddress(options.url))
      // Headers can be set only between `open` and `send`.
      for (const [name, value] of Object.entries(options.headers)) request.setRequestHeader(name, value)
    } catch (error) {
      this.running.delete(key)
      return fail({ code: failure.unreachable, msg: String(error) })
    }
    if (!options.cache) request.setRequestHeader('Cache-Control', 'no-cache')
    // Seconds become milliseconds: 30 gives 30000. Zero means no limit.
    request.timeout = options.timeout * 1000
    if (options.report) {
      request.upload.addEventListener('progress', ({ loaded, total }) =>
        answer({ status: 0, progress: total ? Math.round((loaded / total) * 100) : 0 }),
      )
    }
    request.addEventListener('loadend', () => this.running.delete(key))
    request.addEventListener('error', () => fail({ code: failure.unreachable, msg: '无法连接服务器' }))
    request.addEventListener('timeout', () => fail({ code: failure.late, msg: '请求超时' }))
    // This event comes for whatever status the server sends, so a 404 is answered as a result, not
    // as an error.
    request.addEventListener('load', () => {
      const result: HttpResult = { statusCode: request.status, headers: headersOf(request) }
      try {
        result.body = readBody(request, options)
      } catch {
        // The caller still gets the status, the headers and the raw text.
        return fail({ ...result, code: failure.unreadable, msg: '数据格式错误', body: request.responseText })
      }
      answer(options.report ? { ...result, status: 1 } : result)
    })
    request.send(body)
  }

  download(options: DownloadOptions, answer: ShellCallback<DownloadReport>): void {
    const fail = () => answer({ state: 2 }, { code: failure.unreachable, msg: '下载失败' })
    if (!this.online()) return fail()
    const request = new XMLHttpRequest()
    // The key holds the address as the page gave it, not the encoded one, and `cancel` must be
    // given the same text.
    const key = `download ${options.url}`
    try {
      request.open('GET', requestAddress(options.url))
    } catch {
      return fail()
    }
    this.running.set(key, () => request.abort())
    request.responseType = 'blob'
    if (options.report) {
      request.addEventListener('progress', ({ loaded, total }) =>
        answer({ state: 0, percent: total ? Math.round((loaded / total) * 100) : 0 }),
      )
    }
    request.addEventListener('loadend', () => this.running.delete(key))
    request.addEventListener('error', fail)
    request.addEventListener('load', async () => {
      // An error page must not be saved as if it were the file.
      if (request.status < 200 || request.status > 299) return fail()
      const { savePath } = options
      await files
        .write(savePath, request.response as Blob)
        .then(() => answer({ state: 1, percent: 100, savePath }), fail)
    })
    request.send()
  }

  /** Ends a running request without an answer. */
  cancel(kind: 'http' | 'download', name: string): void {
    const key = `${kind} ${name}`
    const abort = this.running.get(key)
    // For a request that is still preparing its body, this removal is what stops it, as aborting
    // does nothing before `open`. Later the abort ends it silently, since nothing here listens for
    // `abort`.
    this.running.delete(key)
    abort?.()
  }
}
