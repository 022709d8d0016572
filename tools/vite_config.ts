import vue from '@vitejs/plugin-vue'
import { resolve } from 'node:path'
import { normalizePath, type InlineConfig } from 'vite'

/** With slashes on Windows, too, as Vite names all files. */
export const root = normalizePath(resolve(import.meta.dirname, '..'))

export const alias = { '@': resolve(root, 'src') }

/** Leaves out the comments of views: once built, one that begins with a comment would lose the attributes it is given. */
export const views = () => vue({ template: { compilerOptions: { comments: false } } })

/** What building and serving the sources have in common. */
export const sharedConfig: InlineConfig = {
  root,
  configFile: false,
  logLevel: 'warn',
  publicDir: false,
  resolve: { alias },
}
