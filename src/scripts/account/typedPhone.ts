import { plainSigns } from '@/packages/utils/plainSigns'
import { takeOutExcess } from './takeOutExcess'

const digitsOf = (text: string) => plainSigns(text).replace(/\W/g, '')

/**
 * Reads a phone number from its field, and takes the spaces and the country code out of the field: copied numbers
 * have them. Give its length as `limit`, not as the field's `maxlength`, which would cut such a number off first.
 * The field needs a `v-model`, too: that raises the event once more when a keyboard has done composing.
 */
export function typedPhone(event: Event, limit = Infinity): string {
  const { target: field, isComposing } = event as InputEvent
  if (!(field instanceof HTMLInputElement)) return ''
  if (isComposing) return field.value
  const number = digitsOf(field.value).replace(/^(00)?86(?=1\d{10})/, '')
  if (number !== field.value) {
    const behindCaret = digitsOf(field.value.slice(field.selectionEnd ?? undefined)).length
    field.value = number
    // The new text has put the caret at its end.
    if (behindCaret) field.selectionStart = field.selectionEnd = Math.max(0, number.length - behindCaret)
  }
  takeOutExcess(field, limit)
  return field.value
}
