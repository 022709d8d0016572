/*
 * Takes a screenshot of the app in the phone, as the command line asks. It builds the app into a
 * temporary folder, serves it on a free port and drives a browser to the wanted page, tapping on
 * the way if told to. The folder is removed at the end, also after a failure.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import { launchBrowser, PhoneDriver } from '../tests/support/phone_driver.ts'
import { buildAll } from './build.ts'
import { builtPages, startServer } from './server.ts'

const usage = `Takes a picture of the phone's screen.

  npx tsx tools/look.ts [options] OUT.png

  --open PATH      opens a page of the running app, by its path below pages/ (login/login_frm, fixtures/lists_frm …)
  --route KEY      starts the app and routes a key, such as /login
  --params JSON    parameters of that page or route
  --login          with a logged-in user
  --tap SELECTOR   taps an element of the top window before the picture (repeatable)
  --wait MS        waits before the picture (1500)
  --size 375x812   the screen
  --set NAME=VALUE any setting of the phone's address: system=ios, top=40, connection=none … (repeatable)
  --fixtures       builds the example pages too (--open fixtures/… does so by itself)

Without --open and --route it shows what the app starts with. Errors of the pages are printed.`

/**
 * An option that isn't listed here makes `parseArgs` throw, before anything is built.
 */
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    open: { type: 'string' },
    route: { type: 'string' },
    params: { type: 'string', default: '{}' },
    login: { type: 'boolean' },
    tap: { type: 'string', multiple: true, default: [] },
    wait: { type: 'string', default: '1500' },
    size: { type: 'string', default: '375x812' },
    set: { type: 'string', multiple: true, default: [] },
    fixtures: { type: 'boolean' },
    help: { type: 'boolean' },
  },
})
const [picture] = positionals
// Asking for help succeeds; a missing file name prints the same text but exits with 1. Both happen
// before the temporary folder exists.
if (values.help || !picture) {
  console.info(usage)
  process.exit(values.help ? 0 : 1)
}

const outDir = await mkdtemp(join(tmpdir(), 'look-'))
/**
 * A missing part keeps its default: `400` alone gives 400 by 812.
 */
const [width = 375, height = 812] = values.size.split('x').map(Number)
try {
  await buildAll({ outDir, fixtures: values.fixtures || values.open?.startsWith('fixtures/') })
  const server = await startServer({ pages: builtPages(outDir), port: 0 })
  const browser = await launchBrowser()
  // Each setting is split at its first `=` only, so `a=b=c` sets `a` to `b=c`.
  const phone = await PhoneDriver.open(browser, server.address, {
    login: values.login,
    size: { width, height },
    settings: Object.fromEntries(values.set.map((pair) => pair.split(/=(.*)/s).slice(0, 2))),
  })
  // Runs once before the first tap and again after each: two taps at the default 1500 ms wait 4.5
  // seconds in all.
  const pause = () => phone.host.waitForTimeout(Number(values.wait))
  const params = JSON.parse(values.params)
  // With both options the page is opened first and the key routed after it, with the same
  // parameters.
  if (values.open) await phone.openPage(values.open, params)
  if (values.route) await phone.route(values.route, params)
  await pause()
  for (const selector of values.tap) {
    await phone.tap(selector)
    await pause()
  }
  await phone.screenshot(picture)
  // Errors of the pages are printed once the picture is saved and don't change the exit code.
  for (const error of phone.errors) console.error(error)
  await browser.close()
  await server.close()
} finally {
  await rm(outDir, { recursive: true, force: true })
}
