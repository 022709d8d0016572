/*
 * Builds the notices that tell a user what others did with their posts and comments. Both makers
 * join two parts: who did it and when, and what it was about, which subjectFor looks up in the
 * world by id. A post or comment that can't be found becomes null, and the notice still goes out.
 */
import type { Mark } from '../state/notices.ts'
import type { Comment, World } from '../state/world.ts'
import { commentFor, postFor } from './circle.ts'
import { userFor, type Visitor } from './people.ts'

/** What a notice is about: the post, and the comment on it that was answered or praised. */
function subjectFor(world: World, visitor: Visitor) {
  const showPost = postFor(world, visitor)
  const showComment = commentFor(world, visitor)
  // Without a comment the id is 0, which finds none as long as no comment has that id.
  return (postId: number, commentId = 0) => {
    const post = world.posts.find(({ id }) => id === postId)
    const comment = world.comments.find(({ id }) => id === commentId)
    return {
      dynamic_id: postId,
      source: post ? showPost(post) : null,
      comment: comment ? showComment(comment) : null,
    }
  }
}

export function commentNoticeFor(world: World, visitor: Visitor) {
  const show = commentFor(world, visitor)
  const about = subjectFor(world, visitor)
  return (comment: Comment) => ({ ...show(comment), ...about(comment.sourceId, comment.answers) })
}

/** Hugs and collections of posts, and praise of comments. */
export function markNoticeFor(world: World, visitor: Visitor) {
  const user = userFor(world, visitor)
  const about = subjectFor(world, visitor)
  return ({ id, user: giver, time, thing }: Mark) => {
    // A mark holds just an id, and comments are searched first: an id shared by a post and a
    // comment would be taken for the comment's.
    const praised = world.comments.find((comment) => comment.id === thing)
    return {
      id,
      user_id: giver,
      user: user(world.accounts.byId(giver)),
      created_time: time,
      updated_time: time,
      source_id: thing,
      source_type: praised ? 'comment' : 'dynamic',
      ...about(praised?.sourceId ?? thing, praised?.id),
    }
  }
}
