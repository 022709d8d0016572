import { UserToken } from '@/globalData/UserToken'
import { signal, type Signal } from '@/packages/global-data'
import type { Id } from '@/packages/mappable'
import { asUser, whenLoggedIn } from '@/scripts/account/login'
import { askComment } from '@/scripts/popup/openers'
import { withOverlay } from '@/scripts/request/overlay'
import { holdsWritten, sendOnce } from '@/scripts/request/sendOnce'
import { homeClient } from '@/services/api/homeClient'
import { kindOf, type CommentKind } from './kinds'

interface CommentTarget {
  kind: CommentKind
  /** The thing that is commented on. */
  id: Id
  /** The comment that is answered. */
  commentId?: Id
}

interface WriteOptions {
  overlay?: boolean
  /** The reply box opens. */
  onOpen?: () => void
  /** The service has the comment. */
  onWritten?: () => void
  signals?: readonly Signal[]
}

/** Comments that the service did not take: their writer's next one on the same thing begins with it. */
const drafts = new Map<string, string>()

/** Lets a logged-in user write a comment or a reply, and sends it. */
export function writeComment(target: CommentTarget, options: WriteOptions = {}): void {
  const { kind, id, commentId } = target
  const { contentField, write, list, query, whole } = kindOf(kind)
  const { overlay = false, onOpen, onWritten, signals = [] } = options

  async function send(draft: string, content: string) {
    const comment = {
      [contentField]: id,
      ...(commentId !== undefined && { comment_id: commentId }),
      content,
    }
    const newest = { page: 1, limit: 10 }
    const isWritten = () =>
      holdsWritten(
        commentId === undefined
          ? list({ ...(!whole && newest), ...query, [contentField]: id })
          : homeClient.getSubCommentList({ ...newest, pid: commentId, list_type: 'list' }),
        content,
      )
    const request = () => sendOnce(comment, () => write(comment), isWritten)
    if (!(await (overlay ? withOverlay(request) : request()))) return void drafts.set(draft, content)
    drafts.delete(draft)
    for (const record of signals) signal(record)
    onWritten?.()
  }

  whenLoggedIn(() => {
    const draft = [UserToken.val('userId'), kind, id, commentId].join(' ')
    onOpen?.()
    askComment((content) => {
      // The login has ended meanwhile: the text waits for its writer.
      if (!UserToken.val('token')) drafts.set(draft, content)
      void asUser(() => send(draft, content))
    }, drafts.get(draft))
  })
}
