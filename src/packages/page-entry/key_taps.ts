/**
 * Has the keyboard tap what it has reached, as it does with buttons. Whatever else opens by a tap, such as a card, takes
 * part by `tabindex="0"`. A slider would go to its start: such a tap has no place.
 */
export function tapByKey(event: KeyboardEvent): void {
  const { key, target, repeat } = event
  if (!['Enter', ' '].includes(key) || !(target instanceof HTMLElement)) return
  if (!target.matches('[tabindex="0"]:not(button, input)')) return
  // The page would scroll by the space bar.
  event.preventDefault()
  if (!repeat && !target.matches('[role=slider]')) target.click()
}

/**
 * Whether the keyboard has brought the focus there. A finger leaves it, too, but rings nothing. The oldest engines can't
 * tell, and belong to phones.
 */
export const isByKey = (target: EventTarget | null): target is HTMLElement =>
  target instanceof HTMLElement &&
  CSS.supports('selector(:focus-visible)') &&
  target.matches(':focus-visible')
