import { shell } from '@/packages/shell'

/** The second tap of a double one comes 100 to 400 ms after the first. */
export const doubleTapTime = 500
/** No further than this, in pixels, lie the two from each other. */
const fingerWidth = 40
/** What has been in sight for so long can be meant. */
const noticeTime = 300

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

function look(x: number, y: number) {
  const element = document.elementFromPoint(x, y)
  return { x, y, element, text: element?.textContent }
}
/** What lay under the finger at that tap, if it was this page that took it. */
let tapped: ReturnType<typeof look> | undefined

/** What tells that it is busy does its work once; what tells that it is open, on or chosen would take that back. */
const forOneTap = '[aria-busy], [aria-expanded], [aria-checked], [aria-pressed]'

/** Whether the same lies there now, and may be tapped twice. */
function isStillMeant({ x, y, element, text }: ReturnType<typeof look>): boolean {
  const now = look(x, y)
  return now.element === element && now.text === text && !element?.closest(forOneTap)
}

/**
 * The second tap of a double one was meant for what the first has hit. That may be gone from under the finger, or mean
 * something else by now: the first has opened a page or closed one, deleted a row, scrolled a strip, unfolded a text.
 */
function isStray(event: MouseEvent): boolean {
  if (event.timeStamp < restsUntil) return true
  const { page, time, x, y } = tapOf(event)
  const first = shell.getGlobalData(lastTap) as Tap | undefined
  const passed = time - (first?.time ?? 0)
  // The phone's clock may be set back meanwhile.
  if (!first || passed < 0 || passed >= doubleTapTime) return false
  if (Math.hypot(x - first.x, y - first.y) >= fingerWidth) return false
  return first.page !== page || !tapped || !isStillMeant(tapped)
}

/** Has the page take only taps that are meant for what it shows. */
export function refuseStrayTaps(): void {
  // What its opener has held back for as long needs no rest.
  restsUntil = shell.pageParam().isHeldBack ? 0 : doubleTapTime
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
    tapped = look(event.clientX, event.clientY)
  }
  for (const type of ['pointerdown', 'click'] as const) addEventListener(type, judge, { capture: true })
}

/** The page is in sight from now on. */
export function endRestSoon(): void {
  restsUntil = Math.min(restsUntil, performance.now() + noticeTime)
}
