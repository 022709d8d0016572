/**
 * Scrolls the field that is written in into what the keyboard leaves of the screen, with the form's button if both fit.
 */
export function keepFieldInSight(): void {
  const field = document.activeElement
  if (!field?.matches('input, textarea')) return
  const button = field.closest('form')?.querySelector('[type=submit]')
  for (const element of [button, field]) element?.scrollIntoView({ block: 'nearest' })
}
