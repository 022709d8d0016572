import vue from '@vitejs/plugin-vue'
import { resolve } from 'node:path'
import { build, type InlineConfig } from 'vite'
import { pagesPlugin, type PageRoot } from './pages.ts'

const root = resolve(import.meta.dirname, '..')

const sharedConfig: InlineConfig = {
  root,
  configFile: false,
  logLevel: 'warn',
  publicDir: false,
  resolve: { alias: { '@': resolve(root, 'src') } },
}

export interface BuildOptions {
  outDir: string
  /** Builds the example pages of the tests too. */
  fixtures?: boolean
}

/** Builds the app's pages into `app/` and the phone that shows them into `phone/`. */
export async function buildAll({ outDir, fixtures }: BuildOptions): Promise<void> {
  const roots: PageRoot[] = [{ folder: 'src/pages', under: '' }]
  if (fixtures) roots.push({ folder: 'tests/fixtures/pages', under: 'fixtures' })
  await Promise.all([
    build({
      ...sharedConfig,
      base: './',
      plugins: [pagesPlugin({ root, roots }), vue()],
      build: {
        outDir: resolve(outDir, 'app'),
        emptyOutDir: true,
        target: 'es2020',
        modulePreload: { polyfill: false },
        reportCompressedSize: false,
      },
    }),
    build({
      ...sharedConfig,
      root: resolve(root, 'phone'),
      base: './',
      build: { outDir: resolve(outDir, 'phone'), emptyOutDir: true, reportCompressedSize: false },
    }),
  ])
}
