import { createReadStream, existsSync, statSync } from 'node:fs'
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { extname, join, normalize, resolve } from 'node:path'
import { createService } from '../service/index.ts'
import { PhoneFiles } from './phone_files.ts'

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.gif': 'image/gif',
  '.mp4': 'video/mp4',
  '.json': 'application/json',
}

function sendFile(folder: string, path: string, response: ServerResponse): void {
  const file = join(resolve(folder), normalize('/' + path))
  if (!existsSync(file) || !statSync(file).isFile()) {
    response.writeHead(404, { 'content-type': 'text/plain; charset=utf-8' }).end('Not found')
    return
  }
  // Built scripts, styles and pictures carry their content's hash in their names.
  const lasting = path.includes('assets/')
  response.writeHead(200, {
    'content-type': types[extname(file)] ?? 'application/octet-stream',
    'cache-control': lasting ? 'public, max-age=31536000, immutable' : 'no-cache',
  })
  createReadStream(file).pipe(response)
}

export interface RunningServer {
  address: string
  close(): Promise<void>
}

/** Serves whatever else lies on the server, by its decoded path. */
export type Answer = (request: IncomingMessage, response: ServerResponse, path: string) => void

/** The phone at `/` and the app's package at `/widget/`, as they were built into this folder. */
export const builtPages = (folder: string) => (): Answer => (_request, response, path) => {
  if (path.startsWith('/widget/')) sendFile(join(folder, 'app'), path.slice('/widget/'.length), response)
  else sendFile(join(folder, 'phone'), path === '/' ? 'index.html' : path, response)
}

/** Has another version of the stand-in service go on in place of the running one. */
export type ReplaceService = (create: typeof createService) => void

/** Serves the phone and its pages, with its files and the stand-in service, on one origin. */
export async function startServer(options: {
  pages: (server: Server, replaceService: ReplaceService) => Answer | Promise<Answer>
  port: number
}): Promise<RunningServer> {
  let service = createService()
  const phoneFiles = new PhoneFiles()
  const server = createServer((request, response) => {
    if (service.handle(request, response) || phoneFiles.handle(request, response)) return
    let path: string
    try {
      path = decodeURIComponent(new URL(request.url ?? '/', 'http://localhost').pathname)
    } catch {
      response.writeHead(400).end()
      return
    }
    // A web page in the app may link to the phone's own address: no phone starts inside another.
    if (!path.startsWith('/widget/')) response.setHeader('x-frame-options', 'DENY')
    answer(request, response, path)
  })
  const answer = await options.pages(server, (create) => (service = create(service.estate())))
  await new Promise<void>((done, failed) => {
    server.once('error', failed)
    server.listen(options.port, done)
  })
  const { port } = server.address() as AddressInfo
  return {
    address: `http://localhost:${port}/`,
    close: () =>
      new Promise((done) => {
        server.close(() => done())
        server.closeAllConnections()
      }),
  }
}
