import type { ModuleTools, PhoneModule } from './module'

/** The carrier's one-key login: not available unless "carrier" is among the phone's apps. */
export const ShanYan = ({ settings, dialogs }: ModuleTools): PhoneModule<'ShanYan'> => ({
  checkEnvAvailable: (_params, answer) => answer({ success: settings.apps.includes('carrier') }),
  getLoginToken: async (_params, answer) => {
    const chosen = await dialogs.ask({ title: '本机号码一键登录', buttons: ['登录', '取消', '其他方式'] })
    if (chosen === 0) answer({ token: 'carrier-13800000000' })
    // As on some real phones, the page hears nothing when the user leaves the carrier's screen.
    if (chosen === 2) answer(undefined, { code: 3, type: 'other', msg: '用户选择其他方式登录' })
  },
})
