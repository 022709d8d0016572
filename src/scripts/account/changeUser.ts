import { submit } from '@/scripts/request/call'
import type { Answer, Envelope } from '@/services/envelope'
import { updateUserStatus } from './login'

/**
 * Changes something that the signed-in user's record tells, and has the record loaded anew: also where no answer came,
 * since it may be done.
 */
export async function changeUser<Data>(request: Answer<Data>): Promise<Envelope<Data> | undefined> {
  const answer = await submit(request)
  updateUserStatus()
  return answer
}
