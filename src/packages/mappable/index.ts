/** A record as the service sends it, with its own field names. */
export type ServiceRecord = Record<string, unknown>

/** `this` is the view record so far: what the fields above have read. */
type Read<Value> = (
  this: Record<string, unknown>,
  value: unknown,
  source: ServiceRecord,
) => Value | null | undefined

/** How one view field comes out of a service record. */
export interface Field<Value> {
  /** The service's name, where it is not the view field's own name in snake case. */
  from?: string
  /** Makes the view value; it runs for a missing service field too, which reads as null. */
  read?: Read<Value>
  /** Stands in for null or nothing. Without one, the view field is then left out. */
  fallback?: Value
}

type Table = Record<string, Field<unknown>>
type View<Fields extends Table> = {
  [name in keyof Fields]: Fields[name] extends Field<infer Value> ? Value : never
}
/** The record that a mapper makes: `type Video = ViewOf<typeof video>`. */
export type ViewOf<Model> = Model extends Mappable<infer Fields> ? View<Fields> : never

const snakeCase = (name: string) => name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`)

/** The elements of a list without those that are null. */
const present = (elements: readonly unknown[]) => elements.filter((element) => (element ?? null) !== null)

/** Turns what the service sends into what views read. A mapper is a table of its view fields. */
export class Mappable<Fields extends Table> {
  constructor(private readonly fields: Fields) {}

  /** Makes a list of records from a list, without its null elements, and one record from all else. */
  map(data: readonly unknown[]): View<Fields>[]
  map(data: unknown): View<Fields>
  map(data: unknown) {
    if (!Array.isArray(data)) return this.build(data)
    return present(data).map((element) => this.build(element))
  }

  private build(data: unknown): View<Fields> {
    const source = (data ?? {}) as ServiceRecord
    const view: Record<string, unknown> = {}
    for (const [name, { from = snakeCase(name), read, fallback }] of Object.entries(this.fields)) {
      const sent = source[from] ?? null
      const value = (read ? read.call(view, sent, source) : sent) ?? fallback
      if (value !== undefined) view[name] = value
    }
    return view as View<Fields>
  }
}

/** The same field, read from another name of the service's. */
export const from = <Value>(name: string, field: Field<Value>): Field<Value> => ({ ...field, from: name })

/** A field that a function of its own reads. It is given null for what the service left out. */
export const made = <Value>(read: Read<Value>, fallback?: Value): Field<Value> => ({ read, fallback })

export type Id = number | string

const isId = (value: unknown): value is Id => typeof value === 'number' || typeof value === 'string'
export const id: Field<Id> = made((value) => (isId(value) ? value : undefined), '')

/** The service sends some texts as numbers. Anything else than a text or a number reads as nothing. */
export const textIn = (value: unknown): string | undefined => (isId(value) ? String(value) : undefined)
export const text: Field<string> = made(textIn, '')
/** Left out when the service sends none. */
export const sentText: Field<string | undefined> = made(textIn)

/** The service sends some numbers as text. What is not a number reads as nothing. */
const numberIn = (value: unknown) =>
  (value ?? '') === '' || !Number.isFinite(Number(value)) ? undefined : Number(value)
export const number: Field<number> = made(numberIn, 0)
/** Left out when the service sends none. */
export const sentNumber: Field<number | undefined> = made(numberIn)
export const numberOrNull: Field<number | null> = made(numberIn, null as number | null)

/** As the service sends it; left out when it sends nothing. */
export const sent = <Value>(): Field<Value | undefined> => ({})
/** As the service sends it, or what is given here. */
export const or = <Value>(fallback: Value): Field<Value> => ({ fallback })
/** What is meant to be a list, without its null elements; all else is an empty one. */
export const listIn = <Item>(value: unknown): Item[] =>
  Array.isArray(value) ? (present(value) as Item[]) : []
/** A list as the service sends it, without null elements. */
export const list = <Item>(): Field<Item[]> => made(listIn<Item>)

/** A list of texts. An element that is not a text becomes an empty one, so that the others keep their places. */
export const texts: Field<string[]> = made((value) => listIn(value).map((one) => textIn(one) ?? ''))

type Mapper<Item> = { map(data: readonly unknown[]): Item[]; map(data: unknown): Item }

/** What is meant to be one record: the service writes one without fields as an empty list. */
export const recordIn = (data: unknown): unknown => (Array.isArray(data) ? null : data)

/** A nested record; where the service sends none, one that holds its defaults. */
export const recordOf = <Item>(model: Mapper<Item>): Field<Item> =>
  made((value) => model.map(recordIn(value)))

/** A list of records, without null elements; a missing list is an empty one. */
export const listOf = <Item>(model: Mapper<Item>): Field<Item[]> => made((value) => model.map(listIn(value)))
