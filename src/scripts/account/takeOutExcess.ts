/**
 * Takes out of a field again what was just typed or pasted beyond its limit: the signs before the caret, so that those
 * which were there stay. Returns how many these were.
 */
export function takeOutExcess(field: HTMLInputElement, limit: number): number {
  const excess = field.value.length - limit
  if (excess <= 0) return 0
  const end = Math.max(field.selectionEnd ?? 0, excess)
  field.setRangeText('', end - excess, end)
  return excess
}
