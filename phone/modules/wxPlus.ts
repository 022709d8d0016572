/*
 * Plays WeChat's part: login and sharing need the user's consent and `wx` among the installed
 * apps.
 */
import type { ModuleTools, PhoneModule } from './module'
import { asks } from './social'

export const wxPlus = (tools: ModuleTools): PhoneModule<'wxPlus'> => {
  const ask = asks(tools, 'wx')
  return {
    isInstalled: (_params, answer) => answer({ installed: tools.settings.apps.includes('wx') }),
    auth: ask('允许使用微信账号登录？', { status: true, code: 'weixin-known' }),
    // Doesn't depend on an earlier `auth`; `openId` is the same user that `getUserInfo` reports as
    // `openid`.
    getToken: (_params, answer) => answer({ status: true, accessToken: 'wx-token', openId: 'wx-user' }),
    getUserInfo: (_params, answer) => answer({ status: true, openid: 'wx-user', nickname: '微信用户' }),
    shareWebpage: ask('分享到微信？', { status: true }),
    shareImage: ask('分享图片到微信？', { status: true }),
  }
}
