import { cdp } from 'vitest/browser'

interface Point {
  x: number
  y: number
}

/** Enough for the page to see a movement, and few enough for tests to be quick. */
const steps = 4

const nextFrame = () => new Promise((resolve) => requestAnimationFrame(resolve))

/** Draws a real finger over the page under test. `beforeRelease` runs while it still rests at the end. */
export async function drag(from: Point, by: Partial<Point>, beforeRelease?: () => void) {
  const frame = window.frameElement?.getBoundingClientRect() ?? { left: 0, top: 0 }
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', part?: number) =>
    cdp().send('Input.dispatchTouchEvent', {
      type,
      touchPoints:
        part === undefined
          ? []
          : [{ x: frame.left + from.x + (by.x ?? 0) * part, y: frame.top + from.y + (by.y ?? 0) * part }],
    })
  await send('touchStart', 0)
  for (let step = 1; step <= steps; step += 1) {
    await send('touchMove', step / steps)
    await nextFrame()
  }
  beforeRelease?.()
  await send('touchEnd')
}
