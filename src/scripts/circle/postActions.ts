import { CommentResourseDetailInfo } from '@/globalData/CommentResourseDetailInfo'
import type { Id } from '@/packages/mappable'
import { writeComment } from '@/scripts/comment/writeComment'
import { stepCount, type Change } from '@/scripts/list/patch'
import { performAction } from '@/scripts/request/performAction'
import { shareTo, type ShareParams } from '@/scripts/share/share'
import { homeClient } from '@/services/api/homeClient'
import type { ImageRecord } from '@/services/envelope'

/** What a card's buttons change in its post. */
interface Post {
  id: Id
  isPraise?: number
  praiseNum?: number
  commentNum?: number
  shareNum?: number
}

interface PostRules<Item extends Post> {
  /** Shows a change of one post, if the page still has it: that of `pagedList`, or one made with `patchById`. */
  patch: (id: Id, change: Change<Item>) => void
  overlay?: boolean
  /** Other pages reload their posts after a comment. */
  tellsComments?: boolean
  /** The card counts a share as soon as the service has prepared it. */
  countsShares?: boolean
  /** The picture that goes along with a share. */
  picture?: keyof ImageRecord
  onDelete?: (post: Readonly<Item>) => void
}

const stepped = (count = 0, by: 1 | -1 = 1) => stepCount(count, by)

/** Gives the listeners for the card of a post: `<publish-healthy-circle v-on="actions(post)" … />`. */
export function postActions<Item extends Post>(rules: PostRules<Item>) {
  const { overlay, tellsComments, countsShares, picture = 's', onDelete } = rules
  const patch = (id: Id, change: (post: Readonly<Post>) => Partial<Post>) =>
    rules.patch(id, change as Change<Item>)

  const hug = ({ id, isPraise }: Readonly<Item>) =>
    performAction({
      undo: isPraise === 1,
      requests: [homeClient.praiseHealthyCircleInfo, homeClient.cancelPraiseHealthyCircleInfo],
      params: { id },
      login: true,
      overlay,
      apply: (flag, step) =>
        patch(id, ({ praiseNum }) => ({ isPraise: flag, praiseNum: stepped(praiseNum, step) })),
    })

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
    // The card has opened the sheet itself.
    'share-sourse-type': (answer: ShareParams) =>
      shareTo(answer, 'dynamic', post.id, {
        picture,
        onData: () => countsShares && patch(post.id, ({ shareNum }) => ({ shareNum: stepped(shareNum) })),
      }),
  })
}
