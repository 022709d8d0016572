/** Where the focus was: in a page, and there perhaps on a button that the keyboard had reached. */
interface Place {
  page: HTMLIFrameElement | null
  button?: HTMLElement | null
}

const field = ':is(input, textarea, [contenteditable]):focus'

/** Where the focus was in something that is hidden now. */
const left = new WeakMap<HTMLElement, Place>()

/** The page in which the focus is, if it lies there. */
function focusedPage(thing: HTMLElement): HTMLIFrameElement | undefined {
  const focused = document.activeElement
  return focused instanceof HTMLIFrameElement && thing.contains(focused) ? focused : undefined
}

/** Whether somebody is writing in it. Web pages keep that to themselves. */
export const isTypedIn = (thing: HTMLElement): boolean =>
  Boolean(focusedPage(thing)?.contentDocument?.querySelector(field))

const pageIn = (thing: HTMLElement) =>
  thing instanceof HTMLIFrameElement ? thing : thing.querySelector('iframe')

/**
 * Keeps the keyboard to what fingers can reach, of several things that lie in one place. Otherwise it would walk through
 * what nobody sees, and the Enter key would still work the button that had the focus there. The focus comes along to
 * what is in front, and goes on where it was before.
 */
export function keepKeysFrom(
  things: HTMLElement[],
  isHidden: (thing: HTMLElement, position: number) => boolean,
): void {
  const focused = document.activeElement
  things.forEach((thing, position) => {
    const hides = isHidden(thing, position)
    const page = focusedPage(thing)
    // Back in a field, a phone would bring up its keyboard.
    const button = page?.contentDocument?.querySelector<HTMLElement>(`:focus-visible:not(${field})`)
    if (page && hides) left.set(thing, { page, button })
    thing.inert = hides
  })
  const shown = things.filter((thing) => !thing.inert)
  if (shown.some((thing) => thing.contains(focused))) return
  const isLost = things[0]?.parentElement?.contains(focused)
  // Somebody may use the phone's own dialogs or keys. But what had the focus may also be gone with its page.
  if (!isLost && focused !== document.body) return
  const front = shown.findLast((thing) => left.has(thing)) ?? (isLost && shown.at(-1))
  if (!front) return
  const { page, button } = left.get(front) ?? { page: pageIn(front) }
  left.delete(front)
  // The element's own `focus` would leave Chromium in doubt about which page has it.
  page?.contentWindow?.focus()
  button?.focus({ preventScroll: true })
}
