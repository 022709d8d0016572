import { shell } from '@/packages/shell'

/** The second tap of a double one comes 100 to 400 ms after the first. */
export const doubleTapTime = 500
/** No further than this, in pixels, lie the two from each other. */
const fingerWidth = 40

/** Until when the page takes no tap, by its own clock: a finger may be on its way to what lay here before. */
let restsUntil = 0
/** For what has covered the page without being one, such as a dialog of the phone, and goes at a tap. */
export const restFromTaps = (): void => void (restsUntil = performance.now() + doubleTapTime)

interface Tap {
  page: number
  time: number
  x: number
  y: number
}
/** Kept by the phone: the last tap that any page has taken. */
const lastTap = 'lastTap'

/** A busy page hears of a tap late: what counts is when the finger was there. */
const tapOf = ({ timeStamp, screenX: x, screenY: y }: MouseEvent): Tap => ({
  page: performance.timeOrigin,
  time: performance.timeOrigin + timeStamp,
  x,
  y,
})

/** Where that tap was, and what lay there, if it was this page that took it. */
let tapped: { x: number; y: number; element: Element | null } | undefined

/** What is open, on or chosen by now would take that back. */
const forOneTap = '[aria-expanded], [aria-checked], [aria-pressed]'

/**
 * The second tap of a double one was meant for what the first has hit. That may be gone from under the finger: the first
 * has opened a page or closed one, deleted a row, scrolled a strip, unfolded a text.
 */
function isStray(event: MouseEvent): boolean {
  if (event.timeStamp < restsUntil) return true
  const { page, time, x, y } = tapOf(event)
  const first = shell.getGlobalData(lastTap) as Tap | null | undefined
  const passed = time - (first?.time ?? 0)
  // The phone's clock may be set back meanwhile.
  if (!first || passed < 0 || passed >= doubleTapTime) return false
  if (Math.hypot(x - first.x, y - first.y) >= fingerWidth) return false
  if (first.page !== page || !tapped) return true
  const { element } = tapped
  return document.elementFromPoint(tapped.x, tapped.y) !== element || Boolean(element?.closest(forOneTap))
}

/** Has the page take only taps that are meant for what it shows. */
export function refuseStrayTaps(): void {
  // What its opener has held back for as long needs no rest.
  restsUntil = shell.pageParam().isHeldBack ? 0 : doubleTapTime
  let refuses = false
  const judge = (event: MouseEvent) => {
    const isPress = event.type === 'pointerdown'
    // A click goes the way of its press, if it had one.
    const isRefused = isPress ? isStray(event) : refuses || event.timeStamp < restsUntil
    refuses = isPress && isRefused
    if (isRefused) {
      event.stopImmediatePropagation()
      // Only stopped, it would still follow a link.
      event.preventDefault()
      return
    }
    shell.setGlobalData(lastTap, tapOf(event))
    const { clientX, clientY } = event
    tapped = { x: clientX, y: clientY, element: document.elementFromPoint(clientX, clientY) }
  }
  for (const type of ['pointerdown', 'click'] as const) addEventListener(type, judge, { capture: true })

  // A finger that was drawn over the page has tapped nothing: the next tap may mean the button that a swipe has revealed.
  const forget = ({ type, clientX, clientY }: PointerEvent) => {
    if (refuses || !tapped) return
    const isDrawn = Math.hypot(clientX - tapped.x, clientY - tapped.y) >= fingerWidth
    if (isDrawn || type === 'pointercancel') shell.setGlobalData(lastTap, null)
  }
  for (const type of ['pointerup', 'pointercancel'] as const)
    addEventListener(type, forget, { capture: true })
}
