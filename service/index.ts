import type { IncomingMessage, ServerResponse } from 'node:http'

export interface Service {
  /** Answers a request that belongs to the service; false leaves it to others. */
  handle(request: IncomingMessage, response: ServerResponse): boolean
}

export function createService(): Service {
  return { handle: () => false }
}
