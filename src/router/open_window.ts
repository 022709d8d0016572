import { shownEvent } from '@/packages/page-entry'
import { nextStamp } from '@/packages/utils'
import { shell, type WindowRequest } from '@/packages/shell'
import { lastOf } from '@/packages/utils/lastOf'
import { nameWithoutCopy, windowMotion } from '@/scripts/window/ownWindow'
import type { WindowRules } from './entry'

/** What each open window was opened with, by its name. */
const openedWith = new Map<string, string>()
/** When the last window was opened. */
let openedAt = 0
/** What is to be done once the page of a window has loaded, by the names of windows that still load. */
const loading = new Map<string, (() => void)[]>()

/** Does something with the page of a window once that has loaded, which takes long on a slow phone. */
export function whenLoaded(window: string, work: () => void): void {
  const waiting = loading.get(window)
  if (waiting) waiting.push(work)
  else work()
}

function followLoading(window: string) {
  const event = shownEvent('', window)
  loading.set(window, [])
  shell.addEventListener(event, () => {
    shell.removeEventListener(event)
    const waiting = loading.get(window)
    loading.delete(window)
    waiting?.forEach((work) => work())
  })
}

/** The content of a request. Handles differ at each call of the same page, so they don't count. */
const contentText = (request: WindowRequest) =>
  JSON.stringify(request.pageParam, (name, value) => (/callback$/i.test(name) ? undefined : value))

/**
 * Opens a window, unless the top one shows the same thing already: that was a second tap. If the name is taken, a
 * copy opens under a name of its own, so that going back finds what was there.
 */
export function openWindow(request: WindowRequest, rules: WindowRules) {
  const open = shell.windows().map(({ name }) => name)
  for (const name of openedWith.keys()) if (!open.includes(name)) openedWith.delete(name)

  const content = contentText(request)
  const top = lastOf(open) ?? ''
  const isTaken = open.includes(request.name)
  if (isTaken && rules.isSingle) return
  const isShown = nameWithoutCopy(top) === request.name && openedWith.get(top) === content
  // An `isOnly` window opens at each tap, but not while the last one slides in: that tap fell on the page below.
  if (isShown && (!rules.isOnly || Date.now() - openedAt < windowMotion)) return

  const name = rules.isOnly || isTaken ? `${request.name}_${nextStamp()}` : request.name
  openedWith.set(name, content)
  openedAt = Date.now()
  followLoading(name)
  shell.openWindow({ ...request, name })
}
