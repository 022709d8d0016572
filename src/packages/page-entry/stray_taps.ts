import { shell } from '@/packages/shell'

/** Milliseconds within which two taps count as a double one. People take 100 to 400. */
export const doubleTapTime = 500
/** Pixels between two taps from which on they can't be a double one. */
const fingerWidth = 40

/** Until when the page takes no tap, by its own clock. A new page rests for its first half second. */
let restsUntil = doubleTapTime
/**
 * Has the page take no taps for half a second. To be called when something appears or disappears all at once: a finger
 * may be on its way to what lay there before.
 */
export function restFromTaps(): void {
  restsUntil = performance.now() + doubleTapTime
  // The driver of the journeys reads this, and waits until the page takes taps again.
  performance.mark('rest')
}

interface Tap {
  page: number
  time: number
  x: number
  y: number
}
/** The last tap that any page has taken, under this name in the phone's global data. */
const lastTap = 'lastTap'

/** Reads the time from the event, and not from the clock: a busy page hears of a tap late. */
const tapOf = ({ timeStamp, screenX: x, screenY: y }: MouseEvent): Tap => ({
  page: performance.timeOrigin,
  time: performance.timeOrigin + timeStamp,
  x,
  y,
})

/** What one tap opens, switches on or chooses, and the next one closes, switches off or takes back. */
const toggles = '[aria-expanded], [aria-checked], [aria-pressed]'

/**
 * What lies at this place of the page. Of a toggle, this is the whole button: the check mark that a tap brings may come up
 * right under the finger.
 */
function thingAt(x: number, y: number): Element | null {
  const element = document.elementFromPoint(x, y)
  return element?.closest(toggles) ?? element
}

/** Where the last tap on this page was, and what lay there at that time. */
let tapped: { x: number; y: number; thing: Element | null } | undefined

/**
 * Whether a press is the second one of a double tap and would do what nobody meant. It was meant for what the first one
 * has hit, but by now something else may lie there: the first has opened or closed a page, or deleted a row.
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
  // The second press would take back what the first has chosen. On the neighbour, it is another choice, and counts.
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
