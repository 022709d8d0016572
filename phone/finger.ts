import type { PageWindow } from './page'
import { sendAs, sendTouch } from './touches'
import { pullByWheel } from './wheel'

/** A press that moves further is a drag and no tap. */
const slop = 8
/** How much of its speed a list that was let go keeps each millisecond. */
const glide = 0.997
/** Slower, in pixels a millisecond, it rests: who clicks then means what lies there. */
const slowest = 0.1

type Axis = 'x' | 'y'

interface Scroller {
  element: Element
  axis: Axis
  snap: string
  /** What it has still to move: browsers scroll by whole pixels. */
  rest: number
}

interface Press {
  target: Element
  x: number
  y: number
  last: { x: number; y: number; time: number }
  speed: number
  dragged: boolean
  /** The page took the touch for itself, or the press was a drag: no click follows. */
  taken: boolean
  /** It has stopped a gliding list, and clicks nothing there. */
  stops: boolean
  scroller?: Scroller
}

const parentOf = (element: Element): Element | null =>
  element.parentElement ?? element.ownerDocument.defaultView?.frameElement ?? null

function canScroll(element: Element, axis: Axis, by: number): boolean {
  const root = element === element.ownerDocument.scrollingElement
  const style = getComputedStyle(element)
  const overflow = axis === 'x' ? style.overflowX : style.overflowY
  if (!root && !['auto', 'scroll'].includes(overflow)) return false
  if (root && overflow === 'hidden') return false
  const [place, room] =
    axis === 'x'
      ? [element.scrollLeft, element.scrollWidth - element.clientWidth]
      : [element.scrollTop, element.scrollHeight - element.clientHeight]
  return by < 0 ? place > 0 : place < room - 1
}

/** What a finger that moves this way would scroll: the innermost that still can, out to the phone's own. */
function scrollerAt(target: Element, axis: Axis, by: number): Element | undefined {
  for (let element: Element | null = target; element; element = parentOf(element)) {
    const { touchAction } = getComputedStyle(element)
    if (!['auto', 'manipulation'].includes(touchAction) && !touchAction.includes(`pan-${axis}`))
      return undefined
    if (canScroll(element, axis, by)) return element
  }
  return undefined
}

function scrollBy(scroller: Scroller, by: number): void {
  const pixels = Math.round(scroller.rest + by)
  scroller.rest += by - pixels
  scroller.element.scrollBy({ [scroller.axis === 'x' ? 'left' : 'top']: pixels, behavior: 'instant' })
}

/** Where tabs, or the rows of a picker's wheel, come to rest that were let go at this speed. */
function restAfter(element: Element, axis: Axis, speed: number): number {
  const [place, size, start] =
    axis === 'x'
      ? ([element.scrollLeft, element.clientWidth, 'offsetLeft'] as const)
      : ([element.scrollTop, Infinity, 'offsetTop'] as const)
  // A wheel turns on by many rows, but the quickest flick turns one tab.
  const goal = place + Math.max(-size / 2, Math.min(speed * 200, size / 2))
  const stops = [...element.querySelectorAll<HTMLElement>('*')].filter(
    (stop) => getComputedStyle(stop).scrollSnapAlign !== 'none',
  )
  const rests = stops.map((stop) => stop[start] - (stops[0]?.[start] ?? 0))
  const miss = (rest: number) => Math.abs(rest - goal)
  return rests.reduce((best, rest) => (miss(rest) < miss(best) ? rest : best), 0)
}

const setSnap = (element: Element, type: string) =>
  (element as HTMLElement).style.setProperty('scroll-snap-type', type)

/**
 * Lets the tabs or the wheel that turn by themselves snap again. Called early for whoever draws them on meanwhile, maybe by
 * the page of the next tab: without snapping they would glide to the last one.
 */
let snapAgain = () => {}

/**
 * Makes the mouse a finger for one page: the page sees touches, the pointer events of a finger and the click,
 * and what it leaves alone scrolls with the drag.
 */
