import type { ModuleOperation, ModuleTools } from './module'

/** What a social app does with a request of this one: asks its user, and refuses when it is not installed. */
export const asks =
  ({ settings, dialogs }: ModuleTools, app: string) =>
  (title: string, result: Record<string, unknown> = {}): ModuleOperation =>
  async (_params, answer) => {
    const agreed =
      settings.apps.includes(app) && (await dialogs.ask({ title, buttons: ['允许', '取消'] })) === 0
    if (agreed) answer({ status: true, ...result })
    else answer({ status: false }, { code: 1, msg: '已取消或未安装' })
  }
