import { shownEvent } from '@/packages/page-entry'
import { nextStamp } from '@/packages/utils'
import { shell, type WindowRequest } from '@/packages/shell'
import { nameWithoutCopy, windowMotion } from '@/scripts/window/ownWindow'
import type { WindowRules } from './entry'

/** What each open window was opened with, by its name. */
const openedWith = new Map<string, string>()
/** When the last one was asked for. */
let openedAt = 0
/** What waits for the own page of each window that is still loading. */
const loading = new Map<string, (() => void)[]>()

/** Reaches into the own page of a window, which can't do anything while it loads: on a slow phone that takes long. */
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
 * Opens a window beside those that are open. One that shows the same thing already, on top, stays as it is: a
 * second tap opens nothing. Under a name that is taken a copy opens, so that going back finds what was there.
 */
export function openWindow(request: WindowRequest, rules: WindowRules) {
  const open = shell.windows().map(({ name }) => name)
  for (const name of openedWith.keys()) if (!open.includes(name)) openedWith.delete(name)

  const content = contentText(request)
  const top = open.at(-1) ?? ''
  const isTaken = open.includes(request.name)
  if (isTaken && rules.isSingle) return
  const isShown = nameWithoutCopy(top) === request.name && openedWith.get(top) === content
  // Until a window has come in, a second tap still falls on the page that opened it.
  if (isShown && (!rules.isOnly || Date.now() - openedAt < windowMotion)) return

  const name = rules.isOnly || isTaken ? `${request.name}_${nextStamp()}` : request.name
  openedWith.set(name, content)
  openedAt = Date.now()
  followLoading(name)
  shell.openWindow({ ...request, name })
}
