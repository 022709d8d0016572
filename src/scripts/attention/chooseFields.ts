import type { Id } from '@/packages/mappable'
import { openForAnswer } from '@/packages/remote-callback'
import { submit } from '@/scripts/request/call'
import { myClient } from '@/services/api/myClient'

/** What the user has chosen, and the service refused to let them follow. */
let refused: Id[] | undefined

/**
 * Lets the user choose whole fields to follow, and calls back once the service knows of them. Until then they stay chosen
 * for the next time.
 */
export function chooseFields(onFollowed: (ids: Id[]) => unknown): void {
  openForAnswer('/choose_tags', { chosen: refused }, async ({ ids = [] }: { ids?: Id[] }) => {
    const follow = () => submit(myClient.attentionTopic({ id: ids }), { opensLogin: true })
    const isFollowed = ids.length === 0 || (await follow())
    refused = isFollowed ? undefined : ids
    if (isFollowed) onFollowed(ids)
  })
}
