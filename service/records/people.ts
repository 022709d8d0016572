/*
 * Shows people as the visitor may see them: users, and experts in their two roles of doctor and
 * lecturer. Each maker takes the visitor first, because follow flags depend on who looks, and with
 * users some private fields do too. Follower numbers join a base number with the marks that users
 * set, so following somebody raises them at once.
 */
import { allCourses, allLives, type Expert, spread, taughtBy } from '../content/catalog.ts'
import { areaName } from '../content/areas.ts'
import { sizes } from '../pictures/address.ts'
import type { Account } from '../state/accounts.ts'
import { noticesOf } from '../state/notices.ts'
import type { World } from '../state/world.ts'

/**
 * Undefined stands for somebody who isn't signed in; makers then ask for marks with an undefined
 * user id.
 */
export type Visitor = Account | undefined

/**
 * 365 days of 86,400 seconds, leap days left out, so an age may change some days before the
 * birthday.
 */
const yearOfSeconds = 31_536_000

/**
 * Takes undefined too, and answers null, so that callers can pass the result of a lookup for an
 * account that was closed. Direction matters for the two flags: is_sub asks whether the visitor
 * follows this account, is_fans whether this account follows the visitor. With a birthday the age
 * is at least 1, without one it is 0.
 */
export function userFor(world: World, visitor: Visitor) {
  const { marks, now } = world
  return (account: Account | undefined) => {
    if (!account) return null
    const { id } = account
    const follows = (kind: string) => marks.things(kind, id).length
    // Without a visitor this compares undefined with an id, so a guest is nobody's self.
    const isSelf = visitor?.id === id
    // Nobody else is told what a user received.
    const received = isSelf ? noticesOf(world, id) : undefined
    // Others see the first three digits, four stars and what follows them. A phone that doesn't
    // begin with seven digits doesn't match, and an empty one stays empty.
    const phone = isSelf ? account.phone : account.phone.replace(/^(\d{3})\d{4}/, '$1****')
    return {
      id,
      account: phone,
      email: isSelf ? account.email : '',
      type: 'user',
      phone,
      status: 1,
      showname: account.nickname,
      nickname: account.nickname,
      realname: '',
      avatar: account.avatar,
      avatar_url: sizes(account.avatar),
      gender: account.gender,
      birthday: account.birthday,
      age: account.birthday ? Math.max(Math.floor((now() - account.birthday) / yearOfSeconds), 1) : 0,
      pushid: `user_${id}`,
      push: account.push,
      summary: account.summary,
      province: areaName(account.province),
      province_name: areaName(account.province),
      city: areaName(account.city),
      city_name: areaName(account.city),
      county: areaName(account.county),
      county_name: areaName(account.county),
      is_vip: account.vipUntil > now() ? 1 : 0,
      has_pay_password: 0,
      has_password: account.password ? 1 : 0,
      vip_overtime: account.vipUntil,
      vip_mode: account.vipMode,
      is_vip_auto_renew: account.vipRenews ? 1 : 0,
      invite_code: `LW${id}`,
      created_time: account.createdTime,
      update_time: account.createdTime,
      fans_num: marks.count('user', id) + account.fame,
      fans_user_num: marks.count('user', id) + account.fame,
      comment_num: received?.comment_me.length ?? 0,
      praise_num: received?.praise_me.length ?? 0,
      hug_num: received?.hug_me.length ?? 0,
      store_num: received?.store_me.length ?? 0,
      is_sub: marks.flag('user', visitor?.id, id),
      is_fans: visitor ? marks.flag('user', id, visitor.id) : 0,
      is_self: isSelf ? 1 : 0,
      sub_user_num: follows('user'),
      sub_doctor_num: follows('doctor'),
      sub_lecturer_num: follows('lecturer'),
      sub_total: follows('user') + follows('doctor') + follows('lecturer'),
      is_bind_qq: account.social.qq ? 1 : 0,
      is_bind_weixin: account.social.weixin ? 1 : 0,
      // The app has no Weibo login; it reads this flag as the binding of an Apple account.
      is_bind_weibo: account.social.apple ? 1 : 0,
      wallet_balance: account.wallet,
    }
  }
}

/**
 * Follows are counted under 'doctor', apart from those of the same expert as a lecturer, so
 * following one role leaves the other as it was. Both course numbers are counted from the
 * catalogue at each call.
 */
export function doctorFor({ marks }: World, visitor: Visitor) {
  return (doctor: Expert) => ({
    id: doctor.id,
    avatar: doctor.avatar.o,
    avatar_url: doctor.avatar,
    name: doctor.name,
    summary: `擅长${doctor.field}`,
    position: doctor.position,
    hospital: doctor.hospital,
    division: doctor.ward,
    division_id: 0,
    fans_num: spread(doctor.id, 320, 18_600) + marks.count('doctor', doctor.id),
    course_num: taughtBy(doctor, allCourses).length,
    live_num: taughtBy(doctor, allLives).length,
    is_sub: marks.flag('doctor', visitor?.id, doctor.id),
  })
}

/**
 * The same Expert in the other role: title and field both carry the position, while the expert's
 * field goes into the summary.
 */
export function lecturerFor({ marks }: World, visitor: Visitor) {
  return (lecturer: Expert) => ({
    id: lecturer.id,
    avatar_url: lecturer.avatar,
    name: lecturer.name,
    title: lecturer.position,
    field: lecturer.position,
    summary: lecturer.field,
    fans_num: spread(lecturer.id, 800, 26_000) + marks.count('lecturer', lecturer.id),
    is_sub: marks.flag('lecturer', visitor?.id, lecturer.id),
  })
}
