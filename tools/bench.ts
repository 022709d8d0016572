/*
 * Measures how long pages take to appear in the phone and how heavy their scripts and styles are.
 * It builds the app into a temporary folder, serves it, and times each opening in a real browser,
 * one after the other so that they don't compete. The first opening, an empty document, is the
 * baseline that the other times are divided by. Afterwards it weighs the built documents from the
 * same folder, which is removed at the end even when a step fails.
 */
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import type { Browser } from 'playwright'
import { launchBrowser, PhoneDriver } from '../tests/support/phone_driver.ts'
import { buildAll } from './build.ts'
import { findPages } from './pages.ts'
import { builtPages, startServer } from './server.ts'
import { root } from './vite_config.ts'

const samples = 20

/**
 * One way to bring a page up. It is handed into the browser as an argument, so it can hold plain
 * data but no functions.
 */
interface Opening {
  what: string
  /** The page whose appearance ends the measurement; its weight is printed too. */
  document: string
  window: string
  frame?: string
  /** How it is opened: by its address, by a route key, or by starting the app. */
  by: 'address' | 'start' | { route: string }
}

/** None of these waits for a timer before it appears. */
const openings: Opening[] = [
  { what: 'an empty document', document: 'pages/empty.html', window: 'empty_win', by: 'address' },
  { what: 'a bare page', document: 'pages/fixtures/bare_win.html', window: 'bare_win', by: 'address' },
  {
    what: 'the home tab, from the start',
    document: 'pages/home/home_frm.html',
    window: 'main',
    frame: 'home_frm',
    by: 'start',
  },
  {
    what: 'the news list, with its window',
    document: 'pages/home_page/news_information/news_information_frm.html',
    window: 'news_information_win',
    frame: 'news_information_frm',
    by: { route: '/news_information' },
  },
]

/**
 * Pages that were timed are printed as well, even when they rank below these.
 */
const heaviest = 5

const outDir = await mkdtemp(join(tmpdir(), 'bench-'))
const app = join(outDir, 'app')

/**
 * Sorts the given array in place and takes the upper middle: of 20 numbers the eleventh smallest,
 * at index 10. Without numbers it gives 0.
 */
const median = (numbers: number[]) => numbers.sort((a, b) => a - b)[Math.floor(numbers.length / 2)] ?? 0

/** Milliseconds until the page is revealed, from the call or from the start of the phone. */
function untilRevealed({ host }: PhoneDriver, opening: Opening): Promise<number> {
  // The function runs inside the phone's document and sees nothing of this module but its
  // argument. For `start` the clock begins at 0, the time origin of that document, so loading the
  // phone itself counts too.
  return host.evaluate(async ({ document: path, window: name, frame, by }) => {
    const { phone } = window
    const began = by === 'start' ? 0 : performance.now()
    if (by === 'address') phone.windows.open({ name, url: `widget://${path}` })
    // As the root window hears it from any page.
    else if (by !== 'start') phone.raise('root__func$route', { args: [by.route], timestamp: Date.now() })

    // A frame's iframe is named after its window and itself, such as `main/home_frm`; a window's
    // has just its own name.
    const selector = `iframe[name="${frame ? `${name}/${frame}` : name}"]`
    while (performance.now() - began < 20_000) {
      const page = document.querySelector<HTMLIFrameElement>(selector)?.contentDocument
      // A new iframe first holds `about:blank`, and a document still being parsed may not have its
      // stage yet. Both lack `.page-stage` and would pass for revealed.
      const isRead = page && page.URL !== 'about:blank' && page.readyState !== 'loading'
      if (isRead && !page.querySelector('.page-stage')) return performance.now() - began
      // Gives the browser a turn to load and render; without it the loop would block the very page
      // it waits for.
      await new Promise((resolve) => setTimeout(resolve))
    }
    throw new Error(`${path} was never revealed.`)
  }, opening)
}

/**
 * A start needs a new phone for each sample. Other openings share one phone, in which the page is
 * opened and closed again and again.
 */
