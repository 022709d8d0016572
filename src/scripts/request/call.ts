import { Mappable, recordIn } from '@/packages/mappable'
import { clientMessagePop } from '@/scripts/tool/clientMessagePop'
import { messagePop } from '@/scripts/tool/messagePop'
import {
  isRefused,
  lacksData,
  messageOf,
  type Answer,
  type Envelope,
  type ListData,
} from '@/services/envelope'

interface CallOptions {
  /** For what runs in the background: the user hears of no failure. */
  silent?: boolean
}

/** Makes a view record of what the service sends, as the mappers do. */
export interface Mapper<View> {
  map(data: unknown): View
}

/** Waits for an answer and uses it. A failure on the way is told to the user, and gives nothing. */
async function settle<Data, Result>(
  request: Answer<Data>,
  refuses: (answer: Envelope<Data>) => boolean,
  use: (answer: Envelope<Data>) => Result,
  { silent = false }: CallOptions = {},
): Promise<Result | undefined> {
  try {
    const answer = await request
    // Absent after a 403: the logout that follows tells the user enough.
    if (!answer) return undefined
    if (!refuses(answer)) return use(answer)
    if (!silent) messagePop.toast(messageOf(answer) || '操作失败')
  } catch (error) {
    if (!silent) clientMessagePop.errMessagePop(error)
  }
  return undefined
}

/** Reads one thing; nothing after a failure, which the user has then been told. */
export function load<Data>(
  request: Answer<Data>,
  mapper?: undefined,
  options?: CallOptions,
): Promise<Data | undefined>
export function load<View>(
  request: Answer,
  mapper: Mapper<View>,
  options?: CallOptions,
): Promise<View | undefined>
export function load(request: Answer, mapper?: Mapper<unknown>, options?: CallOptions) {
  const read = ({ data }: Envelope) => {
    if (!mapper) return data ?? undefined
    return mapper.map(mapper instanceof Mappable ? recordIn(data) : data)
  }
  return settle(request, lacksData, read, options)
}

/** Reads one page of a list, and how many items all pages hold. */
export function loadPage<View>(
  request: Answer,
  mapper: Mapper<View>,
  options?: CallOptions,
): Promise<{ list: View[]; total: number } | undefined> {
  const read = ({ data }: Envelope) => {
    const { list, courses, total } = (data ?? {}) as ListData
    const items = ((list?.length ? list : courses) ?? []).filter((item) => (item ?? null) !== null)
    return { list: items.map((item) => mapper.map(item)), total: Number(total) || 0 }
  }
  return settle(request, lacksData, read, options)
}

/**
 * Asks the service to change something, and gives its answer when it did. Without an answer nothing has
 * changed: no flag, count or message may say otherwise.
 */
export function submit<Data>(
  request: Answer<Data>,
  options?: CallOptions,
): Promise<Envelope<Data> | undefined> {
  return settle(request, isRefused, (answer) => answer, options)
}
