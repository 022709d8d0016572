/**
 * The plain number in a field for a phone, as the user types it or copies it from a contact: the spaces and the country
 * code go, in the field too. The input's own limit would cut such numbers off; `limit` counts the digits that are left.
 */
export function typedPhone({ target }: Event, limit?: number): string {
  if (!(target instanceof HTMLInputElement)) return ''
  const number = target.value.replace(/\W/g, '').replace(/^(00)?86(?=1\d{10})/, '')
  return (target.value = number.slice(0, limit))
}
