import { spawnSync } from 'node:child_process'
import { join } from 'node:path'
import { installBrowser, installPackages, root } from './setup.mjs'

installPackages()
installBrowser()

// Words after `npm test --` go to the test runner alone, for one file while working on it.
const chosen = process.argv.slice(2)
const steps = [
  ['types', 'vue-tsc/bin/vue-tsc.js', ['-p', '.']],
  // Once more with only the built-ins that the oldest engines have.
  ['types', 'vue-tsc/bin/vue-tsc.js', ['-p', 'src']],
  ['format', 'prettier/bin/prettier.cjs', ['--check', '--log-level', 'warn', '.']],
  ['lint', 'oxlint/bin/oxlint', ['-c', 'oxlint.config.mjs']],
  ['tests', 'vitest/vitest.mjs', ['run', ...chosen]],
].filter(([name]) => chosen.length === 0 || name === 'tests')

for (const [name, script, args] of steps) {
  console.info(`— ${name}`)
  const command = [join(root, 'node_modules', script), ...args]
  const { status } = spawnSync(process.execPath, command, { cwd: root, stdio: 'inherit' })
  if (status !== 0) process.exit(status ?? 1)
}
