/** What the service answers to every request; `code` 200 means that it did what was asked. */
export interface Envelope<Data = unknown> {
  code?: number | string
  message?: string
  data?: Data | null
}

/** The `data` of a list: the items of the page asked for, and how many there are in all pages. */
export interface ListData<Item = unknown> {
  list?: Item[] | null
  /** Some lists of courses come under this name. */
  courses?: Item[] | null
  total?: number | null
}

/** Absent after a 403: nothing was done, and the user is being logged out. */
export type Answer<Data = unknown> = Promise<Envelope<Data> | undefined>

/** The addresses of one picture by size; "o" is the original. */
export type ImageRecord = { [size in 's' | 'm' | 'b' | 'o']?: string }
