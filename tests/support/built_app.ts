import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { TestProject } from 'vitest/node'
import { buildAll } from '../../tools/build.ts'

declare module 'vitest' {
  interface ProvidedContext {
    /** Where the built phone and pages lie. */
    folder: string
    /** Why the last change in the sources can't be built. */
    fault?: string
  }
}

/** Builds everything for the journeys, with the example pages. */
export default async function buildApp(project: TestProject): Promise<() => Promise<void>> {
  const folder = await mkdtemp(join(tmpdir(), 'journeys-'))
  const build = () => buildAll({ outDir: folder, fixtures: true })
  await build()
  project.provide('folder', folder)
  // Journeys that are watched run again in what has changed. A fault in it fails them, and the watch goes on.
  project.onTestsRerun(async (tests) => {
    if (tests.some((test) => test.project === project))
      project.provide('fault', await build().then(() => undefined, String))
  })
  return () => rm(folder, { recursive: true, force: true })
}
