import { address } from './own_app'
import type { SeenRequest } from '../../service/index.ts'

/** The requests that the service has seen from one device, the oldest first. */
export async function requestsOf(device: string): Promise<SeenRequest[]> {
  const answer = await fetch(`${address}service/control`)
  const { requests } = (await answer.json()) as { requests: SeenRequest[] }
  return requests.filter(({ headers }) => headers['x-user-deviceid'] === device)
}
