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
  scroller?: { element: Element; axis: Axis; snap: string }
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

const scrollBy = (element: Element, axis: Axis, by: number) =>
  element.scrollBy({ [axis === 'x' ? 'left' : 'top']: by, behavior: 'instant' })

const setSnap = (element: Element, type: string) =>
  (element as HTMLElement).style.setProperty('scroll-snap-type', type)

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

  const drag = (event: PointerEvent, held: Press, free: boolean) => {
    const dx = held.last.x - event.screenX
    const dy = held.last.y - event.screenY
    if (!held.dragged && Math.hypot(event.screenX - held.x, event.screenY - held.y) > slop) {
      held.dragged = held.taken = true
      const axis: Axis = Math.abs(event.screenX - held.x) > Math.abs(event.screenY - held.y) ? 'x' : 'y'
      const element = free ? scrollerAt(held.target, axis, axis === 'x' ? dx : dy) : undefined
      if (element) {
        held.scroller = { element, axis, snap: getComputedStyle(element).scrollSnapType }
        setSnap(element, 'none')
        point('pointercancel', event, held.target)
      }
    }
    const time = event.timeStamp
    if (held.scroller) {
      const by = held.scroller.axis === 'x' ? dx : dy
      scrollBy(held.scroller.element, held.scroller.axis, by)
      held.speed = by / Math.max(1, time - held.last.time)
    }
    held.last = { x: event.screenX, y: event.screenY, time }
  }

  const release = ({ scroller, speed }: Press) => {
    if (!scroller) return
    const { element, axis, snap } = scroller
    if (snap !== 'none') {
      // What snaps sideways are pages as wide as the view; what snaps upright are the rows of a picker's wheel.
      const [side, place, size] =
        axis === 'x'
          ? (['left', element.scrollLeft, element.clientWidth] as const)
          : (['top', element.scrollTop, element.firstElementChild?.clientHeight || 1] as const)
      const end = Math.round((place + speed * 200) / size) * size
      element.scrollTo({ [side]: end, behavior: 'smooth' })
      setTimeout(() => setSnap(element, ''), 500)
      return
    }
    let last = performance.now()
    let pace = speed
    const step = (now: number) => {
      const passed = now - last
      last = now
      scrollBy(element, axis, pace * passed)
      pace *= glide ** passed
      const goesOn = Math.abs(pace) > slowest && canScroll(element, axis, pace)
      gliding = goesOn ? requestAnimationFrame(step) : 0
    }
    gliding = requestAnimationFrame(step)
  }

  /** Another page may have come over this one while the button was held. */
  const isInFront = ({ clientX, clientY }: PointerEvent): boolean => {
    const frame = view.frameElement as HTMLElement
    const { left, top, width } = frame.getBoundingClientRect()
    const scale = width / frame.offsetWidth
    return frame.ownerDocument.elementFromPoint(left + clientX * scale, top + clientY * scale) === frame
  }

  const onPointer = (event: PointerEvent) => {
    if (!event.isTrusted) return
    mouse = event.pointerType === 'mouse'
    if (!mouse) return
    event.stopImmediatePropagation()
    const { target, timeStamp: time, screenX: x, screenY: y } = event
    if (event.type === 'pointerdown' && event.button === 0 && target instanceof view.Element) {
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
    if (mouse && event.isTrusted) event.stopImmediatePropagation()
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
  // A finger that moves neither drags pictures nor marks text, except in a text field.
  view.addEventListener('dragstart', (event) => event.preventDefault(), inCapture)
  const inField = ({ target }: Event) => {
    const element = target instanceof view.Text ? target.parentElement : (target as Element)
    return element?.closest('input, textarea, [contenteditable]') !== null
  }
  view.addEventListener(
    'selectstart',
    (event) => press && !inField(event) && event.preventDefault(),
    inCapture,
  )

  pullByWheel(view, () => mouse && !press && !gliding)
}
