/*
 * Installs packages and browser first, then registers tsx, which the TypeScript benchmark needs.
 */
import { installBrowser, installPackages } from './setup.mjs'

installPackages()
installBrowser()
const { register } = await import('tsx/esm/api')
register()
await import('./bench.ts')
