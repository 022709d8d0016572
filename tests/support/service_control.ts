import { inject } from 'vitest'
import type { Disturbance, SeenRequest } from '../../service/index.ts'

const control = () => `${inject('address')}service/control`

/** Has the service of the running app fail, refuse or delay one request: the next to this path, of any phone. */
export const disturbNext = (disturbance: Disturbance) =>
  fetch(control(), {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ disturb: { ...disturbance, times: 1 } }),
  })

/** The requests of all phones so far, the oldest first. */
export async function seenRequests(): Promise<SeenRequest[]> {
  const answer = await fetch(control())
  return ((await answer.json()) as { requests: SeenRequest[] }).requests
}
