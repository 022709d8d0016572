import { resolve } from 'node:path'
import { build } from 'vite'
import { pagesPlugin } from './pages.ts'
import { root, sharedConfig, views } from './vite_config.ts'

const sharedBuild = {
  emptyOutDir: true,
  reportCompressedSize: false,
  // On a slow machine the bundler would print advice on its plugins, which puzzles whoever starts the app.
  rolldownOptions: { checks: { pluginTimings: false } },
}

/** What the pages still run in. The build lowers syntax and styles for them; `src/tsconfig.json` keeps to their built-ins. */
const oldestEngines = ['chrome88', 'ios15']

export interface BuildOptions {
  outDir: string
  /** Builds the example pages of the tests too. */
  fixtures?: boolean
}

/** Builds the app's pages into `app/` and the phone that shows them into `phone/`. */
export async function buildAll({ outDir, fixtures }: BuildOptions): Promise<void> {
  await Promise.all([
    build({
      ...sharedConfig,
      base: './',
      plugins: [pagesPlugin(root, fixtures), views()],
      build: {
        ...sharedBuild,
        outDir: resolve(outDir, 'app'),
        target: oldestEngines,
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
