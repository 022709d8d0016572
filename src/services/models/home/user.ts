import { id, Mappable, number, numberOrNull, or, text, type ViewOf } from '@/packages/mappable'
import { account } from '@/services/models/common/account'
import { imageOf } from '@/services/models/fields'

/** Any user but the signed-in one: authors of posts and comments, and other people's profiles. */
export const user = new Mappable({
  ...account,
  id,
  email: or<string | null>(null),
  avatarUrl: imageOf('o'),
  age: numberOrNull,
  isVip: number,
  isVipAutoRenew: text,
  isBindWeixin: number,
  isBindWeibo: number,
})
export type User = ViewOf<typeof user>
