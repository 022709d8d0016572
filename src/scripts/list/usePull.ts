import { onBeforeUnmount, onMounted, ref } from 'vue'

/** Pixels that the pulled part travels for each pixel of the finger. */
const DAMPING = 0.4

export type PullState = 'rest' | 'following' | 'ready' | 'loading'

interface PullOptions {
  direction: 'down' | 'up'
  /** How far the pulled part travels at most; a release there loads. */
  threshold: () => number
  /** Asked anew at every touch, since a load may begin or end under the finger. */
  allowed: () => boolean
  onRelease: () => void
}

/** Whether a box inside the page still has room to scroll where the finger goes: up when it draws down. */
function scrollsInside(target: EventTarget | null, sign: number): boolean {
  for (let box = target as Element | null; box && box !== document.body; box = box.parentElement) {
    const room = sign > 0 ? box.scrollTop : box.scrollHeight - box.clientHeight - box.scrollTop
    if (room > 1 && /auto|scroll/.test(getComputedStyle(box).overflowY)) return true
  }
  return false
}

/**
 * Follows a finger that pulls the page beyond its edge. The travel is measured in the document, not on the
 * screen: what scrolls the page along does not count.
 */
export function usePull({ direction, threshold, allowed, onRelease }: PullOptions) {
  const sign = direction === 'down' ? 1 : -1
  const state = ref<PullState>('rest')
  /** How far the pulled part stands from its place, in pixels. */
  const offset = ref(0)

  let start: Touch | undefined
  /** The movement scrolls something else than the page. */
  let foreign: boolean | undefined

  function hold(at = threshold()) {
    state.value = 'loading'
    offset.value = at
  }
  function close() {
    state.value = 'rest'
    offset.value = 0
  }

  function onStart(event: TouchEvent) {
    start = event.touches[0]
    foreign = undefined
  }
  function onMove(event: TouchEvent) {
    const touch = event.touches[0]
    if (!start || !touch) return
    // A swipe through a carousel or to the next tab wanders up and down a little.
    foreign ??=
      Math.abs(touch.clientX - start.clientX) > Math.abs(touch.clientY - start.clientY) ||
      scrollsInside(event.target, sign)
    if (foreign || state.value === 'loading' || !allowed()) return
    offset.value = Math.min(Math.max((touch.pageY - start.pageY) * sign * DAMPING, 0), threshold())
    state.value = offset.value === threshold() ? 'ready' : 'following'
    // Otherwise the browser would take the movement for its own, and report the finger only now and then.
    if (offset.value > 0 && event.cancelable) event.preventDefault()
  }
  function onEnd() {
    // A ban may end with the very touch that it was for: what was not followed until then loads nothing.
    if (state.value === 'ready' && allowed()) onRelease()
    else if (state.value !== 'loading') close()
    start = undefined
  }
  function onCancel() {
    if (state.value !== 'loading') close()
    start = undefined
  }

  const listeners = { touchstart: onStart, touchmove: onMove, touchend: onEnd, touchcancel: onCancel }
  const names = Object.keys(listeners) as (keyof typeof listeners)[]
  onMounted(() =>
    names.forEach((name) => document.addEventListener(name, listeners[name], { passive: false })),
  )
  onBeforeUnmount(() => names.forEach((name) => document.removeEventListener(name, listeners[name])))

  return { state, offset, hold, close }
}
