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
import { refuseStrayTaps } from './stray_taps'

export { doubleTapTime, restFromTaps } from './stray_taps'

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

/** Mounts a page behind its loading block. It shows at once, unless something on it holds the block. */
export function startPage(root: Component): void {
  entryTime = performance.now()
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
  shell.sendEvent(shownEvent(shell.frameName))
}
