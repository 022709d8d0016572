import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Disturbance } from './control.ts'
import { readBody } from './core/body.ts'
import { listOf } from './core/fields.ts'
import type { Service } from './index.ts'

/**
 * The service's controls over HTTP: GET lists the requests so far, POST takes a JSON record with any of
 * `reset`, `calm`, `advertise` (true or false) and `disturb` (one disturbance or a list).
 */
export async function steer(
  service: Service,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  const reply = (status: number, answer: unknown) =>
    response
      .writeHead(status, { 'content-type': 'application/json; charset=utf-8' })
      .end(JSON.stringify(answer))
  if (request.method === 'GET') return void reply(200, { requests: service.requests() })
  try {
    const { fields } = await readBody(request)
    if (fields.reset) service.reset()
    if (fields.calm) service.calm()
    if ('advertise' in fields) service.advertise(Boolean(fields.advertise))
    for (const disturbance of listOf(fields.disturb)) service.disturb(disturbance as Disturbance)
    reply(200, { done: true })
  } catch (error) {
    reply(400, { message: String(error) })
  }
}
