/*
 * Turns HTTP requests below one root path into calls of endpoints and wraps what these give into a
 * JSON envelope. The endpoints come from the areas, which are all built on one shared world, and
 * are found by method and path. A request is read and noted first; then the control may delay it,
 * refuse it or lose its answer, and only after that does an endpoint run. Errors thrown on the way
 * meet in one catch, which answers them in the same envelope.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { setTimeout as wait } from 'node:timers/promises'
import { account } from './areas/account.ts'
import { activities } from './areas/activities.ts'
import { articles } from './areas/articles.ts'
import { belongings } from './areas/belongings.ts'
import { circle } from './areas/circle.ts'
import { collections } from './areas/collections.ts'
import { comments } from './areas/comments.ts'
import { coupons } from './areas/coupons.ts'
import { favourites } from './areas/favourites.ts'
import { general } from './areas/general.ts'
import { home } from './areas/home.ts'
import { knowledge } from './areas/knowledge.ts'
import { lessons } from './areas/lessons.ts'
import { membership } from './areas/membership.ts'
import { messageCentre } from './areas/messages.ts'
import { orders } from './areas/orders.ts'
import { people } from './areas/people.ts'
import { search } from './areas/search.ts'
import { tags } from './areas/tags.ts'
import { tests } from './areas/tests.ts'
import type { Control } from './control.ts'
import { readBody } from './core/body.ts'
import { Call, type Endpoint, type Endpoints } from './core/call.ts'
import { fieldsOf } from './core/fields.ts'
import { missing, Refusal } from './core/refusal.ts'
import type { World } from './state/world.ts'

/**
 * The closing slash matters: cutting off this many characters turns "/api/common/v1/auth/token"
 * into "auth/token", the form in which endpoints are keyed.
 */
export const apiRoot = '/api/common/v1/'

const areas = [
  account,
  activities,
  articles,
  belongings,
  circle,
  collections,
  comments,
  coupons,
  favourites,
  general,
  home,
  knowledge,
  lessons,
  membership,
  messageCentre,
  orders,
  people,
  search,
  tags,
  tests,
]

interface Envelope {
  code: number
  message: string
  data: unknown
}

const headersOf = ({ headers }: IncomingMessage): Record<string, string> =>
  Object.fromEntries(Object.entries(headers).map(([name, value]) => [name, String(value)]))

/** Pictures and media lie on the service's own origin; answers give their whole addresses. */
function serialise(envelope: Envelope, { headers }: IncomingMessage): string {
  const origin = `${String(headers['x-forwarded-proto'] ?? 'http')}://${headers.host ?? 'localhost'}`
  return JSON.stringify(envelope, (_name, value: unknown) => {
    if (typeof value !== 'string') return value
    // A text that is itself an address gets the origin in front. In other texts, such as HTML,
    // only addresses right after a double quote do, as in src="/service/a.jpg". The replacer sees
    // strings before JSON escapes their quotes, so the plain quote matches.
    return value.startsWith('/service/') || value.startsWith(apiRoot)
      ? origin + value
      : value.replaceAll('"/service/', `"${origin}/service/`)
  })
}

/**
 * Loses an answer by breaking off in its middle: had nothing of it arrived, the browser would ask again by
 * itself.
 */
function breakOff(response: ServerResponse): void {
  // One byte of the promised 100 goes out, and the connection is cut only once that byte has been
  // handed over.
  response.writeHead(200, { 'content-length': 100 }).write('{', () => response.destroy())
}

/** The service proper: finds the endpoint, lets it answer, and puts the answer into the envelope. */
export class Api {
  private readonly endpoints: Endpoints

  constructor(
    private readonly world: World,
    private readonly control: Control,
  ) {
    // Should two areas share a key, the one later in the list wins without a word.
    this.endpoints = Object.assign({}, ...areas.map((area) => area(world))) as Endpoints
  }

  async answer(request: IncomingMessage, response: ServerResponse, url: URL): Promise<void> {
    const path = url.pathname.slice(apiRoot.length)
    let isLost = false
    const reply = (status: number, envelope: Envelope) => {
      if (isLost) return breakOff(response)
      response
        .writeHead(status, { 'content-type': 'application/json; charset=utf-8', 'cache-control': 'no-store' })
        .end(serialise(envelope, request))
    }
    try {
      const call = await this.read(request, url, path)
      const { delay, loseAnswer, status, code, message } = this.control.strike(path) ?? {}
      if (delay) await wait(delay)
      // Set before the throw below, so that "before" loses the refusal and the endpoint never
      // runs. With another value the endpoint does its work and only its answer is lost.
      isLost = loseAnswer !== undefined
      if (loseAnswer === 'before' || (status ?? code))
        throw new Refusal(message ?? '服务繁忙，请稍后再试', code ?? status, status)
      const endpoint = this.find(request.method ?? 'GET', path)
      // JSON would drop an undefined "data" altogether, so an endpoint without a result gives
      // null.
      reply(200, { code: 200, message: 'success', data: (await endpoint(call())) ?? null })
    } catch (error) {
      // A refusal is an expected answer and isn't logged; anything else is, and the client learns
      // only a general 500.
      if (!(error instanceof Refusal)) console.error(error)
      const { code, message, status } =
        error instanceof Refusal ? error : new Refusal('服务出错了，请稍后再试', 500, 500)
      reply(status, { code, message, data: null })
    }
  }

  private find(method: string, path: string): Endpoint {
    return (
      this.endpoints[`${method} ${path}` as keyof Endpoints] ?? missing(`服务没有这个接口：${method} ${path}`)
    )
  }

  /** Notes the request; who sent it is judged only when an endpoint takes the call. */
  private async read(request: IncomingMessage, url: URL, path: string): Promise<() => Call> {
    const query = fieldsOf(url.searchParams)
    const { fields, upload } = await readBody(request)
    const headers = headersOf(request)
    // Noted before the control strikes, so requests that are refused or lost are listed too.
    this.control.requests.push({ method: request.method ?? 'GET', path, headers, query, body: fields })
    return () => {
      const token = headers.authorization?.replace(/^Bearer /, '') ?? ''
      // Where query and body share a name, the body wins. The token is looked up after any delay,
      // so it counts as it stands by then.
      return new Call({ ...query, ...fields }, this.world.accounts.byToken(token), token, upload)
    }
  }
}
