import { Mappable, recordIn } from '@/packages/mappable'
import { clientMessagePop } from '@/scripts/tool/clientMessagePop'
import { messagePop } from '@/scripts/tool/messagePop'
import {
  hasContent,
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
    // An answer that is missing its data says that all went well.
    const reason = isRefused(answer) ? messageOf(answer) || '操作失败' : '加载失败，请稍后重试'
    if (!silent) messagePop.toast(reason)
  } catch (error) {
    if (!silent) clientMessagePop.errMessagePop(error)
  }
  return undefined
}

const viewOf =
  (mapper?: Mapper<unknown>) =>
  ({ data }: Envelope) => {
    if (!mapper) return data ?? undefined
    return mapper.map(mapper instanceof Mappable ? recordIn(data) : data)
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
  return settle(request, lacksData, viewOf(mapper), options)
}

/** Reads one thing that must be there: an answer without any data is a failure, too. */
export const loadFilled = <View>(request: Answer, mapper: Mapper<View>): Promise<View | undefined> =>
  settle(request, (answer) => !hasContent(answer), viewOf(mapper) as (answer: Envelope) => View)

/** Reads one page of a list, and how many items all pages hold. */
export function loadPage<View>(
  request: Answer,
  mapper: Mapper<View>,
  options?: CallOptions,
): Promise<{ list: View[]; total: number } | undefined> {
  const read = ({ data }: Envelope) => {
    // Some lists come bare, and whole.
    const { list, courses, total } = (Array.isArray(data) ? { list: data } : (data ?? {})) as ListData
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
