import { LoginOpener } from '@/globalData/LoginOpener'
import { UserToken } from '@/globalData/UserToken'
import { CallRemoteFunction } from '@/packages/remote-func'
import { shell } from '@/packages/shell'

/** Runs the action for a logged-in user. Anyone else is taken to the login, and starts again after it. */
export function whenLoggedIn(action: () => unknown): void {
  CallRemoteFunction('loginToContinue').then(action, () => undefined)
}

/**
 * Does what the button of a form is there for. Where the login has ended meanwhile, it opens over the form instead, and
 * leads back to all that was written there. The button rests until the promise resolves.
 */
export async function asUser(work: () => unknown): Promise<void> {
  if (UserToken.val('token')) return void (await work())
  LoginOpener.val('windowName', shell.windowName)
  whenLoggedIn(() => undefined)
}

/** Reloads the user record for all pages that show it. Nobody hears when that is done. */
export const updateUserStatus = () => void CallRemoteFunction('updateUserStatus').catch(() => undefined)
