/**
 * Makes the Escape key of a computer's keyboard the phone's back key, in each document that the result is called with.
 * In a page's field the first press only ends the typing, as the back key of a phone takes the keyboard away.
 */
export const escapeAsBack =
  (back: () => void) =>
  (view: Window): void =>
    view.addEventListener('keydown', ({ key, isComposing }) => {
      // Input methods take the key, too, to drop what is being typed.
      if (key !== 'Escape' || isComposing) return
      const field = view.document.querySelector<HTMLElement>(':is(input, textarea, [contenteditable]):focus')
      if (field && view !== window) field.blur()
      else back()
    })
