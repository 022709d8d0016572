import type { HttpError } from '@/packages/http-client'
import { listIn, Mappable, recordIn } from '@/packages/mappable'
import { isTapped, openedLogins, openLogin } from '@/scripts/account/login'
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

/** What is said where nobody gave a reason. */
export const loadingFailed = '加载失败，请稍后重试'

interface CallOptions {
  /** For what runs in the background: the user hears of no failure. */
  silent?: boolean
  /** The user has asked for what may need a login: whom the service turns away without one is taken there. */
  opensLogin?: boolean
}

interface ChangeOptions<Data> extends CallOptions {
  /** Called when no answer came. If the service has done it all the same, gives what the answer would have been. */
  recover?: () => Promise<Envelope<Data> | undefined>
  /** What its user can't go on without. An answer that does not bring it counts as lost. */
  needs?: (data: Partial<Data>) => unknown
}

/** Makes a view record of what the service sends, as the mappers do. */
export interface Mapper<View> {
  map(data: unknown): View
}

/** Why something did not come, or was not done. */
export interface Failure {
  /** The service's own words to the user, if it sent any. */
  reason: string
  /** The service no longer has the thing: another try would change nothing. */
  isGone: boolean
  /** The service does this only for who is logged in. */
  needsLogin?: boolean
}

/**
 * How a request ended. "refused": the service has answered that it did not do it. "lost": nobody answered that, so it
 * may be done.
 */
export type Ending<Result> = { state: 'done'; result: Result } | ({ state: 'refused' | 'lost' } & Failure)

export const resultOf = <Result>(ending: Ending<Result>): Result | undefined =>
  ending.state === 'done' ? ending.result : undefined

const saysGone = (code: unknown) => Number(code) === 404

/** Waits for an answer and uses it. A failure on the way is told to the user. */
async function settle<Data, Result>(
  request: Answer<Data>,
  refuses: (answer: Envelope<Data>) => boolean,
  use: (answer: Envelope<Data>) => Result,
  { silent = false, recover, opensLogin }: ChangeOptions<Data> = {},
): Promise<Ending<Result>> {
  const loginsBefore = openedLogins()
  try {
    const answer = await request
    // There is no answer after a 403: the user is being logged out. Who waits for a button is taken to a new login.
    if (!answer) {
      if (opensLogin || isTapped()) openLogin(loginsBefore)
      return { state: 'refused', reason: '', isGone: false, needsLogin: true }
    }
    if (!refuses(answer)) return { state: 'done', result: use(answer) }
    // Where only the data is missing, the service's message says that all went well.
    const reason = isRefused(answer) ? messageOf(answer) : ''
    if (!silent) messagePop.toast(reason || (isRefused(answer) ? '操作失败' : loadingFailed))
    return { state: 'refused', reason, isGone: saysGone(answer.code) }
  } catch (error) {
    const { statusCode, body } = (error as Partial<HttpError> | undefined)?.resp ?? {}
    const state = Number(statusCode) === 403 ? 'refused' : 'lost'
    const recovered = state === 'lost' ? await recover?.() : undefined
    if (recovered) return { state: 'done', result: use(recovered) }
    if (opensLogin && state === 'refused') openLogin(loginsBefore)
    else if (!silent) clientMessagePop.errMessagePop(error)
    return { state, reason: messageOf(body), isGone: saysGone(statusCode), needsLogin: state === 'refused' }
  }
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
export async function load(request: Answer, mapper?: Mapper<unknown>, options?: CallOptions) {
  return resultOf(await settle(request, lacksData, viewOf(mapper), options))
}

/** Reads one thing that must be there: an answer without any data is a failure, too. */
export const readFilled = <View>(request: Answer, mapper: Mapper<View>): Promise<Ending<View>> =>
  settle(request, (answer) => !hasContent(answer), viewOf(mapper) as (answer: Envelope) => View)

/** Reads what holds nothing but lists: those that are missing are empty ones, also where there is no data at all. */
export const readLists = <View>(request: Answer, mapper: Mapper<View>): Promise<Ending<View>> =>
  settle(request, lacksData, (answer) => viewOf(mapper)(hasContent(answer) ? answer : {}) as View)

/** Reads one page of a list, and how many items all pages hold. */
export function readPage<View>(
  request: Answer,
  mapper: Mapper<View>,
  options?: CallOptions,
): Promise<Ending<{ list: View[]; total: number }>> {
  const read = ({ data }: Envelope) => {
    // Some lists come without a record around them, and without a total.
    const { list, courses, total } = (Array.isArray(data) ? { list: data } : (data ?? {})) as ListData
    // The service writes a record without fields as an empty list.
    const items = listIn(list?.length ? list : courses).filter(recordIn)
    return { list: items.map((item) => mapper.map(item)), total: Number(total) || 0 }
  }
  return settle(request, lacksData, read, options)
}

/** Reads one page of a list; nothing after a failure, which the user has then been told. */
export const loadPage = async <View>(...read: Parameters<typeof readPage<View>>) =>
  resultOf(await readPage(...read))

/** Asks the service to change something, and tells a refusal from an answer that got lost on its way. */
export function attempt<Data>(
  request: Answer<Data>,
  options: ChangeOptions<Data> = {},
): Promise<Ending<Envelope<Data>>> {
  const { needs = () => true } = options
  const check = (answer: Envelope<Data>) => {
    if (!needs(answer.data ?? {})) throw new Error('The answer lacks what was asked for.')
    return answer
  }
  return settle(request, isRefused, check, options)
}

/**
 * Asks the service to change something, and gives its answer when it did. Without an answer nothing may be shown as
 * changed: no flag, count or message may say otherwise.
 */
export const submit = async <Data>(
  request: Answer<Data>,
  options?: ChangeOptions<Data>,
): Promise<Envelope<Data> | undefined> => resultOf(await attempt(request, options))

/**
 * Has the service delete something, and tells whether it is gone: by this request or before, also by one whose answer
 * got lost. That is found out by asking once more.
 */
export async function erase(send: () => Answer): Promise<boolean> {
  const run = (options?: ChangeOptions<unknown>) =>
    settle(
      send(),
      (answer) => isRefused(answer) && !saysGone(answer.code),
      (answer) => answer,
      { opensLogin: true, ...options },
    )
  const again = async () => {
    const ending = await run({ silent: true })
    return ending.state === 'done' || ending.isGone ? {} : undefined
  }
  return (await run({ recover: again })).state === 'done'
}
