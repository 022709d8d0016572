const screenSize = () => innerWidth * innerHeight
let size = screenSize()

/**
 * Scrolls the field that is written in into what the keyboard leaves of the screen, with the form's button if both fit.
 * When the keyboard gets lower, or goes, its user may have scrolled on: the page stays where it is.
 */
export function keepFieldInSight(): void {
  const before = size
  size = screenSize()
  if (size >= before) return
  const field = document.activeElement
  if (!field?.matches('input, textarea')) return
  const button = field.closest('form')?.querySelector('[type=submit]')
  for (const element of [button, field]) element?.scrollIntoView({ block: 'nearest' })
}
