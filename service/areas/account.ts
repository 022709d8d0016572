/*
 * Endpoints for signing in and registering, and for what users change about their own account.
 * They check first and write last: a refusal throws, so a refused request leaves the account as it
 * was. Phone numbers, e-mail addresses and social identities all lead to the same accounts in the
 * world's store, and each way of signing in ends in one shared answer with a new token and the
 * user. Sending a code only checks whether its purpose fits the account; the endpoint that uses
 * the code checks again for itself.
 */
import { areaName } from '../content/areas.ts'
import type { Call, Endpoints } from '../core/call.ts'
import { entryOf } from '../core/fields.ts'
import { missing, refuse } from '../core/refusal.ts'
import { userFor } from '../records/people.ts'
import { type Account, type SocialKind, socialKinds } from '../state/accounts.ts'
import type { World } from '../state/world.ts'

/** The stand-in sends no messages, so its code is always the same. */
const verifyCode = '123456'

const regions = ['province', 'city', 'county'] as const

const isPhone = (text: string) => /^1\d{10}$/.test(text)
const isEmail = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text)

/**
 * The form is judged by the way named in the request, so a phone number sent as "email" is
 * refused. An unknown way passes the first two lines and is caught by the third.
 */
function checkAccount(way: string, account: string): void {
  if (way === 'phone' && !isPhone(account)) refuse('请输入正确的手机号')
  if (way === 'email' && !isEmail(account)) refuse('请输入正确的邮箱地址')
  if (way !== 'phone' && way !== 'email') refuse('不支持的验证方式')
}

function checkCode(code: string): void {
  if (code !== verifyCode) refuse('验证码错误或已失效', 422)
}

function checkPassword(password: string): void {
  // Both ends are allowed: 6 and 20 characters pass, 5 and 21 don't.
  if (password.length < 6 || password.length > 20) refuse('密码长度应为 6 至 20 位')
}

/**
 * Gives back the entry of the list rather than the text received, so the result can serve as a key
 * of an account's "social".
 */
const socialKindOf = (call: Call): SocialKind =>
  socialKinds.find((kind) => kind === call.text('type')) ?? refuse('不支持的登录方式')

/** Apple sends the identity itself; for the others the stand-in takes the authorisation code for it. */
const identityOf = (call: Call): string =>
  call.text('unionid') || call.text('code') || refuse('授权信息已失效，请重试')