export function mouseAsFinger(view: PageWindow): void {
  let press: Press | undefined
  let mouse = false
  let swallowClick = false
  /** The next frame of a list that still moves by itself, or 0. */
  let gliding = 0

  const point = (type: string, event: PointerEvent, target: Element) => {
    const { clientX, clientY, screenX, screenY, pointerId, buttons } = event
    sendAs(
      event,
      new view.PointerEvent(type, {
        bubbles: true,
        cancelable: true,
        composed: true,
        pointerType: 'touch',
        isPrimary: true,
        clientX,
        clientY,
        screenX,
        screenY,
        pointerId,
        buttons,
      }),
      target,
    )
  }

  /**
   * Where the mouse is in the browser's window, and not in the page, which may move beneath a mouse that rests. `x` and
   * `y` count the page's own pixels. Times `scale` they are pixels of the window, where the phone may be drawn smaller.
   */
  const placeOf = ({ clientX, clientY }: PointerEvent) => {
    const frame = view.frameElement as HTMLElement
    const { left, top, width } = frame.getBoundingClientRect()
    const scale = width / frame.offsetWidth
    return { x: left / scale + clientX, y: top / scale + clientY, scale }
  }

  const drag = (event: PointerEvent, held: Press, free: boolean) => {
    const { x, y } = placeOf(event)
    const dx = held.last.x - x
    const dy = held.last.y - y
    if (!held.dragged && Math.hypot(x - held.x, y - held.y) > slop) {
      held.dragged = held.taken = true
      const axis: Axis = Math.abs(x - held.x) > Math.abs(y - held.y) ? 'x' : 'y'
      const element = free ? scrollerAt(held.target, axis, axis === 'x' ? dx : dy) : undefined
      if (element) {
        snapAgain()
        held.scroller = { element, axis, snap: getComputedStyle(element).scrollSnapType, rest: 0 }
        setSnap(element, 'none')
        point('pointercancel', event, held.target)
      }
    }
    const time = event.timeStamp
    if (held.scroller) {
      const by = held.scroller.axis === 'x' ? dx : dy
      scrollBy(held.scroller, by)
      held.speed = by / Math.max(1, time - held.last.time)
    }
    held.last = { x, y, time }
  }

  const release = ({ scroller, speed }: Press) => {
    if (!scroller) return
    const { element, axis, snap } = scroller
    if (snap !== 'none') {
      element.scrollTo({
        [axis === 'x' ? 'left' : 'top']: restAfter(element, axis, speed),
        behavior: 'smooth',
      })
      const turned = setTimeout(() => snapAgain(), 500)
      snapAgain = () => {
        clearTimeout(turned)
        setSnap(element, '')
      }
      return
    }
    let last = performance.now()
    let pace = speed
    const step = (now: number) => {
      const passed = now - last
      last = now
      scrollBy(scroller, pace * passed)
      pace *= glide ** passed
      const goesOn = Math.abs(pace) > slowest && canScroll(element, axis, pace)
      gliding = goesOn ? requestAnimationFrame(step) : 0
    }
    gliding = requestAnimationFrame(step)
  }

  /** Another page may have come over this one while the button was held. */
  const isInFront = (event: PointerEvent): boolean => {
    const { x, y, scale } = placeOf(event)
    return view.parent.document.elementFromPoint(x * scale, y * scale) === view.frameElement
  }

  const onPointer = (event: PointerEvent) => {
    if (!event.isTrusted) return
    mouse = event.pointerType === 'mouse'
    if (!mouse) return
    event.stopImmediatePropagation()
    const { target, timeStamp: time } = event
    if (event.type === 'pointerdown' && event.button === 0 && target instanceof view.Element) {
      const { x, y } = placeOf(event)
      const last = { x, y, time }
      press = { target, x, y, last, speed: 0, dragged: false, taken: false, stops: gliding > 0 }
      cancelAnimationFrame(gliding)
      gliding = 0
      swallowClick = false
      point('pointerdown', event, target)
      press.taken = !sendTouch(view, 'touchstart', target, event)
    } else if (event.type === 'pointermove' && press) {
      if (!press.scroller) point('pointermove', event, press.target)
      drag(event, press, sendTouch(view, 'touchmove', press.target, event) && !press.taken)
    } else if (event.type === 'pointerup' && press) {
      const held = press
      press = undefined
      if (!held.scroller) point('pointerup', event, held.target)
      const isTaken = !sendTouch(view, 'touchend', held.target, event) || held.taken
      swallowClick = isTaken || held.stops || !isInFront(event)
      if (time - held.last.time > 60) held.speed = 0
      release(held)
    }
  }

  const onMouse = (event: Event) => {
    if (!mouse || !event.isTrusted) return
    event.stopImmediatePropagation()
    if (event.type !== 'mousemove' || !press) return
    // A finger that moves marks no text, except in a text field. The second press of a double click has marked a word.
    if (press.target.closest('input, textarea, [contenteditable]')) return
    event.preventDefault()
    if (press.dragged) view.getSelection()?.removeAllRanges()
  }

  // A finger needs no scroll bars, which would take room from the page.
  const style = view.document.createElement('style')
  style.textContent = '* { scrollbar-width: none }'
  view.document.head.append(style)

  const inCapture = { capture: true }
  for (const type of ['pointerdown', 'pointermove', 'pointerup', 'pointerover', 'pointerout'] as const) {
    view.addEventListener(type, onPointer, inCapture)
  }
  for (const type of ['mousedown', 'mousemove', 'mouseup', 'mouseover', 'mouseout']) {
    view.addEventListener(type, onMouse, inCapture)
  }
  view.addEventListener(
    'click',
    (event) => {
      if (!mouse || !event.isTrusted || !swallowClick) return
      event.stopImmediatePropagation()
      event.preventDefault()
    },
    inCapture,
  )
  // Nor does a finger drag pictures.
  view.addEventListener('dragstart', (event) => event.preventDefault(), inCapture)

  pullByWheel(view, () => mouse && !press && !gliding)
}
