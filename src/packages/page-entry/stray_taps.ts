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

/** By the clock that all pages share. Read from the event: a busy page hears of a tap late. */
const onPhone = (timeStamp: number) => performance.timeOrigin + timeStamp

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
function isStray(timeStamp: number, { screenX: x, screenY: y, target }: MouseEvent | Touch): boolean {
  if (timeStamp < restsUntil) return true
  const first = shell.getGlobalData(lastTap) as Tap | null | undefined
  const passed = onPhone(timeStamp) - (first?.time ?? 0)
  // The phone's clock may be set back meanwhile.
  if (!first || passed < 0 || passed >= doubleTapTime) return false
  if (Math.hypot(x - first.x, y - first.y) >= fingerWidth) return false
  if (first.page !== performance.timeOrigin || !tapped) return true
  const { thing } = tapped
  if (thingAt(tapped.x, tapped.y) !== thing) return true
  // The second press would take back what the first has chosen. On the neighbour, it is another choice, and counts.
  return Boolean(thing?.matches(toggles) && thing.contains(target as Node))
}

/** The finger that is down, or whose click is on its way. */
let press: { isRefused: boolean; time: number; end?: number } | undefined

/** A finger is told of twice, at the same time. One that a browser tells of only as a touch is a press all the same. */
function judgePress(event: PointerEvent | TouchEvent): void {
  if (event.type === 'touchstart' && press?.time === event.timeStamp) return
  const place = 'changedTouches' in event ? event.changedTouches[0] : event
  if (!place) return
  press = { isRefused: isStray(event.timeStamp, place), time: event.timeStamp }
  // Lists follow the touch: what is refused may still be the start of a pull.
  if (press.isRefused && event.type === 'pointerdown') refuse(event)
}

/** A click goes the way of its press. Keyboards and screen readers click without one, and without a pointer. */
function isStrayClick(event: MouseEvent): boolean {
  if (press?.isRefused || event.timeStamp < restsUntil) return true
  // Without a press, the finger was set down on a page that has closed since.
  return !press && Boolean((event as Partial<PointerEvent>).pointerType)
}

/** Milliseconds from a press to its click that count as one quick tap. */
const quickTap = 200

/** Only its click makes a press a tap: it may also draw a list along, or stop one. */
function judgeClick(event: MouseEvent): void {
  // A finger may also leave without a click, as after a long press: what clicks later is none of its doing.
  if (press?.end && event.timeStamp - press.end >= doubleTapTime) press = undefined
  const over = press
  // Not at once: the click on a label is followed by one on its field. By then the next finger may be down.
  setTimeout(() => over === press && (press = undefined))
  if (isStrayClick(event)) return refuse(event)
  // A busy phone clicks long after the press; a slow finger does, too.
  const time = Math.max(over?.time ?? event.timeStamp, event.timeStamp - quickTap)
  const { screenX: x, screenY: y, clientX, clientY } = event
  shell.setGlobalData(lastTap, { page: performance.timeOrigin, time: onPhone(time), x, y })
  tapped = { x: clientX, y: clientY, thing: thingAt(clientX, clientY) }
}

function refuse(event: Event): void {
  event.stopImmediatePropagation()
  // Only stopped, it would still follow a link.
  event.preventDefault()
}

/** Has the page take only taps that are meant for what it shows. */
export function refuseStrayTaps(): void {
  const inCapture = { capture: true }
  for (const start of ['pointerdown', 'touchstart'] as const) addEventListener(start, judgePress, inCapture)
  for (const end of ['pointerup', 'touchend'] as const)
    addEventListener(end, ({ timeStamp }) => press && (press.end = timeStamp), inCapture)
  addEventListener('click', judgeClick, inCapture)
  // The page scrolls instead, and no click follows.
  addEventListener('pointercancel', () => (press = undefined), inCapture)
}
