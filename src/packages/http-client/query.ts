import { isObject } from '@/packages/utils'

export interface QueryOptions {
  /** Lists are sent as `name[]=1&name[]=2`. */
  arrayBracket: boolean
  /** Names and values are percent-encoded. */
  encode: boolean
}

function textOf(value: unknown): string {
  return ['string', 'number', 'boolean'].includes(typeof value) ? String(value) : ''
}

export function encodeQuery(params: unknown, { arrayBracket, encode }: QueryOptions): string {
  if (!isObject(params)) return ''
  // A text field may cut an emoji in two, and half of one can't be encoded.
  const text = (value: string) =>
    encode ? encodeURIComponent(value.replace(/\p{Surrogate}/gu, '\ufffd')) : value
  const pair = (name: string, value: unknown) =>
    value === null || value === undefined ? name : `${name}=${text(textOf(value))}`

  return Object.entries(params)
    .flatMap(([name, value]) =>
      Array.isArray(value)
        ? value.map((element) => pair(text(name) + (arrayBracket ? '[]' : ''), element))
        : pair(text(name), value),
    )
    .join('&')
}

/**
 * For phones whose shell encodes an address itself: escapes only what it leaves as it is, such as `&` and `#`,
 * since these would end a value early.
 */
export function escapeTexts(params: object): Record<string, unknown> {
  const escape = (value: unknown) =>
    typeof value === 'string' ? value.replace(/[%&=#+]/g, encodeURIComponent) : value
  return Object.fromEntries(
    Object.entries(params).map(([name, value]) => [
      name,
      Array.isArray(value) ? value.map(escape) : escape(value),
    ]),
  )
}
