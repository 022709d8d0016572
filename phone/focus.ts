/** Where the keyboard was: in a page, and there perhaps on a button or in a field, or on something of the phone itself. */
interface Place {
  holder: HTMLElement
  element?: HTMLElement | null
}

/** Where the keyboard was in something that is hidden now. */
const formerPlaces = new WeakMap<HTMLElement, Place>()

/** The page in which the focus is, if it lies there. */
function focusedPage(thing: HTMLElement): HTMLIFrameElement | undefined {
  const focused = document.activeElement
  return focused instanceof HTMLIFrameElement && thing.contains(focused) ? focused : undefined
}

/** Whether somebody is writing in it. Web pages keep that to themselves. */
export const isTypedIn = (thing: HTMLElement): boolean =>
  Boolean(focusedPage(thing)?.contentDocument?.querySelector(':is(input, textarea, [contenteditable]):focus'))

/** A page that has just come has the focus, but nothing on it: its window's frames may come only now. */
const isIdle = (focused: Element) =>
  focused instanceof HTMLIFrameElement && focused.contentDocument?.activeElement?.matches('body')

const isInReach = (element: HTMLElement) => element.isConnected && !element.closest('[inert]')

/** The page in which the keyboard begins: it scrolls what lies in a window's frames, not the title bar beneath them. */
function firstPage(things: HTMLElement[]): HTMLIFrameElement | undefined {
  const pages = things
    .flatMap((thing) => (thing instanceof HTMLIFrameElement ? thing : [...thing.querySelectorAll('iframe')]))
    .filter(isInReach)
  return pages.find((page) => !page.matches('.window > .page')) ?? pages[0]
}

/**
 * Keeps the keyboard to what fingers can reach, of several things that lie in one place. Otherwise it would walk through
 * what nobody sees, and the Enter key would still work the button that had the focus there. The focus comes along to
 * what is in front, and goes on where it was before.
 */
export function keepKeysFrom(
  things: HTMLElement[],
  isHidden: (thing: HTMLElement, position: number) => boolean,
): void {
  const { activeElement, body } = document
  const focused = activeElement instanceof HTMLElement ? activeElement : body
  things.forEach((thing, position) => {
    const hides = isHidden(thing, position)
    const element = focusedPage(thing)?.contentDocument?.querySelector<HTMLElement>(':focus-visible')
    if (hides && thing.contains(focused)) formerPlaces.set(thing, { holder: focused, element })
    thing.inert = hides
  })
  // Somebody may use the phone's own keys. But what had the focus may also be gone with its page.
  if (focused !== body && !things[0]?.parentElement?.contains(focused)) return
  const shown = things.filter((thing) => !thing.inert)
  if (shown.some((thing) => thing.contains(focused)) && !isIdle(focused)) return
  const former = shown
    .map((thing) => formerPlaces.get(thing))
    .findLast((place) => place && isInReach(place.holder))
  shown.forEach((thing) => formerPlaces.delete(thing))
  const holder = former?.holder ?? firstPage(shown)
  // The element's own `focus` would leave Chromium in doubt about which page has it.
  if (holder instanceof HTMLIFrameElement) holder.contentWindow?.focus()
  else if (holder) holder.focus()
  else focused.blur()
  former?.element?.focus({ preventScroll: true })
}
