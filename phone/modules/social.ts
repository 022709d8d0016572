import type { ModuleOperation, ModuleTools } from './module'

/** What a social app does with a request of this one: asks its user, and refuses when it is not installed. */
export const asks =
  ({ settings, dialogs }: ModuleTools, app: string) =>
  <Result>(title: string, result: Result): ModuleOperation<unknown, Result> =>
  async (_params, answer) => {
    const agreed =
      settings.apps.includes(app) && (await dialogs.ask({ title, buttons: ['允许', '取消'] })) === 0
    if (agreed) answer(result)
    else answer(undefined, { code: 1, msg: '已取消或未安装' })
  }
