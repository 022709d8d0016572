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
import { keepFieldInSight } from './field_in_sight'
import { tapByKey } from './key_taps'
import { restUnseen } from './sight'
import { refuseStrayTaps, restFromTaps } from './stray_taps'
import { isDrawn, offerWayBack } from './way_back'

export { isByKey } from './key_taps'
export { useSight } from './sight'
export { doubleTapTime, restFromTaps } from './stray_taps'
export { isDrawn } from './way_back'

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
  /** `reveal`: shown again, not for the first time. Always false in a page without `onViewDisappear`. */
  onViewAppear?(reveal: boolean): void
  onViewDisappear?(): void
  onReachBottom?(): void
}

/** When the page started, by `performance.now()`: the phone's clock may be set while the page loads. */
let entryTime = 0

/** What still keeps the loading block over the page. */
const holds = new Set<symbol>()

/**
 * Keeps the loading block over the page until the returned function is called, or the view that asked for it
 * ends. Lists, records and popups call it themselves, so that no page is seen without them.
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

/**
 * Starts the loading block's motions anew, if it is still there. The home page does so when the launch picture,
 * which lay over the block, goes.
 */
export function restartLoading(): void {
  const block = document.querySelector('.page-loading')
  // Put into the page again, it begins them from the start.
  if (block) document.body.prepend(block)
}

/** After an error: offers a way back if nothing was drawn. An iPhone has no key to leave an empty page by. */
async function checkPage(): Promise<void> {
  if (isDrawn()) return
  await finishLoading()
  offerWayBack()
}

const failures = ['error', 'unhandledrejection']

/** To be called before the page's own modules load: if one of them throws, `startPage` never runs. */
export function guardStart(): void {
  for (const failure of failures) addEventListener(failure, checkPage)
}

/** Mounts a page behind its loading block. It shows at once, unless something on it holds the block. */
export function startPage(root: Component): void {
  entryTime = performance.now()
  refuseStrayTaps()
  addEventListener('keydown', tapByKey)
  addEventListener('resize', keepFieldInSight)
  restUnseen()
  const mounted = holdLoading()
  // `npm run dev` can exchange a changed view where it stands only if the view has a parent.
  const view = shallowRef<PageHooks | null>(null)
  const app = createApp(() => h(root, { ref: view }))
  app.config.globalProperties.$finishLoading = finishLoading
  app.config.errorHandler = (error, thrower, where) => {
    // Vue itself names the view only where there is no handler. Its file is known under `npm run dev` alone.
    const { __file: file = '' } = { ...thrower?.$options }
    console.error(error, where, file)
    // By then, the page shows what it still can.
    setTimeout(checkPage)
  }
  app.component('CachedImg', CachedImg).directive('cache', vCache).directive('scroll', vScroll)
  app.mount('#page')
  listen(view)
  mounted()
  // From now on, what goes wrong outside of its views has left nothing undrawn: a page may show nothing on purpose.
  for (const failure of failures) removeEventListener(failure, checkPage)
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

/** The event that a frame, or the window's own page (""), has come out of its loading block. */
export const shownEvent = (frameName: string, windowName = shell.windowName) =>
  `${windowName}_${frameName}_shown`

/**
 * For work that the first screen does not need: puts it off until the page has come out of its loading block and has been
 * painted once. In a page that has shown already, it is done at once.
 */
export function afterFirstPaint(work: () => void): void {
  if (!document.querySelector('.page-stage')) return work()
  shell.addEventListener(shownEvent(shell.frameName), () => requestAnimationFrame(() => setTimeout(work)))
}

/**
 * Shows the page in place of its loading block, which stays for at least `minShowTime` milliseconds from the
 * page's start. It does not wait for those who still hold the block. A further call changes nothing.
 */
export async function finishLoading(minShowTime = 0): Promise<void> {
  const delay = minShowTime - (performance.now() - entryTime)
  if (delay > 0) await pause(delay)
  const stage = document.querySelector('.page-stage')
  const mount = stage?.querySelector('#page')
  if (!stage || !mount) return
  // A view may call this before it is drawn.
  if (!mount.hasChildNodes()) await nextTick()
  const block = document.querySelector('.page-loading')
  block?.remove()
  // Without a loading block the page comes unannounced: a finger may be on its way to what lay there.
  if (!block) restFromTaps()
  stage.replaceWith(...mount.childNodes)
  shell.sendEvent(shownEvent(shell.frameName))
}
