import { UserToken } from '@/globalData/UserToken'
import { CallRemoteFunction } from '@/packages/remote-func'

/** Runs the action if a user is logged in. Anyone else is taken to the login, and has to tap again after it. */
export function whenLoggedIn(action: () => unknown): void {
  CallRemoteFunction('loginToContinue').then(action, () => undefined)
}

/**
 * Does the work of a form's button. If the login has ended meanwhile, the login opens over the form instead, and
 * leads back to it: nothing that was written there is lost. The button rests until the promise resolves.
 */
export async function asUser(work: () => unknown): Promise<void> {
  if (UserToken.val('token')) return void (await work())
  whenLoggedIn(() => undefined)
}

/** Has the user's record loaded anew for all pages that show it, without waiting for that. */
export const updateUserStatus = () => void CallRemoteFunction('updateUserStatus').catch(() => undefined)
