/*
 * Builds a user's message centre from letters, answers to feedback, and notices of comments,
 * praise, hugs and collecting. Letters are not stored per user: `lettersOf` puts them together at
 * each request from the fixed messages, the account's age and the feedback given so far. Only the
 * read marks are kept, one for a letter and one for a whole kind of notice. The unread counts and
 * the read handlers must therefore use the same ids and mark names.
 */
import { customFields } from '../content/documents.ts'
import { paragraph } from '../content/markup.ts'
import { type MessageKind, messages } from '../content/messages.ts'
import type { Endpoints } from '../core/call.ts'
import { find, newest, page } from '../core/lists.ts'
import { refuse } from '../core/refusal.ts'
import { sizes } from '../pictures/address.ts'
import { commentNoticeFor, markNoticeFor } from '../records/notices.ts'
import type { Account } from '../state/accounts.ts'
import { noticeKinds, noticesOf } from '../state/notices.ts'
import type { World } from '../state/world.ts'

/**
 * Letters count up from 8001, answers to feedback from 16003 (2 × 8001 + 1). Both share the
 * `message/read` marks, so the ranges must not meet, which holds up to 8002 letters.
 */
const firstId = 8001
/**
 * Ids follow the position in `messages`, so putting a new one in the middle would shift the later
 * ids and with them the read marks.
 */
const letters = messages.map((letter, index) => ({ id: firstId + index, ...letter }))
type Letter = (typeof letters)[number] & { time: number }

/**
 * Keys are the prefixes of the count fields sent to the app, values the kinds of letters: `system`
 * counts those of kind 'default'.
 */
const categories: Record<string, MessageKind> = { system: 'default', course: 'course', account: 'account' }

/** Somebody reads a feedback and answers it so many seconds later. */
const answerTime = 20

