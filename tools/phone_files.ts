import type { IncomingMessage, ServerResponse } from 'node:http'
import { bytesOf } from '../service/core/body.ts'
import type { Upload } from '../service/core/call.ts'
import { sendInParts } from '../service/core/parts.ts'

/** What phones save: a browser can't serve files to its own pages, so they lie here, at the paths pages know. */
export class PhoneFiles {
  private readonly saved = new Map<string, Upload>()

  /** Takes, gives or forgets files below a phone's own directories; false leaves the request to others. */
  handle(request: IncomingMessage, response: ServerResponse): boolean {
    const [path = ''] = (request.url ?? '').split('?')
    if (!/^\/(fs|cache|box)\//.test(path)) return false
    this.answer(path, request, response).catch(() => response.destroy())
    return true
  }

  private async answer(path: string, request: IncomingMessage, response: ServerResponse): Promise<void> {
    // Another site can't send a PUT or a DELETE: the browser asks first, and is answered 404.
    if (request.method === 'PUT') {
      const type = request.headers['content-type'] ?? 'application/octet-stream'
      this.saved.set(path, { type, bytes: await bytesOf(request) })
      response.writeHead(204).end()
      return
    }
    if (request.method === 'DELETE') {
      for (const file of this.saved.keys()) if (file.startsWith(path)) this.saved.delete(file)
      response.writeHead(204).end()
      return
    }
    const file = request.method === 'GET' ? this.saved.get(path) : undefined
    if (!file) {
      response.writeHead(404).end()
      return
    }
    // A saved file may change, and must not run as a page of the app.
    response.setHeader('cache-control', 'no-store')
    response.setHeader('content-security-policy', 'sandbox')
    sendInParts(file, request, response)
  }
}
