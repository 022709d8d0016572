import { shell } from '@/packages/shell'

/** The second tap of a double one comes 100 to 400 ms after the first. */
export const doubleTapTime = 500
/** No further than this, in pixels, lie the two from each other. */
const fingerWidth = 40

/** Until when the page takes no tap, by its own clock. A new page rests for its first half second. */
let restsUntil = doubleTapTime
/** For whatever comes or goes at once: a finger may be on its way to what lay there before. */
export function restFromTaps(): void {
  restsUntil = performance.now() + doubleTapTime
  // For whoever drives the page and must know when it takes taps.
  performance.mark('rest')
}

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

/** What a tap opens, switches on or chooses, and another one on the same thing would take back. */
const toggles = '[aria-expanded], [aria-checked], [aria-pressed]'

/** A choice as a whole: the mark that it gets by a tap may come up under the finger. */
function thingAt(x: number, y: number): Element | null {
  const element = document.elementFromPoint(x, y)
  return element?.closest(toggles) ?? element
}

/** Where that tap was, and what lay there, if it was this page that took it. */
let tapped: { x: number; y: number; thing: Element | null } | undefined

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
  const { thing } = tapped
  if (thingAt(tapped.x, tapped.y) !== thing) return true
  // A tap on its neighbour is another choice.
  return Boolean(thing?.matches(toggles) && thing.contains(event.target as Node))
}

/** The finger that is down, or whose click is on its way. */
let press: { isRefused: boolean } | undefined

/** A click goes the way of its press. Keyboards and screen readers click without one, and without a pointer. */
function isStrayClick(event: MouseEvent): boolean {
  if (press?.isRefused || event.timeStamp < restsUntil) return true
  // Without a press, the finger was set down on a page that has closed since.
  return !press && Boolean((event as Partial<PointerEvent>).pointerType)
}

function judge(event: MouseEvent): void {
  const isPress = event.type === 'pointerdown'
  const isRefused = isPress ? isStray(event) : isStrayClick(event)
  if (isPress) press = { isRefused }
  else {
    const over = press
    // Not at once: the click on a label is followed by one on its field. By then the next finger may be down.
    setTimeout(() => over === press && (press = undefined))
  }
  if (isRefused) {
    event.stopImmediatePropagation()
    // Only stopped, it would still follow a link.
    event.preventDefault()
    return
  }
  shell.setGlobalData(lastTap, tapOf(event))
  const { clientX, clientY } = event
  tapped = { x: clientX, y: clientY, thing: thingAt(clientX, clientY) }
}

/** A finger that was drawn over the page has tapped nothing: the next tap may mean the button that a swipe has revealed. */
function forget({ type, clientX, clientY }: PointerEvent): void {
  const isRefused = press?.isRefused
  // The page scrolls instead, and no click follows.
  if (type === 'pointercancel') press = undefined
  if (isRefused || !tapped) return
  const isDrawn = Math.hypot(clientX - tapped.x, clientY - tapped.y) >= fingerWidth
  if (isDrawn || type === 'pointercancel') shell.setGlobalData(lastTap, null)
}

/** Has the page take only taps that are meant for what it shows. */
export function refuseStrayTaps(): void {
  for (const type of ['pointerdown', 'click'] as const) addEventListener(type, judge, { capture: true })
  for (const type of ['pointerup', 'pointercancel'] as const)
    addEventListener(type, forget, { capture: true })
}