export function messageCentre(world: World): Endpoints {
  const { marks, now, feedback } = world
  // Taken once, when the table of handlers is built. It parts older accounts from new ones and
  // anchors the times of the older ones' letters.
  const start = now()
  const isRead = (user: number, id: number) => marks.flag('message/read', user, id)
  const read = (user: number, id: number) => marks.set('message/read', user, id, true)

  /** All that a user has got, the newest first. Whoever has just registered has only been greeted yet. */
  function lettersOf({ id, createdTime }: Account): Letter[] {
    // Nothing is written when an answer comes due; it simply passes this filter from then on.
    // Feedback given at 1000 shows its answer from 1020.
    const answers = feedback
      .filter(({ author, time }) => author === id && time + answerTime <= now())
      .map((given): Letter => ({
        id: 2 * firstId + given.id,
        kind: 'default',
        title: '您的反馈有了回复',
        text: given.content,
        link: `/message_detail?feedbackId=${given.id}`,
        time: given.time + answerTime,
      }))
    // An account made at or after `start` gets only the letters that greet, dated to its
    // registration. For older ones the letters are spread back in steps of 19 hours: the first
    // lies 19 hours before `start`, the second 38.
    const isNew = createdTime >= start
    const sent = letters
      .filter(({ greets }) => greets || !isNew)
      .map((letter, index): Letter => ({
        ...letter,
        time: isNew ? createdTime : start - (index + 1) * 19 * 3600,
      }))
    // Feedback is appended as it comes in, so reversing it puts the latest answer first. Readers
    // of this list rely on that order.
    return [...answers.toReversed(), ...sent]
  }

  const showFor = (user: number) => (letter: Letter) => ({
    id: letter.id,
    message_id: letter.id,
    user_id: user,
    is_read: isRead(user, letter.id),
    created_time: letter.time,
    message: {
      id: letter.id,
      title: letter.title,
      message: letter.text,
      content_image: letter.body ?? paragraph(letter.text),
      user_ids: [],
      is_push: 0,
      extra: letter.link ? [{ type: 'href', param: { href: letter.link } }] : [],
    },
  })

  return {
    'GET auth/user/message/unread': ({ user: account }) => {
      const { id: user } = account
      const all = lettersOf(account)
      const counts: Record<string, number> = {}
      // Inside this handler `newest` hides the imported function, and `read` in the loop below
      // hides the helper of that name.
      const newest: Record<string, unknown> = {}
      for (const [category, kind] of Object.entries(categories)) {
        const own = all.filter((message) => message.kind === kind)
        counts[`${category}_unread_num`] = own.filter(({ id }) => !isRead(user, id)).length
        // The first letter is the newest. Mapping the slice instead of the letter keeps an empty
        // category from being shown; its field is then undefined.
        newest[`${category}_new_message`] = own.slice(0, 1).map(showFor(user))[0]
      }
      const notices = noticesOf(world, user)
      for (const kind of noticeKinds) {
        // Notices have no read marks one by one. Those later than the time at which the kind was
        // last marked count as unread.
        const read = marks.time(`${kind}/read`, user, 0)
        counts[`${kind}_num`] = notices[kind].filter(({ time }) => time > read).length
      }
      // The total is summed over `counts` alone; the newest letters are no numbers and are joined
      // only afterwards.
      return { total: Object.values(counts).reduce((sum, count) => sum + count, 0), ...counts, ...newest }
    },

    'GET auth/user/message': (call) =>
      page(
        call,
        lettersOf(call.user).filter(({ kind }) => !call.has('type') || kind === call.text('type')),
        showFor(call.user.id),
      ),

    'GET auth/user/message/detail': (call) =>
      showFor(call.user.id)(find(lettersOf(call.user), call.number('id'))),

    'POST auth/user/message/read': (call) => {
      read(call.user.id, find(lettersOf(call.user), call.number('id')).id)
      return null
    },

    'POST auth/user/message/read2': (call) => {
      const { id: user } = call.user
      const type = call.text('type')
      // Without a type all letters are marked. `course_unread_num` is cut to `course` and marks
      // that kind; the name of a notice kind is no category, gives undefined and so marks no
      // letter.
      for (const { id, kind } of lettersOf(call.user))
        if (!type || categories[type.replace('_unread_num', '')] === kind) read(user, id)
      // The mark on thing 0 stands for the whole kind; the unread counts read its time.
      for (const kind of noticeKinds) if (!type || type === kind) marks.set(`${kind}/read`, user, 0, true)
      return null
    },

    'POST feedback': (call) => {
      const content = call.text('content')
      // Type ids count from 1, so id 1 is the first option. Id 0 looks at index -1, finds nothing
      // and is refused.
      if (!customFields.feedback_type?.[call.number('feedback_type_id') - 1]) refuse('请选择反馈类型')
      if (!content) refuse('请输入您的建议')
      const images = call.texts('images')
      // Feedback without images passes, as `every` holds for an empty list.
      if (!images.every((file) => world.uploads.has(file))) refuse('图片还没有上传')
      // The id comes from the length, so ids stay unique only as long as nothing is removed from
      // `feedback`.
      feedback.push({ id: feedback.length + 1, author: call.user.id, content, images, time: now() })
      return null
    },
    'GET feedback/detail': (call) => {
      // Filtering by author comes before the lookup, so the id of somebody else's feedback is not
      // found.
      const given = find(
        feedback.filter(({ author }) => author === call.user.id),
        call.number('id'),
      )
      // The same condition as in `lettersOf`, so the letter and the reply it links to appear at
      // the same moment.
      const isAnswered = given.time + answerTime <= now()
      return {
        ...given,
        image_urls: given.images.map((file) => sizes(`/service/uploads/${file}`)),
        reply: isAnswered ? '谢谢您的建议，我们已经转给相关同事，会在后续版本中改进。' : '',
        reply_time: isAnswered ? given.time + answerTime : 0,
      }
    },

    'GET auth/user/reply-me-comment': (call) =>
      page(call, noticesOf(world, call.user.id).comment_me, commentNoticeFor(world, call.user)),
    'GET auth/user/comment': (call) => {
      const { id: user } = call.user
      const own = world.comments.filter(({ source, author }) => source === 'dynamic' && author === user)
      return page(call, newest(own), commentNoticeFor(world, call.user))
    },
    'GET auth/user/praise-me': (call) => {
      // 'comment' asks for praise; any other `source_type`, or none, gets the hugs.
      const { praise_me: praise, hug_me: hugs } = noticesOf(world, call.user.id)
      return page(
        call,
        call.text('source_type') === 'comment' ? praise : hugs,
        markNoticeFor(world, call.user),
      )
    },
    'GET auth/user/store-me': (call) =>
      page(call, noticesOf(world, call.user.id).store_me, markNoticeFor(world, call.user)),
  }
}
