import { type MessageKind, messages } from '../content/messages.ts'
import type { Endpoints } from '../core/call.ts'
import { find, newest, page } from '../core/lists.ts'
import { commentNoticeFor, markNoticeFor } from '../records/notices.ts'
import { noticeKinds, noticesOf } from '../state/notices.ts'
import type { World } from '../state/world.ts'

const firstId = 8001
const all = messages.map(([kind, title, text], index) => ({ id: firstId + index, kind, title, text }))

const categories: Record<string, MessageKind> = { system: 'default', course: 'course', account: 'account' }

export function messageCentre(world: World): Endpoints {
  const { marks, now } = world
  const isRead = (user: number, id: number) => marks.flag('message/read', user, id)
  const read = (user: number, id: number) => marks.set('message/read', user, id, true)

  const showFor = (user: number) => (message: (typeof all)[number]) => ({
    id: message.id,
    message_id: message.id,
    user_id: user,
    is_read: isRead(user, message.id),
    created_time: now() - (message.id - firstId + 1) * 19 * 3600,
    message: {
      id: message.id,
      title: message.title,
      message: message.text,
      content_image: '',
      user_ids: [],
      is_push: 0,
      extra: [],
    },
  })

  return {
    'GET auth/user/message/unread': ({ user: { id: user } }) => {
      const counts: Record<string, number> = {}
      const newest: Record<string, unknown> = {}
      for (const [category, kind] of Object.entries(categories)) {
        const own = all.filter((message) => message.kind === kind)
        counts[`${category}_unread_num`] = own.filter(({ id }) => !isRead(user, id)).length
        newest[`${category}_new_message`] = own.slice(0, 1).map(showFor(user))[0]
      }
      const notices = noticesOf(world, user)
      for (const kind of noticeKinds) {
        const read = marks.time(`${kind}/read`, user, 0)
        counts[`${kind}_num`] = notices[kind].filter(({ time }) => time > read).length
      }
      return { total: Object.values(counts).reduce((sum, count) => sum + count, 0), ...counts, ...newest }
    },

    'GET auth/user/message': (call) =>
      page(
        call,
        all.filter(({ kind }) => !call.has('type') || kind === call.text('type')),
        showFor(call.user.id),
      ),

    'GET auth/user/message/detail': (call) => showFor(call.user.id)(find(all, call.number('id'))),

    'POST auth/user/message/read': (call) => {
      read(call.user.id, find(all, call.number('id')).id)
      return null
    },

    'POST auth/user/message/read2': (call) => {
      const { id: user } = call.user
      const type = call.text('type')
      for (const { id, kind } of all)
        if (!type || categories[type.replace('_unread_num', '')] === kind) read(user, id)
      for (const kind of noticeKinds) if (!type || type === kind) marks.set(`${kind}/read`, user, 0, true)
      return null
    },

    'GET auth/user/reply-me-comment': (call) =>
      page(call, noticesOf(world, call.user.id).comment_me, commentNoticeFor(world, call.user)),
    'GET auth/user/comment': (call) => {
      const { id: user } = call.user
      const own = world.comments.filter(({ source, author }) => source === 'dynamic' && author === user)
      return page(call, newest(own), commentNoticeFor(world, call.user))
    },
    'GET auth/user/praise-me': (call) => {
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
