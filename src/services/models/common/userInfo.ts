import {
  from,
  made,
  Mappable,
  number,
  numberOrNull,
  or,
  text,
  type Id,
  type ViewOf,
} from '@/packages/mappable'
import { isSet, type Loose } from '@/packages/utils/readsAs'
import { amount, countOf, flag, imageOf } from '@/services/models/fields'
import { account } from './account'

/** 123456 reads "12w+"; up to 10000 the number itself. */
function getShowNumber(count: number | string): number | string {
  const value = Math.trunc(Number(count)) || 0
  if (value >= 100_000_000) return `${Math.floor(value / 100_000_000)}亿+`
  return value > 10_000 ? `${Math.floor(value / 10_000)}w+` : value
}
const shownCount = countOf(getShowNumber)

const genderTitles: Record<string, string> = { w: '女', m: '男' }

/** The signed-in user, out of the record that `UserStatus` keeps. */
export const UserInfo = new Mappable({
  ...account,
  id: or<Id>(0),
  email: text,
  avatarUrl: imageOf('b'),
  genderTitle: from(
    'gender',
    made((code) => genderTitles[String(code)] ?? '未知'),
  ),
  age: numberOrNull,
  ageTitle: from(
    'age',
    made((age) => (isSet(age as Loose) ? (age as number | string) : '未知')),
  ),
  isVip: flag,
  isVipAutoRenew: number,
  fansNum: shownCount,
  commentNum: shownCount,
  praiseNum: shownCount,
  hugNum: shownCount,
  collectNum: from('store_num', shownCount),
  attentionNum: from('sub_total', shownCount),
  isBindWx: from('is_bind_weixin', number),
  // The service has no field for Apple accounts and keeps their binding under Weibo's name.
  isBindApple: from('is_bind_weibo', number),
  walletBalance: amount,
})
export type UserInfo = ViewOf<typeof UserInfo>
