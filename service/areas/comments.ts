/*
 * Gives each kind of content the same endpoints for its comments, and adds those that work on
 * comments of any kind. All comments sit in one list of the world, told apart by source and source
 * id. Threads are two levels deep: a head has pid 0, and each reply carries the id of its head,
 * however deep the exchange went.
 */
import { toggle } from '../core/endpoints.ts'
import type { Call, Endpoints } from '../core/call.ts'
import { find, newest, page } from '../core/lists.ts'
import { missing, refuse } from '../core/refusal.ts'
import { commentFor, threadFor } from '../records/circle.ts'
import type { Commented, World } from '../state/world.ts'

/** Reading and writing the comments of one kind of content, whose id travels under `idField`. */
export function commentsOn(
  world: World,
  source: Commented,
  path: string,
  idField: string,
  exists: (id: number) => unknown,
): Endpoints {
  const { comments, now } = world
  return {
    [`GET ${path}/comment`]: (call: Call) => {
      // The source is compared along with the id, because a video and a post may have the same
      // number. Replies are left out, so a page counts heads only.
      const id = call.number(idField)
      const heads = comments.filter((one) => one.source === source && one.sourceId === id && !one.pid)
      return page(call, newest(heads), threadFor(world, call.visitor))
    },
    [`POST ${path}/comment`]: (call: Call) => {
      const { user } = call
      const sourceId = call.number(idField)
      const content = call.text('content')
      if (!exists(sourceId)) missing()
      if (!content.trim()) refuse('评论内容不能为空')
      // Zero means a new head; any other number has to be the id of a comment.
      const answers = call.number('comment_id')
      const answered = answers ? find(comments, answers) : undefined
      // Replies are flattened under the head. If 9 answers head 7, its pid is 7; a reply to 9 gets
      // pid 7 as well, while `answers` keeps the 9.
      const pid = answered ? answered.pid || answered.id : 0
      const written = world.comment({ source, sourceId, author: user.id, content, time: now(), pid, answers })
      return commentFor(world, user)(written)
    },
    [`GET ${path}/comment/detail`]: (call: Call) =>
      threadFor(world, call.visitor)(find(comments, call.number('id'))),
  }
}

/** What goes for comments of every kind. */
export function comments(world: World): Endpoints {
  // One pair of handlers serves both paths below, so praise given through either is the same
  // praise. The keys looked up in `under` have to match those that toggle builds from this path.
  const praise = toggle(world, 'comment/praise', (id) => world.comments.some((comment) => comment.id === id))
  const under = (path: string): Endpoints => ({
    [`POST ${path}`]: praise['POST comment/praise'],
    [`DELETE ${path}`]: praise['DELETE comment/praise'],
  })
  return {
    ...under('video/comment/praise'),
    ...under('dynamic/comment/praise'),
    'GET comment': (call) => page(call, world.below(call.number('pid')), commentFor(world, call.visitor)),
  }
}
