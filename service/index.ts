/**
 * The stand-in back-end, under `/api/` and `/service/`. The addresses in its answers begin with the `Host` that was asked.
 * Of the companies behind a phone's native modules it wants this:
 * - WeChat's and Alipay's pay data are a record. Who is paid sends its `word` and `status=success` as form values, by POST to
 *   its `notify_url`. A receipt of Apple's store is base64 text of the JSON record `{ product, transaction }`.
 * - The carrier's token contains the user's phone number. WeChat's `code` and QQ's `accessToken` stand for the user.
 * - `OSSUploader` sends a film by PUT to `/service/<bucket>/<name>`, and before it a still, as PNG, JPEG or WebP, to the same
 *   address with `?x-oss-process`. Both with their content type.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { Api, apiRoot } from './api.ts'
import { Control, type Disturbance, type SeenRequest } from './control.ts'
import { sendFiles } from './files.ts'
import type { Account } from './state/accounts.ts'
import { World } from './state/world.ts'
import { steer } from './steering.ts'

export type { Disturbance, SeenRequest }

/** What developers and tests have told a service and may ask of it, and who is logged in. */
interface Estate {
  control: Control
  advert: boolean
  tokens: Iterable<[string, Account]>
}

export interface Service {
  /** Answers a request that belongs to the service; false leaves it to others. */
  handle(request: IncomingMessage, response: ServerResponse): boolean
  /** Makes requests slow, fail or be refused; the newest disturbance of a path wins. */
  disturb(disturbance: Disturbance): void
  calm(): void
  /** The requests so far, the oldest first; only those to the path when one is given. */
  requests(path?: string): SeenRequest[]
  /** Switches the advert on or off that the app asks for when it starts. */
  advertise(on: boolean): void
  /** What a service that takes this one's place goes on with. */
  estate(): Estate
  /** Starts again with the first content and accounts, no disturbance and nothing noted. */
  reset(): void
}

const now = () => Math.floor(Date.now() / 1000)

/** Without an estate, nobody is logged in, and nothing disturbs the service. */
export function createService(estate?: Estate): Service {
  let control = Object.assign(new Control(), estate?.control)
  let world = new World(now)
  if (estate) {
    world.advert = estate.advert
    world.accounts.keepSignedIn(estate.tokens)
  }
  let api = new Api(world, control)

  const service: Service = {
    handle(request, response) {
      // Read as one address: a path that begins with two slashes would otherwise name a host.
      const url = new URL(`http://localhost${request.url}`)
      if (url.pathname.startsWith(apiRoot)) void api.answer(request, response, url)
      else if (url.pathname === '/service/control') void steer(service, request, response)
      else if (url.pathname.startsWith('/service/')) sendFiles(world, url, request, response)
      else return false
      return true
    },
    disturb: (disturbance) => void control.disturbances.unshift({ ...disturbance }),
    calm: () => void (control.disturbances = []),
    requests: (path) => control.requests.filter((request) => !path || request.path === path),
    advertise: (on) => void (world.advert = on),
    estate: () => ({ control, advert: world.advert, tokens: world.accounts.tokens }),
    reset() {
      control = new Control()
      world = new World(now)
      api = new Api(world, control)
    },
  }
  return service
}
