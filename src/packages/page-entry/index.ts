import {
  createApp,
  getCurrentScope,
  h,
  nextTick,
  onScopeDispose,
  shallowRef,
  type Component,
  type Ref,
} from 'vue'
import { CachedImg } from '@/packages/cached-img'
import { pause } from '@/packages/utils'
import { shell } from '@/packages/shell'
import { vCache } from '@/packages/v-cache'
import { vScroll } from '@/packages/v-scroll'

declare module 'vue' {
  interface ComponentCustomProperties {
    $finishLoading: typeof finishLoading
  }
  interface GlobalComponents {
    CachedImg: typeof CachedImg
  }
  interface GlobalDirectives {
    vCache: typeof vCache
    vScroll: typeof vScroll
  }
}

/** What a page's root view may expose (`defineExpose`) to learn of the phone's view events. */
export interface PageHooks {
  /** Told whether the page is shown again; only a page that also has `onViewDisappear` is told so. */
  onViewAppear?(reveal: boolean): void
  onViewDisappear?(): void
  onReachBottom?(): void
}

/** By the page's own clock: the phone's may be set while the page loads. */
let entryTime = 0

/** What still keeps the loading block over the page. */
const holds = new Set<symbol>()

/**
 * Keeps the loading block over the page until the returned function is called, or the view that asked for it
 * ends. What a page must not be seen without holds it by itself: lists, records, popups.
 */
export function holdLoading(): () => void {
  const hold = Symbol()
  holds.add(hold)
  const release = () => {
    if (holds.delete(hold) && holds.size === 0) void finishLoading()
  }
  if (getCurrentScope()) onScopeDispose(release)
  return release
}

/** Has the loading block, if it is still there, come in anew: what lay over it, such as the launch picture, goes now. */
export function restartLoading(): void {
  const block = document.querySelector('.page-loading')
  // Put in again, it begins its motions from the start.
  if (block) document.body.prepend(block)
}

/** The second tap of a double one comes 100 to 400 ms after the first. */
export const doubleTapTime = 500
/** No further than this, in pixels, lie the two from each other. */
const fingerWidth = 40
/** What has been in sight for so long can be meant. */
const noticeTime = 300

/** Until when the page takes no tap, by its own clock. */
let restsUntil = 0

interface Tap {
  page: number
  time: number
  x: number
  y: number
}
/** Kept by the phone: the last tap that any page has taken. */
const lastTap = 'lastTap'
/** What lay under the finger, if it was this page that took it. */
let tapped: { element: Element | null; x: number; y: number } | undefined

const under = (x: number, y: number) => document.elementFromPoint(x, y)

const tapOf = ({ screenX: x, screenY: y }: MouseEvent): Tap => ({
  page: performance.timeOrigin,
  time: Date.now(),
  x,
  y,
})

/**
 * The second tap of a double one was meant for what the first has hit. That may be gone from under the finger: the first
 * has opened a page or closed one, deleted a row, or scrolled a strip.
 */
function isStray(event: MouseEvent): boolean {
  if (performance.now() < restsUntil) return true
  const { page, time, x, y } = tapOf(event)
  const first = shell.getGlobalData(lastTap) as Tap | undefined
  const passed = time - (first?.time ?? 0)
  // The phone's clock may be set back meanwhile.
  if (!first || passed < 0 || passed >= doubleTapTime) return false
  if (Math.hypot(x - first.x, y - first.y) >= fingerWidth) return false
  return first.page !== page || under(tapped!.x, tapped!.y) !== tapped!.element
}

function refuseStrayTaps(): void {
  let refuses = false
  const judge = (event: MouseEvent) => {
    // A click goes the way of its press.
    if (event.type === 'pointerdown') refuses = isStray(event)
    if (refuses) {
      event.stopImmediatePropagation()
      // Only stopped, it would still follow a link.
      event.preventDefault()
      return
    }
    shell.setGlobalData(lastTap, tapOf(event))
    const { clientX: x, clientY: y } = event
    tapped = { element: under(x, y), x, y }
  }
  for (const type of ['pointerdown', 'click'] as const) addEventListener(type, judge, { capture: true })
}

/** Mounts a page behind its loading block. It shows at once, unless something on it holds the block. */
export function startPage(root: Component): void {
  entryTime = performance.now()
  // What its opener has held back for as long needs no rest.
  restsUntil = shell.pageParam().isHeldBack ? 0 : doubleTapTime
  refuseStrayTaps()
  const mounted = holdLoading()
  // Below a parent, a view can be exchanged where it stands, as happens to one that is being worked on.
  const view = shallowRef<PageHooks | null>(null)
  const app = createApp(() => h(root, { ref: view }))
  app.config.globalProperties.$finishLoading = finishLoading
  app.component('CachedImg', CachedImg).directive('cache', vCache).directive('scroll', vScroll)
  app.mount('#page')
  listen(view)
  mounted()
}

function listen(view: Readonly<Ref<PageHooks | null>>) {
  let reveal = false
  if (view.value?.onViewAppear) {
    shell.addEventListener('viewappear', () => view.value?.onViewAppear?.(reveal))
  }
  if (view.value?.onViewDisappear) {
    shell.addEventListener('viewdisappear', () => {
      view.value?.onViewDisappear?.()
      reveal = true
    })
  }
  if (view.value?.onReachBottom) {
    shell.addEventListener('scrolltobottom', () => view.value?.onReachBottom?.(), { threshold: 50 })
  }
}

/** Tells the pages of the window that a frame, or the window's own page (""), is out of its loading block. */
export const shownEvent = (frameName: string, windowName = shell.windowName) =>
  `${windowName}_${frameName}_shown`

/**
 * Shows the page in place of its loading block, which stays for at least `minShowTime` milliseconds from the
 * page's start. Whoever calls it waits for nothing that holds the block; a further call changes nothing.
 */
export async function finishLoading(minShowTime = 0): Promise<void> {
  const delay = minShowTime - (performance.now() - entryTime)
  if (delay > 0) await pause(delay)
  const stage = document.querySelector('.page-stage')
  const mount = stage?.querySelector('#page')
  if (!stage || !mount) return
  // Called while the view is still being set up.
  if (!mount.hasChildNodes()) await nextTick()
  document.querySelector('.page-loading')?.remove()
  stage.replaceWith(...mount.childNodes)
  restsUntil = Math.min(restsUntil, performance.now() + noticeTime)
  shell.sendEvent(shownEvent(shell.frameName))
}
