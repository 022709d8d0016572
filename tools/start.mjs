/*
 * Installs packages first, since tsx, which lets Node load `start.ts`, is one.
 */
import { installPackages } from './setup.mjs'

installPackages()
const { register } = await import('tsx/esm/api')
register()
await import('./start.ts')
