import { id, Mappable, number, numberOrNull, or, text, type ViewOf } from '@/packages/mappable'
import { account } from '@/services/models/common/account'
import { imageOf } from '@/services/models/fields'

const unknown = or('未知')

/** Somebody in a list of people: a user, a lecturer or a doctor. */
export const FansModel = new Mappable({
  ...account,
  id,
  email: text,
  avatarUrl: imageOf('o'),
  age: numberOrNull,
  isVip: number,
  /** The name of lecturers and doctors; users have a `showname`. */
  name: text,
  /** Of a user. */
  summary: unknown,
  /** Of a lecturer. */
  field: unknown,
  /** Of a doctor; the division comes as text or as a record. */
  hospital: unknown,
  position: unknown,
  division: or<string | { name?: string } | null>(null),
})
export type FansModel = ViewOf<typeof FansModel>
