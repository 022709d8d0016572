import { cdp } from 'vitest/browser'

interface Point {
  x: number
  y: number
}

/** A finger covers this many pixels around its middle. */
const radius = 16

/** Enough for the page to see a movement, and few enough for tests to be quick. */
const steps = 4

const nextFrame = () => new Promise((resolve) => requestAnimationFrame(resolve))

/** A finger at this place of the page under test; without one it leaves. */
function touch(type: 'touchStart' | 'touchMove' | 'touchEnd', at?: Point) {
  const { left, top } = window.frameElement?.getBoundingClientRect() ?? { left: 0, top: 0 }
  const touchPoints = at ? [{ x: left + at.x, y: top + at.y, radiusX: radius, radiusY: radius }] : []
  return cdp().send('Input.dispatchTouchEvent', { type, touchPoints })
}

/** Draws a real finger over the page under test. `beforeRelease` runs while it still rests at the end. */
export async function drag(from: Point, by: Partial<Point>, beforeRelease?: () => void) {
  await touch('touchStart', from)
  for (let step = 1; step <= steps; step += 1) {
    const part = step / steps
    await touch('touchMove', { x: from.x + (by.x ?? 0) * part, y: from.y + (by.y ?? 0) * part })
    await nextFrame()
  }
  beforeRelease?.()
  await touch('touchEnd')
}

/** Taps with a real finger. It leaves without waiting for the page: on a busy machine, that would be a long press. */
export const tapAt = (at: Point) => Promise.all([touch('touchStart', at), touch('touchEnd')])

/** Draws a finger over the page so quickly that it leaves before any frame is drawn. */
export const flick = (from: Point, by: Point) =>
  Promise.all([
    touch('touchStart', from),
    touch('touchMove', { x: from.x + by.x, y: from.y + by.y }),
    touch('touchEnd'),
  ])
