import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { TestProject } from 'vitest/node'
import { buildAll } from '../../tools/build.ts'
import { startServer } from '../../tools/server.ts'

declare module 'vitest' {
  interface ProvidedContext {
    /** Where the journeys find the phone. */
    address: string
  }
}

/** Builds everything, with the example pages, and serves it to the journeys. */
export default async function runApp(project: TestProject): Promise<() => Promise<void>> {
  const outDir = await mkdtemp(join(tmpdir(), 'journeys-'))
  await buildAll({ outDir, fixtures: true })
  const server = await startServer({ folder: outDir, port: 0 })
  project.provide('address', server.address)
  return async () => {
    await server.close()
    await rm(outDir, { recursive: true, force: true })
  }
}
