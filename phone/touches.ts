import type { PageWindow } from './page'

type Cause = Pick<PointerEvent, 'clientX' | 'clientY' | 'screenX' | 'screenY' | 'timeStamp'>

/** Sends an event that the phone has made of another one. It happened when that did, however busy the page is. */
export const sendAs = ({ timeStamp }: Pick<Event, 'timeStamp'>, event: Event, target: Element): boolean =>
  target.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: timeStamp }))

/**
 * Tells a page of a finger that isn't there. False when the page took the touch for itself. The events are plain ones
 * that carry the touches, since WebKit and Firefox let no script make a `Touch`.
 */
export function sendTouch(
  view: PageWindow,
  type: 'touchstart' | 'touchmove' | 'touchend',
  target: Element,
  cause: Cause,
): boolean {
  const { clientX, clientY, screenX, screenY } = cause
  const [pageX, pageY] = [clientX + view.scrollX, clientY + view.scrollY]
  const touch = { identifier: 1, target, clientX, clientY, screenX, screenY, pageX, pageY, force: 1 }
  const touches = type === 'touchend' ? [] : [touch]
  const event = new view.Event(type, { bubbles: true, cancelable: true, composed: true })
  return sendAs(
    cause,
    Object.assign(event, { touches, targetTouches: touches, changedTouches: [touch] }),
    target,
  )
}
