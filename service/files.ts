import { createReadStream, existsSync, statSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { basename, extname, join } from 'node:path'
import { allLives } from './content/catalog.ts'
import { draw } from './pictures/draw.ts'
import { sharedOf } from './areas/general.ts'
import { livePage, sharedPage } from './web_pages.ts'
import type { World } from './state/world.ts'

const mediaFolder = join(import.meta.dirname, 'media')
const mediaTypes: Record<string, string> = { '.mp4': 'video/mp4', '.m4a': 'audio/mp4' }

interface Span {
  start: number
  end: number
}

/** The part of the file that a player asks for; nothing when the range can't be read or met. */
function spanOf(range: string, size: number): Span | undefined {
  const [, from = '', to = ''] = /^bytes=(\d*)-(\d*)$/.exec(range) ?? []
  if (!from && !to) return undefined
  const start = from ? Number(from) : Math.max(size - Number(to), 0)
  const end = from && to ? Math.min(Number(to), size - 1) : size - 1
  return start <= end ? { start, end } : undefined
}

function sendMedia(name: string, request: IncomingMessage, response: ServerResponse): boolean {
  const file = join(mediaFolder, basename(name))
  const type = mediaTypes[extname(file)]
  if (!type || !existsSync(file)) return false
  const { size } = statSync(file)
  const headers = { 'content-type': type, 'accept-ranges': 'bytes' }
  const { range } = request.headers
  if (!range) {
    response.writeHead(200, { ...headers, 'content-length': size })
    createReadStream(file).pipe(response)
    return true
  }
  const span = spanOf(range, size)
  if (!span) {
    response.writeHead(416, { 'content-range': `bytes */${size}` }).end()
    return true
  }
  response.writeHead(206, {
    ...headers,
    'content-length': span.end - span.start + 1,
    'content-range': `bytes ${span.start}-${span.end}/${size}`,
  })
  createReadStream(file, span).pipe(response)
  return true
}

/** What the answers link to: drawn pictures, uploads, media, and the web pages of shares and lives. */
export function sendFiles(world: World, url: URL, request: IncomingMessage, response: ServerResponse): void {
  const send = (type: string, body: string | Uint8Array) => {
    response.writeHead(200, { 'content-type': type, 'cache-control': 'max-age=86400' }).end(body)
    return true
  }
  const [, , kind = '', ...rest] = url.pathname.split('/')
  const [first = '', second = ''] = rest

  const answer = (): boolean => {
    switch (kind) {
      case 'pictures': {
        const picture = draw(rest)
        return picture !== undefined && send('image/svg+xml; charset=utf-8', picture)
      }
      case 'uploads': {
        const upload = world.uploads.get(first)
        return upload !== undefined && send(upload.type, upload.bytes)
      }
      case 'media':
        return sendMedia(first, request, response)
      case 'share':
        return send('text/html; charset=utf-8', sharedPage(sharedOf(world, first, Number(second))))
      case 'live': {
        const live = allLives.find(({ id }) => id === Number(first))
        return live !== undefined && send('text/html; charset=utf-8', livePage(live))
      }
      default:
        return false
    }
  }
  const lost = () => response.writeHead(404, { 'content-type': 'text/plain; charset=utf-8' }).end('Not found')
  try {
    if (!answer()) lost()
  } catch {
    lost()
  }
}
