import { UserToken } from '@/globalData/UserToken'
import type { Answer } from '@/services/envelope'
import { attempt, loadPage } from './call'

/** What was sent, and never answered. */
const unanswered = new Set<string>()

/**
 * Sends what would be there twice, or be refused as used, if it were sent again. Where nobody answers, `isThere` looks
 * whether the service has it: at once, and before the same is sent once more. Tells whether it has.
 */
export async function sendOnce(
  content: unknown,
  send: () => Answer,
  isThere: () => Promise<boolean>,
): Promise<boolean> {
  const sent = JSON.stringify([UserToken.val('userId'), content])
  const recover = async () => ((await isThere()) ? {} : undefined)
  const found = unanswered.has(sent) && (await recover())
  const state = found ? 'done' : (await attempt(send(), { recover })).state
  if (state === 'lost') unanswered.add(sent)
  if (state === 'done') unanswered.delete(sent)
  return state === 'done'
}

interface Written {
  content?: unknown
  user_id?: unknown
  created_time?: unknown
}

/** In seconds. The user may have written the same before, and the clocks of phone and service differ a little. */
const recently = 300

/** Whether a list of the service's, the newest first, holds what the user has just written. */
export async function holdsWritten(list: Answer, content: string): Promise<boolean> {
  const page = await loadPage(list, { map: (data) => data as Written }, { silent: true })
  const isOwn = (one: Written) =>
    // Services cut off the spaces around a text.
    String(one.content).trim() === content.trim() &&
    String(one.user_id) === UserToken.val('userId') &&
    Math.abs(Date.now() / 1000 - Number(one.created_time)) < recently
  return page?.list.some(isOwn) ?? false
}