async function measure(browser: Browser, address: string, opening: Opening): Promise<number> {
  const times: number[] = []
  if (opening.by === 'start') {
    while (times.length < samples) {
      const phone = await PhoneDriver.open(browser, address)
      times.push(await untilRevealed(phone, opening))
      await phone.close()
    }
    return median(times)
  }
  const phone = await PhoneDriver.open(browser, address)
  await phone.page('main')
  // The first time, the browser still reads the app's files that a phone has at hand.
  await openAndClose(phone, opening)
  while (times.length < samples) times.push(await openAndClose(phone, opening))
  await phone.close()
  return median(times)
}

async function openAndClose(phone: PhoneDriver, opening: Opening): Promise<number> {
  const time = await untilRevealed(phone, opening)
  await phone.host.evaluate((name) => window.phone.windows.close(name), opening.window)
  // The next round looks for an iframe of the same name. Were the old one still there, it would
  // count as revealed at once.
  await phone.host.waitForSelector(`iframe[name="${opening.window}"]`, { state: 'detached' })
  await phone.host.waitForTimeout(50)
  return time
}

/**
 * Holds promises instead of finished sizes, so documents weighed at the same time share one read
 * of a common file.
 */
const sizes = new Map<string, Promise<number>>()

function zipped(file: string): Promise<number> {
  const known = sizes.get(file) ?? readFile(file).then((content) => gzipSync(content).length)
  sizes.set(file, known)
  return known
}

/** Gzip bytes of the scripts and styles that a document names: every static import is among them. */
async function weigh(document: string): Promise<{ document: string; script: number; style: number }> {
  const html = await readFile(join(app, document), 'utf8')
  const files = [...html.matchAll(/(?:src|href)="([^"]+\.(?:js|css))"/g)].map(([, path = '']) => path)
  const sum = async (type: string) => {
    const chosen = files.filter((path) => path.endsWith(type))
    // Paths in the HTML are relative to the document, and `..` drops its file name:
    // `../../assets/a.js` in `pages/home/home_frm.html` leads to `assets/a.js` in the app's
    // folder.
    const bytes = await Promise.all(chosen.map((path) => zipped(join(app, document, '..', path))))
    return bytes.reduce((all, each) => all + each, 0)
  }
  return { document, script: await sum('.js'), style: await sum('.css') }
}

/**
 * Counts 1000 bytes to the kilobyte: 12345 becomes `12.3 kB`, padded to nine characters for the
 * column.
 */
const kilobytes = (bytes: number) => `${(bytes / 1000).toFixed(1)} kB`.padStart(9)

try {
  await buildAll({ outDir, fixtures: true })
  // Written after the build, which empties its output folder first.
  await writeFile(join(app, 'pages/empty.html'), '<!doctype html><title>Empty</title>')

  console.info(`Opening, median of ${samples}`)
  const server = await startServer({ pages: builtPages(outDir), port: 0 })
  const browser = await launchBrowser()
  let empty = 0
  for (const opening of openings) {
    const time = await measure(browser, server.address, opening)
    // Only the first opening sets the baseline, so the empty document must stay first in the list.
    // A time of 150 ms against 50 ms prints as 3.0 ×.
    empty ||= time
    const ratio = `${(time / empty).toFixed(1)} ×`
    console.info(`${opening.what.padEnd(45)}${time.toFixed(0).padStart(6)} ms${ratio.padStart(9)}`)
  }
  await browser.close()
  await server.close()

  console.info(`\nScript and style, gzip: the pages above and the ${heaviest} heaviest`)
  const measured = openings.map(({ document }) => document)
  const others = findPages(root).map(({ document }) => document)
  // The set keeps a page that is both timed and found among the sources from being weighed and
  // printed twice.
  const weights = await Promise.all([...new Set([...measured, ...others])].map(weigh))
  weights.sort((a, b) => b.script + b.style - a.script - a.style)
  for (const [place, { document, script, style }] of weights.entries()) {
    // Goes on instead of stopping, since a timed page may still follow further down.
    if (place >= heaviest && !measured.includes(document)) continue
    console.info(`${document.padEnd(60)}${kilobytes(script)}${kilobytes(style)}`)
  }
} finally {
  await rm(outDir, { recursive: true, force: true })
}
