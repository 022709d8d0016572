/** What the service answers to every request; `code` 200 means that it did what was asked. */
export interface Envelope<Data = unknown> {
  code?: number | string
  message?: string
  data?: Data | null
}

/** Whether the service says that it did not do what was asked. */
export const isRefused = ({ code }: Envelope): boolean =>
  code !== undefined && code !== null && Number(code) !== 200

/** Whether an answer brings anything: an empty list may stand for a missing record. */
export const hasContent = ({ data }: Envelope): boolean =>
  typeof data === 'object' ? Object.keys(data ?? {}).length > 0 : data !== undefined && data !== ''

/** Whether a read has failed. Some are answered in full under another code than 200: those have not. */
export const lacksData = (answer: Envelope): boolean => isRefused(answer) && !hasContent(answer)

/** What the service says to the user, if it is anything that can be read. */
export const messageOf = (answer: unknown): string => {
  const { message } = (answer ?? {}) as Envelope
  return typeof message === 'string' ? message : ''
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
