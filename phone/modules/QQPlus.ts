/*
 * Imitates sign-in and sharing through QQ. The actions that need consent are built by `asks` from
 * a question and a result; whether QQ is installed depends on the settings' list of apps.
 */
import type { ModuleTools, PhoneModule } from './module'
import { asks } from './social'

export const QQPlus = (tools: ModuleTools): PhoneModule<'QQPlus'> => {
  const ask = asks(tools, 'qq')
  return {
    installed: (_params, answer) => answer({ status: tools.settings.apps.includes('qq') }),
    login: ask('允许使用 QQ 账号登录？', { status: true, openId: 'qq-user', accessToken: 'qq-token' }),
    getUserInfo: (_params, answer) => answer({ status: true, info: '{"nickname":"QQ用户"}' }),
    shareNews: ask('分享到 QQ？', { status: true }),
    shareImage: ask('分享图片到 QQ？', { status: true }),
  }
}
