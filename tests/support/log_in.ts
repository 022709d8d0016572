import { UserToken } from '@/globalData/UserToken'
import { DefineRemoteFunction, type Reply } from '@/packages/remote-func'
import { testShell } from './test_shell'

/** From now on, the page under test has a logged-in user. */
export function logIn(): void {
  UserToken.val('token', 'Bearer test')
  const { windowName, frameName } = testShell()
  testShell().use({ windowName: 'root', frameName: '' })
  DefineRemoteFunction('loginToContinue', (reply: Reply) => reply.success())
  testShell().use({ windowName, frameName })
}
