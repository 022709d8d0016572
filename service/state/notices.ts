import { newest } from '../core/lists.ts'
import type { Comment, World } from './world.ts'

/** What others do to a user's posts and comments, by the names of the unread counts. */
export const noticeKinds = ['comment_me', 'praise_me', 'hug_me', 'store_me'] as const
type NoticeKind = (typeof noticeKinds)[number]

export interface Mark {
  id: number
  user: number
  time: number
  /** The post, or the comment on one, that was marked. */
  thing: number
}

/** All that a user was given, the newest first. */
export function noticesOf({ comments, marks, posts }: World, owner: number) {
  const own = posts.filter(({ author }) => author === owner).map(({ id }) => id)
  const said = comments
    .filter(({ source, author }) => source === 'dynamic' && author === owner)
    .map(({ id }) => id)
  const marked = (kind: string, things: number[]): Mark[] =>
    newest(
      things.flatMap((thing) =>
        marks
          .users(kind, thing)
          .filter((user) => user !== owner)
          .map((user) => ({ id: thing * 100_000 + user, user, thing, time: marks.time(kind, user, thing) })),
      ),
    )
  const toOwner = ({ source, sourceId, author, answers }: Comment) =>
    source === 'dynamic' && author !== owner && (own.includes(sourceId) || said.includes(answers))
  return {
    comment_me: newest(comments.filter(toOwner)),
    praise_me: marked('comment/praise', said),
    hug_me: marked('dynamic/praise', own),
    store_me: marked('dynamic/store', own),
  } satisfies Record<NoticeKind, unknown>
}
