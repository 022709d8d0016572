import { readFileSync } from 'node:fs'
import type { Server } from 'node:http'
import { join } from 'node:path'
import { createServer, type Plugin } from 'vite'
import { documentAt } from './pages.ts'
import type { Answer, ReplaceService } from './server.ts'
import { root, sharedConfig, views } from './vite_config.ts'

/**
 * Views and styles change where they stand. For any other source, the pages that have loaded it load anew. Once a broken
 * source is mended, Vite loads whatever still shows its message anew, even the phone with all that is open in it: what
 * runs drops the message before.
 */
const reloadingPages: Plugin = {
  name: 'reloading-pages',
  transform: (code, id) =>
    /^[^?]*\.ts$/.test(id)
      ? `${code}
import.meta.hot?.accept(() => location.reload())
import.meta.hot?.on('vite:beforeUpdate', () => document.querySelector('vite-error-overlay')?.remove())`
      : undefined,
  /** What waited for a new file follows it like any change: Vite would load everything anew, even the phone. */
  hotUpdate({ type, modules }) {
    if (type === 'create') for (const waiting of modules) waiting.isSelfAccepting = true
  },
}

/** Starts the stand-in service anew after each change in its sources. */
const reloadingService = (replace: ReplaceService): Plugin => ({
  name: 'reloading-service',
  async hotUpdate({ type, file, server }) {
    const isOfService = file.startsWith(`${root}/service/`) && /(?<!\.test)\.ts$/.test(file)
    if (this.environment.name !== 'ssr' || !isOfService) return
    // A source that waited for a new file would go on without it.
    if (type === 'create') this.environment.moduleGraph.invalidateAll()
    try {
      const { createService } = await server.ssrLoadModule('/service/index.ts')
      replace(createService)
    } catch (error) {
      console.error(`The service goes on as it was: ${error}`)
    }
  },
})

function documentFor(path: string): string | undefined {
  if (path.startsWith('/widget/pages/')) return documentAt(root, path.replace('/widget/', ''))
  if (path !== '/') return undefined
  const phone = readFileSync(join(root, 'phone/index.html'), 'utf8')
  return phone.replaceAll('"./', '"/phone/').replaceAll('"../', '"/')
}

/** The phone and the app's pages from their sources: what is open follows every change. */
export async function sourcePages(server: Server, replaceService: ReplaceService): Promise<Answer> {
  const vite = await createServer({
    ...sharedConfig,
    // Apart from `/service/`: the stand-in answers there, and the phone loads sources of that folder, too.
    base: '/source/',
    appType: 'custom',
    plugins: [views(), reloadingPages, reloadingService(replaceService)],
    optimizeDeps: { entries: ['phone/main.ts', 'src/**/*.vue'] },
    server: { middlewareMode: true, hmr: { server } },
  })
  server.once('close', () => void vite.close())
  return (request, response, path) => {
    const html = documentFor(path)
    if (html === undefined) {
      request.url = request.url?.replace(/^\/widget\/assets\//, '/source/src/assets/')
      return vite.middlewares(request, response)
    }
    vite.transformIndexHtml(path, html).then(
      (text) => response.setHeader('content-type', 'text/html; charset=utf-8').end(text),
      (error) => response.writeHead(500).end(String(error)),
    )
  }
}
