/*
 * Shares to Weibo once the user agrees, provided that `weibo` is among the installed apps.
 */
import type { ModuleTools, PhoneModule } from './module'
import { asks } from './social'

export const weiboPlus = (tools: ModuleTools): PhoneModule<'weiboPlus'> => {
  const ask = asks(tools, 'weibo')
  return {
    shareWebPage: ask('分享到微博？', { status: true }),
    shareImage: ask('分享图片到微博？', { status: true }),
  }
}
