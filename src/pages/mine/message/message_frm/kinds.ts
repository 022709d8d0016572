/*
 * Describes the entries of the message page as data: title, icon, colour, the field that holds the
 * unread count and the route to open. The shortcuts are written out, while category derives the
 * fields and the route of the others from their type.
 */
import {
  BellRing,
  BookOpen,
  HeartHandshake,
  MessageSquareText,
  Star,
  ThumbsUp,
  WalletCards,
} from '@lucide/vue'
import type { Component } from 'vue'
import { route } from '@/packages/route-func'

interface MessageKind {
  title: string
  icon: Component
  colour: 'green-chosen' | 'orange' | 'blue' | 'red'
  open: () => void
}

/** What others do with the user's posts and comments. */
export const shortcuts: (MessageKind & { count: string })[] = [
  {
    title: '收藏',
    icon: Star,
    colour: 'orange',
    count: 'store_me_num',
    // Three shortcuts share this page and differ only in the title they pass, so the title must
    // stay distinct.
    open: () => route('/like_me', { title: '收藏' }),
  },
  {
    title: '评论',
    icon: MessageSquareText,
    colour: 'blue',
    count: 'comment_me_num',
    open: () => route('/comment_list'),
  },
  {
    title: '拥抱',
    icon: HeartHandshake,
    colour: 'red',
    count: 'hug_me_num',
    open: () => route('/like_me', { title: '拥抱' }),
  },
  {
    title: '点赞',
    icon: ThumbsUp,
    colour: 'green-chosen',
    count: 'praise_me_num',
    open: () => route('/like_me', { title: '点赞' }),
  },
]

/**
 * For course this gives course_unread_num, course_new_message and /normal_message with type
 * course. The type must therefore match the prefix of the service's field names.
 */
const category = (type: 'system' | 'course' | 'account', kind: Omit<MessageKind, 'open'>) => ({
  ...kind,
  count: `${type}_unread_num`,
  newest: `${type}_new_message`,
  open: () => route('/normal_message', { type }),
})

/** What the service writes to the user. */
export const categories = [
  category('system', { title: '系统消息', icon: BellRing, colour: 'green-chosen' }),
  category('course', { title: '课程提醒', icon: BookOpen, colour: 'blue' }),
  category('account', { title: '账户提醒', icon: WalletCards, colour: 'orange' }),
]
