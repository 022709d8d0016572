import type { PageWindow } from './page'

/** Fingers that rest on the app's pages, by the numbers that the browser gives them. */
const down = new Set<number>()
let waiting: (() => void)[] = []

/**
 * Runs the work that takes pages away, but not while a finger rests on any: Chromium would tell no page of a press any
 * more.
 */
export function whenUntouched(work: () => void): void {
  if (down.size === 0) work()
  else waiting.push(work)
}

function lift({ changedTouches }: TouchEvent): void {
  for (const { identifier } of changedTouches) down.delete(identifier)
  if (down.size > 0) return
  waiting.forEach((work) => setTimeout(work))
  waiting = []
}

/** Learns of every finger that is set down on a page, and when it leaves. */
export function watchFingers(view: PageWindow): void {
  const hold = ({ changedTouches, isTrusted }: TouchEvent) => {
    // What the phone makes of a mouse holds nothing.
    if (!isTrusted) return
    for (const { identifier, target } of changedTouches) {
      down.add(identifier)
      // An element that has left the document meanwhile tells nobody else of the finger's end.
      for (const end of ['touchend', 'touchcancel'] as const)
        target.addEventListener(end, lift as EventListener, { passive: true })
    }
  }
  view.addEventListener('touchstart', hold, { capture: true, passive: true })
}

/** A long press opens no browser's menu, as for a picture or a link, except where text can be marked. */
export function refuseMenus(view: Window): void {
  view.addEventListener('contextmenu', (event) => {
    if ((event as Partial<PointerEvent>).pointerType !== 'touch') return
    const target = event.target as Element
    const isText = view.getComputedStyle(target).userSelect !== 'none' && !target.closest('a, img, video')
    if (!isText) event.preventDefault()
  })
}
