import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Upload } from './call.ts'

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

/** Sends a file whole, or the part that was asked for: players seek so, and some play nothing otherwise. */
export function sendInParts({ type, bytes }: Upload, request: IncomingMessage, response: ServerResponse) {
  const size = bytes.length
  response.setHeader('content-type', type)
  response.setHeader('x-content-type-options', 'nosniff')
  response.setHeader('accept-ranges', 'bytes')
  const { range } = request.headers
  const span = range ? spanOf(range, size) : { start: 0, end: size - 1 }
  if (!span) {
    response.writeHead(416, { 'content-range': `bytes */${size}` }).end()
    return
  }
  const { start, end } = span
  if (range) response.setHeader('content-range', `bytes ${start}-${end}/${size}`)
  response.writeHead(range ? 206 : 200, { 'content-length': end - start + 1 })
  response.end(bytes.subarray(start, end + 1))
}
