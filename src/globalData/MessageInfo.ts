import { defineRecord } from '@/packages/global-data'

/** The unread counts as the service sends them, with the newest message of each kind. */
export interface UnreadMessages {
  total: number
  system_unread_num?: number
  course_unread_num?: number
  account_unread_num?: number
  store_me_num?: number
  comment_me_num?: number
  hug_me_num?: number
  praise_me_num?: number
  [field: string]: unknown
}

export const MessageInfo = defineRecord<{ data: UnreadMessages | null }>('MessageInfo', { data: null })
