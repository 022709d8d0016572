import { CommentResourseDetailInfo } from '@/globalData/CommentResourseDetailInfo'
import type { Id } from '@/packages/mappable'
import { writeComment } from '@/scripts/comment/writeComment'
import { toggleItem } from '@/scripts/detail/toggleItem'
import { stepCount, type Change } from '@/scripts/list/patch'
import { shareTo, type ShareParams } from '@/scripts/share/share'
import type { ImageRecord } from '@/services/envelope'

/** What a card's buttons change in its post. */
interface Post {
  id: Id
  isPraise?: number
  praiseNum?: number
  commentNum?: number
  shareNum?: number
}

export interface PostRules<Item extends Post> {
  /** Shows a change of one post, if the page still has it: that of `pagedList`, or one made with `patchById`. */
  patch(id: Id, change: Change<Item>): unknown
  overlay?: boolean
  /** Other pages reload their posts after a comment. */
  tellsComments?: boolean
  /** The card counts a share as soon as the service has prepared it. */
  countsShares?: boolean
  /** The picture that goes along with a share. */
  picture?: keyof ImageRecord
  onDelete?: (post: Readonly<Item>) => void
}

const stepped = (count = 0) => stepCount(count, 1)

/** Gives the listeners for the card of a post: `<publish-healthy-circle v-on="actions(post)" … />`. */
export function postActions<Item extends Post>(rules: PostRules<Item>) {
  const { overlay, tellsComments, countsShares, picture = 's', onDelete } = rules
  const patch = (id: Id, change: (post: Readonly<Post>) => Partial<Post>) =>
    rules.patch(id, change as Change<Item>)

  const hug = (post: Readonly<Item>) =>
    toggleItem('healthyCircle', 'praise', post, (change) => patch(post.id, change), { overlay })

  const comment = ({ id }: Readonly<Item>) =>
    writeComment(
      { kind: 'healthyCircle', id },
      {
        overlay,
        signals: tellsComments ? [CommentResourseDetailInfo] : [],
        onWritten: () => patch(id, ({ commentNum }) => ({ commentNum: stepped(commentNum) })),
      },
    )

  return (post: Readonly<Item>) => ({
    'healthy-circle-bar': ({ type }: { type: string }) => {
      if (type === 'hug') hug(post)
      else if (type === 'comment') comment(post)
      else if (type === 'delete') onDelete?.(post)
    },
    // The card opens the share sheet itself, and hands over what the user has chosen there.
    'share-sourse-type': (answer: ShareParams) =>
      shareTo(answer, 'dynamic', post.id, {
        picture,
        onData: () => countsShares && patch(post.id, ({ shareNum }) => ({ shareNum: stepped(shareNum) })),
      }),
  })
}
