// Plain JavaScript over Node alone: it runs before anything is installed.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { delimiter, join, resolve } from 'node:path'

/** Ends with one sentence that says what to do. */
export function fail(sentence) {
  console.error(sentence)
  process.exit(1)
}

const [major, minor] = process.versions.node.split('.').map(Number)
if (major < 20 || (major === 20 && minor < 19))
  fail(`Install Node 20.19 or newer: this is ${process.version}.`)

export const root = resolve(import.meta.dirname, '..')

/** Through a shell: on Windows npm is a script, which only a shell finds. */
const run = (line) => spawnSync(line, { cwd: root, stdio: 'inherit', shell: true }).status === 0

/** By npm's own note of what lies in `node_modules`. */
function isInstalled() {
  try {
    const [locked, installed] = ['package-lock.json', 'node_modules/.package-lock.json'].map(
      (file) => JSON.parse(readFileSync(join(root, file), 'utf8')).packages,
    )
    return Object.entries(locked).every(
      // Optional packages are for some systems only. The first entry is this project itself.
      ([path, { version, optional }]) => path === '' || optional || installed[path]?.version === version,
    )
  } catch {
    return false
  }
}

/** Installs the locked packages unless all are there. Every command begins with it. */
export function installPackages() {
  // A host may set it for all that it runs: under "production", `npm run dev` would forget what is open in a page.
  delete process.env.NODE_ENV
  if (isInstalled()) return
  console.info('Installing packages …')
  if (!run('npm ci --include=dev --no-audit --no-fund'))
    fail('The packages could not be installed: see npm above.')
}

const onPath = (name) =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .map((folder) => resolve(folder, name))
    .find(existsSync)

/** Where Macs and Windows keep browsers: not on the PATH. */
const { CHROMIUM, ProgramFiles, 'ProgramFiles(x86)': olderProgramFiles, LOCALAPPDATA } = process.env
const elsewhere = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge',
  ...[ProgramFiles, olderProgramFiles, LOCALAPPDATA].flatMap((folder = '') => [
    `${folder}/Google/Chrome/Application/chrome.exe`,
    `${folder}/Microsoft/Edge/Application/msedge.exe`,
  ]),
]

/** The browser for tests and pictures. */
export const findBrowser = () =>
  (CHROMIUM ? [CHROMIUM] : ['chromium', 'chromium-browser', 'google-chrome', 'chrome', ...elsewhere])
    .map(onPath)
    .find(Boolean)

const hasChineseFont = () => {
  // Other systems bring one, and may not have the command that lists them.
  if (process.platform !== 'linux') return true
  const listed = spawnSync('fc-list', [':lang=zh'], { encoding: 'utf8' })
  return listed.status === 0 && listed.stdout.trim() !== ''
}

/** Gives the tests a browser and a font that can draw Chinese, from Debian's packages where it may. */
export function installBrowser() {
  if (CHROMIUM && !findBrowser()) fail(`CHROMIUM names ${CHROMIUM}, which is not there.`)
  const missing = [
    ...(findBrowser() ? [] : ['chromium']),
    ...(hasChineseFont() ? [] : ['fontconfig', 'fonts-noto-cjk']),
  ]
  if (missing.length > 0) {
    const mayInstall = process.getuid?.() === 0 && onPath('apt-get')
    if (!mayInstall) {
      fail(
        `The tests need Chromium and a Chinese font: install ${missing.join(' and ')}, or name a browser in CHROMIUM.`,
      )
    }
    console.info(`Installing ${missing.join(', ')} …`)
    run('apt-get update -qq')
    if (!run(`apt-get install -y -qq --no-install-recommends ${missing.join(' ')}`)) {
      fail(`${missing.join(' and ')} could not be installed: see apt-get above.`)
    }
  }
  if (!findBrowser()) fail('Chromium was installed but is not on the PATH: name it in CHROMIUM.')
}
