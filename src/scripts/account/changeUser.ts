import { submit } from '@/scripts/request/call'
import type { Answer, Envelope } from '@/services/envelope'
import { updateUserStatus } from './login'

/**
 * Changes something in the signed-in user's record, and has the record loaded anew. Also when no answer came,
 * since the service may have made the change all the same.
 */
export async function changeUser<Data>(request: Answer<Data>): Promise<Envelope<Data> | undefined> {
  const answer = await submit(request, { opensLogin: true })
  updateUserStatus()
  return answer
}
