import { plainSigns } from '@/packages/utils/plainSigns'

/**
 * Reads a phone number from its field, and takes the spaces and the country code out of the field: copied numbers
 * have them. Give its length as `limit`, not as the field's `maxlength`, which would cut such a number off first.
 * The field needs a `v-model`, too: that raises the event once more when a keyboard has done composing.
 */
export function typedPhone(event: Event, limit?: number): string {
  const { target: field, isComposing } = event as InputEvent
  if (!(field instanceof HTMLInputElement)) return ''
  if (isComposing) return field.value
  const number = plainSigns(field.value)
    .replace(/\W/g, '')
    .replace(/^(00)?86(?=1\d{10})/, '')
  return (field.value = number.slice(0, limit))
}
