/*
 * Builds the app first unless the command is `dev`, then serves that build, or the sources, on one
 * port.
 */
import { resolve } from 'node:path'
import { buildAll } from './build.ts'
import { sourcePages } from './dev.ts'
import { builtPages, startServer } from './server.ts'

const outDir = resolve(import.meta.dirname, '../dist')
const port = process.env.PORT || '8080'
const problems: Partial<Record<string, string>> = {
  EADDRINUSE: 'is taken',
  EACCES: 'is not open to you',
  ERR_SOCKET_BAD_PORT: 'does not exist',
}

const command = process.argv[2]
const followsChanges = command === 'dev'
if (!followsChanges) await buildAll({ outDir, fixtures: process.env.FIXTURES === '1' })
// `build` ends here, before any port is opened.
if (command === 'build') process.exit()
try {
  const pages = followsChanges ? sourcePages : builtPages(outDir)
  // With PORT=70000 listening fails with ERR_SOCKET_BAD_PORT, so the message says that port 70000
  // does not exist.
  const { address } = await startServer({ pages, port: Number(port) })
  console.info(`The app runs at ${address}`)
} catch (error) {
  // An error without a listed code is printed itself.
  const problem = problems[(error as NodeJS.ErrnoException).code ?? '']
  console.error(
    problem ? `Port ${port} ${problem}: name another one in PORT.` : `The server did not start: ${error}`,
  )
  process.exit(1)
}
