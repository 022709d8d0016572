/**
 * Reads a phone number from its field, and takes the spaces and the country code out of the field: copied numbers
 * have them. Give its length as `limit`, not as the field's `maxlength`, which would cut such a number off first.
 */
export function typedPhone({ target }: Event, limit?: number): string {
  if (!(target instanceof HTMLInputElement)) return ''
  const number = target.value.replace(/\W/g, '').replace(/^(00)?86(?=1\d{10})/, '')
  return (target.value = number.slice(0, limit))
}
