import type { UnreadMessages } from '@/globalData/MessageInfo'

const isCount = (name: string) => name === 'total' || name.endsWith('_num')

/** The unread counts as numbers, whatever the service sends them as, beside the messages that come with them. */
export const unreadMessages = {
  map: (data: unknown): UnreadMessages => ({
    total: 0,
    ...Object.fromEntries(
      Object.entries(data ?? {}).map(([name, value]) => [name, isCount(name) ? Number(value) || 0 : value]),
    ),
  }),
}
