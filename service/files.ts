import { existsSync, readFileSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { basename, extname, join } from 'node:path'
import { allLives } from './content/catalog.ts'
import { bytesOf } from './core/body.ts'
import { sendInParts } from './core/parts.ts'
import { draw } from './pictures/draw.ts'
import { drawEmoji } from './pictures/emoji.ts'
import { sharedOf } from './areas/general.ts'
import { livePage, sharedPage, signingPage, storePage } from './web_pages.ts'
import type { World } from './state/world.ts'

const mediaFolder = join(import.meta.dirname, 'media')
const mediaTypes: Record<string, string> = {
  '.mp4': 'video/mp4',
  '.m4a': 'audio/mp4',
  '.jpg': 'image/jpeg',
}

function sendMedia(name: string, request: IncomingMessage, response: ServerResponse): boolean {
  const file = join(mediaFolder, basename(name))
  const type = mediaTypes[extname(file)]
  if (!type || !existsSync(file)) return false
  sendInParts({ type, bytes: readFileSync(file) }, request, response)
  return true
}

/** Whoever adds this to a film's address gets a still of it. */
const stillOf = (name: string) => `${name}?still`

/**
 * Keeps what phones PUT at the address that `upload/param` gave: a film, and at the address of its still a picture,
 * as only a browser can look into films.
 */
async function keepFilm(
  { uploads }: World,
  name: string,
  isStill: boolean,
  request: IncomingMessage,
): Promise<number> {
  const { 'content-type': type = '' } = request.headers
  // One type alone: a browser takes the last of several, which may be a page.
  const isFit = isStill ? /^image\/(png|jpeg|webp)$/ : /^video\/[\w.+-]+$/
  // Names of films can't be guessed, so nobody writes over another's.
  if (!/^[\w-]{36}\.mp4$/.test(name) || !isFit.test(type)) return 415
  uploads.set(isStill ? stillOf(name) : name, { type, bytes: await bytesOf(request) })
  return 204
}

/** What the answers link to: drawn pictures, uploads, media, and the web pages of shares and lives. */
export function sendFiles(world: World, url: URL, request: IncomingMessage, response: ServerResponse): void {
  const send = (type: string, body: string | Uint8Array, cache = 'max-age=86400') => {
    response.writeHead(200, { 'content-type': type, 'cache-control': cache }).end(body)
    return true
  }
  const [, , kind = '', ...rest] = url.pathname.split('/')
  const [first = '', second = ''] = rest

  const isStill = url.searchParams.has('x-oss-process')

  if (request.method === 'PUT' && kind === 'uploads') {
    keepFilm(world, first, isStill, request).then(
      (status) => response.writeHead(status).end(),
      () => response.destroy(),
    )
    return
  }

  const sendPicture = (picture: string | undefined) =>
    picture !== undefined && send('image/svg+xml; charset=utf-8', picture)

  const answer = (): boolean => {
    if (isStill) {
      // The address of a film in the knowledge base says what its still shows.
      const [art = '', seed = ''] = rest.slice(0, -1)
      if (art) return sendPicture(draw(['wide', art, seed]))
      if (kind === 'media') return sendMedia(first.replace('.mp4', '.jpg'), request, response)
      const still = world.uploads.get(stillOf(first))
      return still ? send(still.type, still.bytes) : sendPicture(draw(['wide', 'tea', '1']))
    }
    switch (kind) {
      case 'pictures':
        return sendPicture(draw(rest))
      case 'emoji':
        return sendPicture(drawEmoji(Number.parseInt(first.replace('emoji-', ''), 10)))
      case 'uploads': {
        const upload = world.uploads.get(first)
        if (upload) sendInParts(upload, request, response)
        return upload !== undefined
      }
      case 'media':
        return sendMedia(rest.at(-1) ?? '', request, response)
      case 'share': {
        const shared = sharedPage(sharedOf(world, first, Number(second)))
        if (first === 'present_order') world.ledger.takeGift(Number(second))
        return send('text/html; charset=utf-8', shared, 'no-store')
      }
      case 'store':
        return send('text/html; charset=utf-8', storePage())
      case 'live': {
        const live = allLives.find(({ id }) => id === Number(first))
        return live !== undefined && send('text/html; charset=utf-8', livePage(live))
      }
      case 'sign': {
        const order = world.ledger.begun(first)
        return order !== undefined && send('text/html; charset=utf-8', signingPage(first, order.good))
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
