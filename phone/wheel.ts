import type { PageWindow } from './page'
import { sendTouch } from './touches'

/** How far the page sees the finger pull: further than any list asks for. */
const pull = 200

/**
 * A wheel can't draw a page beyond its end, where lists load their next part. So the page sees a finger do it whenever
 * the wheel has brought it there.
 */
export function pullByWheel(view: PageWindow, isWheel: () => boolean): void {
  const { body, documentElement } = view.document
  const draw = ({ timeStamp }: Event) => {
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
  }

  const below = () => {
    const { scrollHeight, clientHeight, scrollTop } = view.document.scrollingElement ?? documentElement
    return scrollHeight - clientHeight - scrollTop
  }
  let left = below()
  view.addEventListener('scroll', (event) => {
    const before = left
    left = below()
    if (left <= 1 && before > 1 && isWheel()) draw(event)
  })

  const onWheel = (event: WheelEvent) => event.deltaY > 0 && draw(event)
  const measure = () => {
    // What grows or shrinks changes how much is left, too, but has brought nobody to the end.
    left = below()
    // A page that fits on the screen tells of no scrolling. On any other, WebKit would not scroll for this listener.
    view.removeEventListener('wheel', onWheel)
    if (left + view.scrollY < 1) view.addEventListener('wheel', onWheel, { passive: true })
  }
  new view.ResizeObserver(measure).observe(body)
}
