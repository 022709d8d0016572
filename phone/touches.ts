import type { PageWindow } from './page'

type Place = Pick<PointerEvent, 'clientX' | 'clientY' | 'screenX' | 'screenY'>

/**
 * Tells a page of a finger that isn't there. False when the page took the touch for itself. The events are plain ones
 * that carry the touches, since WebKit and Firefox let no script make a `Touch`.
 */
export function sendTouch(
  view: PageWindow,
  type: 'touchstart' | 'touchmove' | 'touchend',
  target: Element,
  { clientX, clientY, screenX, screenY }: Place,
): boolean {
  const [pageX, pageY] = [clientX + view.scrollX, clientY + view.scrollY]
  const touch = { identifier: 1, target, clientX, clientY, screenX, screenY, pageX, pageY, force: 1 }
  const touches = type === 'touchend' ? [] : [touch]
  const event = new view.Event(type, { bubbles: true, cancelable: true, composed: true })
  return target.dispatchEvent(
    Object.assign(event, { touches, targetTouches: touches, changedTouches: [touch] }),
  )
}
