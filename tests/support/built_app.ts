import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { TestProject } from 'vitest/node'
import { buildAll } from '../../tools/build.ts'

declare module 'vitest' {
  interface ProvidedContext {
    /** Where the built phone and pages lie. */
    folder: string
  }
}

/** Builds everything for the journeys, with the example pages. */
export default async function buildApp(project: TestProject): Promise<() => Promise<void>> {
  const folder = await mkdtemp(join(tmpdir(), 'journeys-'))
  await buildAll({ outDir: folder, fixtures: true })
  project.provide('folder', folder)
  return () => rm(folder, { recursive: true, force: true })
}