export function account(world: World): Endpoints {
  const { accounts } = world
  const byName = (name: string) => accounts.byName(name) ?? refuse('该账号尚未注册')

  const signedIn = (owner: Account, isNew = false) => ({
    token: accounts.signIn(owner),
    user: userFor(world, owner)(owner),
    is_new: isNew,
  })

  // What must hold before a code is sent to somebody not signed in. "login" accepts unknown names,
  // since signing in by code creates the account.
  const purposes: Record<string, (name: string) => void> = {
    login: () => {},
    bind_social: () => {},
    register: (name) => void (accounts.byName(name) && refuse('该手机号已注册，请直接登录')),
    find_pwd: (name) => void byName(name),
  }

  // The checks are wrapped in functions because checkFree and checkOwn are defined further down:
  // naming them here directly would throw while this table is built.
  const ownPurposes: Record<string, (owner: Account, name: string) => void> = {
    bind_account: (owner, name) => checkFree(owner, name),
    change_account: (owner, name) => checkOwn(owner, name),
    change_pwd: (owner, name) => checkOwn(owner, name),
    cancel_account: (owner, name) => checkOwn(owner, name),
  }
  const checkFree = (owner: Account, name: string) => {
    const holder = accounts.byName(name)
    // The user's own account counts as taken, too, but with a message of its own.
    if (holder) refuse(holder === owner ? '您已绑定该账号' : '该账号已被其他用户绑定')
  }
  const checkOwn = ({ phone, email }: Account, name: string) =>
    void (name !== phone && name !== email && refuse('请使用当前绑定的手机号或邮箱'))

  return {
    'POST auth/send-verify-code': (call) => {
      checkAccount(call.text('way'), call.text('account'))
      const check = entryOf(purposes, call.text('type')) ?? refuse('不支持的验证码类型')
      check(call.text('account'))
      return null
    },

    'POST auth/token': (call) => {
      const name = call.text('account')
      if (call.text('type') === 'password') {
        const owner = accounts.byName(name)
        // An account made by code or social login may have no password; it is refused here,
        // whatever was sent. An unknown name gets the same message as a wrong password.
        if (!owner?.password || owner.password !== call.text('password')) refuse('账号或密码错误', 422)
        return signedIn(owner)
      }
      if (call.text('type') !== 'verify_code') refuse('不支持的登录方式')
      checkAccount('phone', name)
      // For this type the field "password" carries the code.
      checkCode(call.text('password'))
      const known = accounts.byName(name)
      return signedIn(known ?? accounts.create({ phone: name }), !known)
    },

    'DELETE auth/token': (call) => {
      accounts.signOut(call.user && call.token)
      return null
    },

    'POST auth/register': (call) => {
      const way = call.text('account_type')
      const name = call.text('account')
      checkAccount(way, name)
      checkCode(call.text('verify_code'))
      checkPassword(call.text('password'))
      // Unlike signing in by code, registering never falls back on an existing account.
      if (accounts.byName(name)) refuse('该账号已注册，请直接登录')
      const password = call.text('password')
      return signedIn(
        accounts.create(way === 'phone' ? { phone: name, password } : { email: name, password }),
        true,
      )
    },

    'POST auth/find-pwd': (call) => {
      const owner = byName(call.text('account'))
      checkCode(call.text('verify_code'))
      checkPassword(call.text('password'))
      // Signs nobody in: the answer holds no token, so the user signs in with the new password
      // afterwards.
      owner.password = call.text('password')
      return null
    },

    'POST auth/quick-login': (call) => {
      // The carrier's token stands for a phone number; the stand-in's token holds it as it is.
      const phone = /1\d{10}/.exec(call.text('token'))?.[0] ?? refuse('一键登录凭证已失效')
      const known = accounts.byName(phone)
      return signedIn(known ?? accounts.create({ phone }), !known)
    },

    'POST auth/socialite-login': (call) => {
      const kind = socialKindOf(call)
      const unionid = identityOf(call)
      const known = accounts.bySocial(kind, unionid)
      // An unknown identity creates nothing yet. The answer then has no token but hands the
      // identity back, for "auth/socialite-bind" to finish with.
      return known
        ? signedIn(known)
        : { authUserInfo: { unionid, type: kind, nickname: call.text('nickname') } }
    },

    'POST auth/socialite-bind': (call) => {
      const kind = socialKindOf(call)
      const unionid = call.text('unionid') || refuse('授权信息已失效，请重试')
      const phone = call.text('phone')
      // The phone is optional here, and a code is asked for only along with one.
      if (phone) {
        checkAccount('phone', phone)
        checkCode(call.text('verify_code'))
      }
      // An account that already has this identity goes before the holder of the phone; the phone
      // sent is then not written to it. Only when neither is found does a new account arise.
      const known = accounts.bySocial(kind, unionid) ?? accounts.byName(phone)
      const owner = known ?? accounts.create({ phone })
      owner.social[kind] = unionid
      return signedIn(owner, !known)
    },

    'GET auth/user': (call) => userFor(world, call.user)(call.user),

    'POST auth/user/update': (call) => {
      const { user } = call
      if (call.has('nickname') && !call.text('nickname').trim()) refuse('昵称不能为空')
      // Empty regions pass, as they leave the stored ones alone. This stands before the first
      // write, so one bad code keeps the whole update out.
      if (regions.some((field) => call.text(field) && !areaName(call.text(field)))) refuse('地区编码有误')
      // Pages send a field empty when nobody touched it; only an introduction can be emptied.
      for (const field of ['nickname', 'gender', ...regions] as const)
        user[field] = call.text(field) || user[field]
      // The text is tested, not the number: "0" is a text that isn't empty, so "push" can be set
      // to 0.
      for (const field of ['birthday', 'push'] as const)
        if (call.text(field)) user[field] = call.number(field)
      if (call.has('summary')) user.summary = call.text('summary')
      return userFor(world, user)(user)
    },

    'POST auth/user/send-verify-code': (call) => {
      const { user } = call
      checkAccount(call.text('way'), call.text('account'))
      const check = entryOf(ownPurposes, call.text('type')) ?? refuse('不支持的验证码类型')
      check(user, call.text('account'))
      return null
    },

    'POST auth/user/bind-account': (call) => {
      const { user } = call
      const way = call.text('type')
      if (way !== 'phone' && way !== 'email') refuse('不支持的绑定方式')
      // With this flag the request is only the first step of a move: it checks the old code and
      // changes nothing.
      const onlyChecks = call.number('check_old_account_verify_code') === 1
      // Who moves to another phone or e-mail proves by a code that the old one is theirs.
      if (onlyChecks || user[way] || call.has('old_account_verify_code'))
        checkCode(call.text('old_account_verify_code'))
      if (onlyChecks) return null
      const name = call.text('account')
      checkAccount(way, name)
      checkCode(call.text('verify_code'))
      // Asked again although sending the code did so: somebody else may have taken the name in
      // between.
      checkFree(user, name)
      user[way] = name
      return null
    },

    'POST auth/user/socialite-bind': (call) => {
      const { user } = call
      const kind = socialKindOf(call)
      const owner = accounts.bySocial(kind, identityOf(call))
      // Binding one's own identity again is allowed and changes nothing.
      if (owner && owner !== user) refuse('该第三方账号已绑定其他用户')
      user.social[kind] = identityOf(call)
      return null
    },

    'POST auth/user/socialite-unbind': (call) => {
      const { phone, email, password, social } = call.user
      const { [socialKindOf(call)]: _bound, ...others } = social
      // One way to sign in has to remain. A phone is enough by itself, as codes work for it; an
      // e-mail address needs a password, as signing in by code takes phones only. With just an
      // e-mail address, no password and one social account, unbinding is refused.
      if (!phone && !(email && password) && !Object.keys(others).length)
        refuse('这是您唯一的登录方式，请先绑定手机号')
      call.user.social = others
      return null
    },

    'POST auth/user/change-password': (call) => {
      const { user } = call
      checkCode(call.text('verify_code'))
      checkPassword(call.text('password'))
      user.password = call.text('password')
      return null
    },

    'DELETE auth/user': (call) => {
      const { user } = call
      checkCode(call.text('verify_code'))
      // Not a refusal: the envelope reports success, and the page has to look at "status" inside
      // the data, where 0 means that the account still exists.
      if (user.vipRenews) return { status: 0, message: '您的会员仍在自动续费，请先取消自动续费，再申请注销' }
      world.close(user)
      return { status: 1, message: '' }
    },

    'POST upload/avatar': (call) => {
      const { user } = call
      const kept = world.keep(call.upload)
      // Without "is_save" the picture is kept and its addresses are returned, but the user's
      // avatar stays.
      if (call.number('is_save')) user.avatar = kept.url.o
      return kept
    },

    'GET user/detail': (call) => {
      const owner = accounts.byId(call.number('id')) ?? missing('用户不存在')
      // The first argument is who looks, the second who is shown. Elsewhere in these endpoints
      // both are the same account.
      return userFor(world, call.visitor)(owner)
    },
  }
}
