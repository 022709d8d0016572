import { ActionHandleStatus } from '@/globalData/ActionHandleStatus'
import { callGlobalFunc, callTopWinFunc, topWin } from '@/packages/remote-callback'
import { routeLink } from '@/packages/route-func'
import { Routes, type Context } from '@/packages/routes'
import { shell, type FrameRequest, type PageParams, type WindowRequest } from '@/packages/shell'
import { readUrl } from '@/packages/utils/readUrl'
import { whenLoggedIn } from '@/scripts/account/login'
import { popupDelay } from '@/scripts/request/overlay'
import { isWorkOn } from '@/scripts/tool/messagePop'
import { isOpenWindow } from '@/scripts/window/ownWindow'
import type { EntryRules, GroupFrame, PopupEntry, PopupTable, WindowRules, WindowTable } from './entry'
import { openWindow, whenLoaded } from './open_window'
import { popupRequest, webPageRequest, windowRequest } from './request'
import { popupTables, windowTables } from './tables'

/** The records that say what a window shows and whom it answers: a link could only put text in their place. */
const windowRecords = ['frame', 'frameGroup', 'headerContent', 'rect', 'animation', 'callback']

function paramsOf(
  { params, given }: Context,
  entry: EntryRules & { frames?: GroupFrame[] } = {},
): PageParams {
  const { closedToLinks, frames = [] } = entry
  const closed = closedToLinks === true ? [] : (closedToLinks ?? [])
  /** The parameters in which the frames of a window differ: a link would make all its tabs the same. */
  const framesOwn = frames.flatMap(({ pageParam = {} }) => Object.keys(pageParam))
  const cleaned = { ...params }
  for (const name of [...windowRecords, ...closed, ...framesOwn]) {
    if (name in given) cleaned[name] = given[name]
    else delete cleaned[name]
  }
  return cleaned
}

const opensFor = ({ isOwn }: Context, { closedToLinks, notIos }: EntryRules) =>
  (isOwn || closedToLinks !== true) && (!notIos || shell.device.systemType !== 'ios')

function openHeaderWin(entry: WindowRules, request: WindowRequest) {
  const open = () => openWindow(request, entry)
  if (entry.isLogin) whenLoggedIn(open)
  else open()
}

function openPopFrame(entry: PopupEntry, request: FrameRequest) {
  const open = () => {
    // Opened only to close again, it would take the next tap from the page beneath.
    if (entry.overWork && !isWorkOn()) return
    const name = entry.inMain ? 'main' : entry.overWork && ActionHandleStatus.val('loadingWindow')
    if (name && isOpenWindow(name)) callGlobalFunc({ name }, 'openPopFrame', request)
    else whenLoaded(topWin().name, () => callTopWinFunc('openPopFrame', request))
  }
  if (entry.isLogin) whenLoggedIn(open)
  else setTimeout(open, popupDelay)
}

/**
 * The address, if it is one of the web. It is given as `URL` has read it: browsers pass over some characters,
 * such as a tab within "https", and what is opened must be what was checked.
 */
function webAddress(link: string): string | undefined {
  const parsed = readUrl(link)
  return parsed && ['http:', 'https:'].includes(parsed.protocol) ? parsed.href : undefined
}

/** Links that no table knows: web pages, which may name a place in the app to open instead. */
function openLink(context: Context) {
  const params = paramsOf(context)
  if (params.scheme && typeof params.scheme === 'string') return routeLink(params.scheme)
  const address = webAddress(context.link)
  // Not the whole link: its parameters may be private.
  if (!address) return console.warn('No page has the route key', context.path)
  const isLogin = ['1', 'true'].includes(String(params.isLogin))
  openHeaderWin({ isLogin }, webPageRequest(address, params))
}

const routes = Routes.globalRoutes()

for (const [page, table] of Object.entries<WindowTable>(windowTables)) {
  for (const [key, entry] of Object.entries(table)) {
    routes.register(`/${key}`, (context) => {
      if (opensFor(context, entry))
        openHeaderWin(entry, windowRequest(page, key, entry, paramsOf(context, entry)))
    })
  }
}

for (const table of Object.values<PopupTable>(popupTables)) {
  for (const [key, entry] of Object.entries(table)) {
    routes.register(`/${key}`, (context) => {
      if (opensFor(context, entry)) openPopFrame(entry, popupRequest(key, entry, paramsOf(context, entry)))
    })
  }
}

routes.default(openLink)
