import placeholder from '@/assets/common/placeholder_icon.png'
import { listOf, Mappable, number, numberOrNull, text, type ViewOf } from '@/packages/mappable'
import { dateOf } from '@/services/models/dates'
import { imageOf } from '@/services/models/fields'

/** A question that an activity asks of those who enrol, beside name, gender and phone. */
export const customApplyFields = new Mappable({ id: number, title: text })
export type CustomApplyField = ViewOf<typeof customApplyFields>

const fields = (dates: string) => ({
  id: number,
  status: number,
  joinedNum: number,
  successJoinedNum: numberOrNull,
  name: text,
  summary: text,
  /** Markup. */
  content: text,
  logoUrl: imageOf('o', placeholder),
  address: text,
  startTime: dateOf(dates),
  overTime: dateOf(dates),
  isFree: number,
  price: text,
  canJoinNum: number,
  customApplyFields: listOf(customApplyFields),
})

/** An event with a place and a time, as lists and its own page show it. */
export const activity = new Mappable({
  ...fields('YYYY.MM.DD'),
  /** What its card opens. */
  outerHref: text,
  shareNum: number,
})
export type Activity = ViewOf<typeof activity>

/** The same above the form for enrolling. */
export const enrollActivity = new Mappable(fields('YYYY年MM月DD HH:mm'))
