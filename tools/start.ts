import { resolve } from 'node:path'
import { buildAll } from './build.ts'
import { startServer } from './server.ts'

const outDir = resolve(import.meta.dirname, '../dist')
const port = Number(process.env.PORT ?? 8080)

await buildAll({ outDir, fixtures: process.env.FIXTURES === '1' })
try {
  const { address } = await startServer({ folder: outDir, port })
  console.info(`The app runs at ${address}`)
} catch (error) {
  const taken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE'
  console.error(
    taken ? `Port ${port} is taken: name another one in PORT.` : `The server did not start: ${error}`,
  )
  process.exit(1)
}
