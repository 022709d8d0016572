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

const sharedBuild = {
  emptyOutDir: true,
  reportCompressedSize: false,
  // On a slow machine the bundler would advise whoever only wants to start the app.
  rolldownOptions: { checks: { pluginTimings: false } },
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
        ...sharedBuild,
        outDir: resolve(outDir, 'app'),
        target: 'es2020',
        modulePreload: { polyfill: false },
      },
    }),
    build({
      ...sharedConfig,
      root: resolve(root, 'phone'),
      base: './',
      build: { ...sharedBuild, outDir: resolve(outDir, 'phone') },
    }),
  ])
}
