export type Fields = Record<string, unknown>

/** Reads pairs as the app writes them: a list is its name once for each element, in a query with `[]` behind it. */
export function fieldsOf(pairs: Iterable<[string, unknown]>): Fields {
  const fields = Object.create(null) as Fields
  for (const [written, value] of pairs) {
    const name = written.replace(/\[\]$/, '')
    fields[name] = name in fields || name !== written ? [...listOf(fields[name]), value] : value
  }
  return fields
}

/** What a table holds under a text from a request; `constructor` and its like are in no table. */
export const entryOf = <Entry>(table: Record<string, Entry>, name: string): Entry | undefined =>
  Object.hasOwn(table, name) ? table[name] : undefined

export function listOf(value: unknown): unknown[] {
  if (Array.isArray(value)) return value
  return value === undefined || value === null || value === '' ? [] : [value]
}

export const textOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean' ? String(value) : ''
