/*
 * Calls the bound function with the window's scroll position and the element at each scroll event.
 * The function given at mount stays in use, and a merely truthy result does not end the listening.
 */
import type { ObjectDirective } from 'vue'

/** Told at every scroll of the page, until it returns true. */
export type ScrollListener = (position: { scrollTop: number }, element: HTMLElement) => unknown

export const vScroll: ObjectDirective<HTMLElement, ScrollListener> = {
  mounted(element, { value: listener }) {
    if (typeof listener !== 'function') throw new TypeError(`${String(listener)} must be a function`)
    const onScroll = () => {
      if (listener({ scrollTop: window.scrollY }, element) === true)
        window.removeEventListener('scroll', onScroll)
    }
    window.addEventListener('scroll', onScroll)
  },
}
