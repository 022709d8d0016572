import { type MessageKind, messages } from '../content/messages.ts'
import type { Endpoints } from '../core/call.ts'
import { find, page } from '../core/lists.ts'
import type { World } from '../state/world.ts'

const firstId = 8001
const all = messages.map(([kind, title, text], index) => ({ id: firstId + index, kind, title, text }))

const categories: Record<string, MessageKind> = { system: 'default', course: 'course', account: 'account' }
const interactions = { comment_me: 3, praise_me: 1, hug_me: 5, store_me: 2 }

/** Read marks of the interaction counters lie beside those of the messages, under numbers of their own. */
const interactionIds = Object.keys(interactions).map((name, index) => ({ name, id: index + 1 }))

export function messageCentre({ marks, now }: World): Endpoints {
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
      for (const { name, id } of interactionIds)
        counts[`${name}_num`] = isRead(user, id) ? 0 : interactions[name as keyof typeof interactions]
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
      for (const { id, name } of interactionIds) if (!type || type === name) read(user, id)
      return null
    },
  }
}
