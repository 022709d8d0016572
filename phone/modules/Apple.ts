/*
 * Answers an Apple sign-in from a dialog: the first button gives a fixed account, and every other
 * outcome goes out as an error that says it was cancelled. The sign-in state is a constant.
 */
import { noted, type ModuleTools, type PhoneModule } from './module'

export const Apple = ({ dialogs }: ModuleTools): PhoneModule<'Apple'> => ({
  login: async (_params, answer) => {
    const chosen = await dialogs.ask({ title: '通过 Apple 登录', buttons: ['继续', '取消'] })
    const authInfo = {
      user: 'apple-user',
      authorizationCode: 'apple-code',
      fullName: { nickname: 'Apple 用户' },
    }
    if (chosen === 0) answer({ status: true, authInfo })
    else answer(undefined, { msg: '已取消' })
  },
  getAuthticationState: (_params, answer) => answer({ status: true, state: 'authorized' }),
  observeAppleSignInState: noted,
})
