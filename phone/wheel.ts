import type { PageWindow } from './page'
import { sendTouch } from './touches'

/** How far the page sees the finger pull: further than any list asks for. */
const pull = 200

/**
 * A wheel can't draw a page beyond its end, where lists load their next part. So the page sees a finger do it whenever
 * the wheel has brought it there. Only scrolling tells of that: a page that has ever listened for the wheel doesn't
 * scroll in WebKit.
 */
export function pullByWheel(view: PageWindow, isWheel: () => boolean): void {
  const { body, documentElement } = view.document
  const below = () => {
    const { scrollHeight, clientHeight, scrollTop } = view.document.scrollingElement ?? documentElement
    return scrollHeight - clientHeight - scrollTop
  }
  let left = below()
  // What grows or shrinks changes how much is left, too, but has brought nobody to the end.
  new view.ResizeObserver(() => (left = below())).observe(body)
  view.addEventListener('scroll', ({ timeStamp }) => {
    const before = left
    left = below()
    if (left > 1 || before <= 1 || !isWheel()) return
    const from = {
      clientX: view.innerWidth / 2,
      clientY: view.innerHeight / 2,
      screenX: 0,
      screenY: 0,
      timeStamp,
    }
    const to = { ...from, clientY: from.clientY - pull }
    sendTouch(view, 'touchstart', body, from)
    sendTouch(view, 'touchmove', body, to)
    sendTouch(view, 'touchend', body, to)
  })
}
