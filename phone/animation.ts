/*
 * Slides or fades an element by the browser's own animations, and returns at once with the time
 * that the caller has to reckon with, 0 when nothing plays.
 */
import type { Animation } from '@/packages/shell/contract'
import type { Settings } from './settings'

const away = {
  from_right: 'translateX(100%)',
  from_left: 'translateX(-100%)',
  from_bottom: 'translateY(100%)',
}

const usualDuration = 300

/** Plays an element's way in or out, and answers how long it takes. */
export function play(
  element: HTMLElement,
  animation: Animation,
  way: 'in' | 'out',
  motion: Settings['motion'],
): number {
  const { type, subType = 'from_right', duration = usualDuration } = animation
  if (motion === 'off' || type === 'none' || duration <= 0) return 0
  const hidden = type === 'fade' ? { opacity: 0 } : { transform: away[subType] }
  const shown = type === 'fade' ? { opacity: 1 } : { transform: 'none' }
  // On the way out the last frame has to stay, or the element would jump back into sight at the
  // end.
  element.animate(way === 'in' ? [hidden, shown] : [shown, hidden], {
    duration,
    easing: 'cubic-bezier(0.25, 0.8, 0.3, 1)',
    fill: way === 'out' ? 'forwards' : 'none',
  })
  return duration
}
