import {
  from,
  id,
  listOf,
  made,
  Mappable,
  number,
  or,
  recordOf,
  text,
  textIn,
  type Id,
  type ViewOf,
} from '@/packages/mappable'
import { dateOf } from '@/services/models/dates'
import { pictures } from '@/services/models/fields'

const dateAndTime = dateOf('YYYY-MM-DD HH:mm')

/** What a message leads to; an "href" opens its address. */
const link = new Mappable({
  type: text,
  href: from(
    'param',
    made((param) => textIn((param as { href?: unknown } | null)?.href), ''),
  ),
})

/** The text of a message, which is the same for all users. A missing one reads as empty. */
const body = new Mappable({
  id,
  title: text,
  message: text,
  /** Markup, which the message's own page shows. */
  contentImage: text,
  extra: listOf(link),
})

/** A message as one user has it. */
export const message = new Mappable({
  id,
  messageId: or<Id>(0),
  message: recordOf(body),
  isRead: number,
  createdTime: dateAndTime,
})
export type Message = ViewOf<typeof message>

/** What a user has told the service, and what it answered. */
export const feedbackDetail = new Mappable({
  id: or<Id>(0),
  content: text,
  imageUrls: pictures,
  /** Markup. */
  reply: text,
  replyTime: dateAndTime,
})
