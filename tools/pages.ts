import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { basename, dirname, join } from 'node:path/posix'
import { normalizePath, type Plugin } from 'vite'
import { routeFaults } from './routes.ts'

/** Popups, tool frames and bars show nothing until their content is ready. */
const withoutLoadingBlock =
  /\/popup\/|\/header_frame\/|\/(loading_model|qr_code_scan_control|navigation_bar|content_input|selector)_frm\.html$/

/** Pictures that native modules take by their address in the package. */
const picturesOfModules = ['logo_1', 'logo_fillet', 'logo_s'].map((name) => `assets/common/${name}.png`)

/** Letters that move one after another. */
const movingText = (text: string) =>
  [...text]
    .map((letter, place) => `<span style="animation-delay: ${place && place + 1}00ms">${letter}</span>`)
    .join('')
const loadingBlock = `<div class="page-loading"><img src="/src/assets/common/loading_animate_1.gif" alt="" /><p>${movingText('小岚正在赶来...')}</p></div>`
const plainLoadingBlock = `<div class="page-loading"><p class="plain">${movingText('Loading...')}</p></div>`

function loadingBlockOf(document: string): string {
  if (withoutLoadingBlock.test(document)) return ''
  return document.endsWith('/search_symptom_frm.html') ? plainLoadingBlock : loadingBlock
}

/** What lies over a page for a while. If it can't be drawn, it closes alone. */
const overPage = /\/popup\/|\/(back_arrow|loading_model|content_input|selector)_frm\.html$/
/** The main window and its tabs: there is nothing to go back to. */
const inMainWindow = /^pages\/(main\.html$|home\/|navigation_bar\/)/

/** Shown by the runtime in place of a page that an error has left empty. */
function wayBackOf(document: string): string {
  const way = inMainWindow.test(document) ? 'reload' : overPage.test(document) ? 'closeFrame' : 'closeWindow'
  const label = way === 'reload' ? '重新加载' : '返回'
  return `<template id="way-back"><div class="page-broken" role="alert"><p>这个页面没能打开</p><button value="${way}">${label}</button></div></template>`
}

const isExample = (document: string) => document.startsWith('pages/fixtures/')

interface Page {
  /** The document's path in the package, such as "pages/home/home_frm.html". */
  document: string
  /** The module that the document starts: a root view, or a start-up script of its own. */
  module: string
}

/** The app's pages, and the example pages of the tests with them if asked for. */
export function findPages(root: string, fixtures = false): Page[] {
  const folders = { 'src/pages': 'pages', ...(fixtures && { 'tests/fixtures/pages': 'pages/fixtures' }) }
  return Object.entries(folders).flatMap(([folder, place]) =>
    readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
      .map((file) => normalizePath(file))
      .filter((file) => ['index.vue', 'start.ts'].includes(basename(file)))
      .map((file) => ({ document: join(place, dirname(file)) + '.html', module: '/' + join(folder, file) })),
  )
}

const template = 'src/page.html'

function documentOf(root: string, page: Page): string {
  if (page.module.endsWith('start.ts')) {
    return `<!doctype html><meta charset="utf-8" /><script type="module" src="${page.module}"></script>`
  }
  const entry = `<script type="module">
import '/src/packages/page-entry/guard.ts'
import { startPage } from '/src/packages/page-entry/index.ts'
import root from '${page.module}'
startPage(root)
</script>`
  return readFileSync(join(root, template), 'utf8')
    .replace('<!--way-back-->', wayBackOf(page.document))
    .replace('<!--loading-->', loadingBlockOf(page.document))
    .replace('<!--entry-->', entry)
}

/** The document at this path in the package, if there is such a page by now. */
export function documentAt(root: string, path: string): string | undefined {
  const page = findPages(root, true).find(({ document }) => document === path)
  return page && documentOf(root, page)
}

/**
 * What pages load together: the runtime, and whatever a good part of them shares, since one script opens faster
 * than many small ones. The routes load in the start page alone.
 */
const sharedScripts = (pageCount: number) => [
  // A script takes along all that it imports. Without the runtime first, a heavy one would keep what all need.
  {
    name: 'runtime',
    priority: 3,
    test: /node_modules\/@?vue\/|export-helper|src\/assets\/styles\/|src\/packages\/(?!routes\/index)|src\/scripts\/window\//,
  },
  // Heavy, and only pages with texts or dates need them.
  {
    name: 'markup',
    priority: 2,
    test: /dompurify|src\/scripts\/markup\/|\/(markup_view|html_text_comp)\.vue/,
  },
  { name: 'dates', priority: 2, test: /node_modules\/dayjs\/|src\/services\/models\/dates/ },
  { name: 'shared', priority: 1, test: /\/src\/|lucide/, minShareCount: Math.max(3, pageCount / 7) },
]

/** Makes one document per page folder from the one template, and builds them all together. */
export function pagesPlugin(root: string, fixtures?: boolean): Plugin {
  const pages = findPages(root, fixtures)
  const byId = new Map(pages.map((page) => [join(root, page.document), page]))
  return {
    name: 'pages',
    enforce: 'pre',
    config: () => ({
      build: {
        rolldownOptions: {
          input: [...byId.keys()],
          output: { codeSplitting: { groups: sharedScripts(pages.length) } },
        },
      },
    }),
    resolveId: (id) => (byId.has(id) ? id : undefined),
    load(id) {
      const page = byId.get(id)
      return page && documentOf(root, page)
    },
    buildStart() {
      const taken = pages.filter((page) => existsSync(join(root, page.document)))
      if (taken.length > 0) this.error(`A real file hides the page ${taken[0]!.document}.`)
      const own = pages.map(({ document }) => document).filter((document) => !isExample(document))
      const [fault] = routeFaults(own)
      if (fault) this.error(fault)
      for (const fileName of picturesOfModules) {
        this.emitFile({ type: 'asset', fileName, source: readFileSync(join(root, 'src', fileName)) })
      }
    },
  }
}
