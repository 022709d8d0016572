import { resolve } from 'node:path'
import type { InlineConfig } from 'vite'

export const root = resolve(import.meta.dirname, '..')

export const alias = { '@': resolve(root, 'src') }

/** What building and serving the sources have in common. */
export const sharedConfig: InlineConfig = {
  root,
  configFile: false,
  logLevel: 'warn',
  publicDir: false,
  resolve: { alias },
}
