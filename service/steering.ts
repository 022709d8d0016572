import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Disturbance } from './control.ts'
import { readBody } from './core/body.ts'
import { listOf } from './core/fields.ts'
import { refuse } from './core/refusal.ts'
import type { Service } from './index.ts'

const controls = ['reset', 'calm', 'advertise', 'disturb']

/** A status that no answer can have would end the service itself. */
const isDisturbance = ({ path, status = 200, loseAnswer = 'after' }: Partial<Disturbance>): boolean =>
  typeof path === 'string' && status >= 200 && status <= 599 && ['before', 'after'].includes(loseAnswer)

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
    const names = Object.keys(fields)
    if (!names.length || !names.every((name) => controls.includes(name))) {
      refuse(`Send a JSON record, as application/json, with any of ${controls.join(', ')}.`)
    }
    const disturbances = listOf(fields.disturb) as Disturbance[]
    if (!disturbances.every(isDisturbance))
      refuse('A disturbance names a path; its status is from 200 to 599, and loseAnswer "before" or "after".')
    if (fields.reset) service.reset()
    if (fields.calm) service.calm()
    if ('advertise' in fields) service.advertise(Boolean(fields.advertise))
    disturbances.forEach(service.disturb)
    reply(200, { done: true })
  } catch (error) {
    reply(400, { message: String(error) })
  }
}
