import { CallRemoteFunction } from '@/packages/remote-func'

/** Runs the action for a logged-in user. Anyone else is taken to the login, and starts again after it. */
export function whenLoggedIn(action: () => unknown): void {
  CallRemoteFunction('loginToContinue').then(action, () => undefined)
}

/** Reloads the user record for all pages that show it. Nobody hears when that is done. */
export const updateUserStatus = () => void CallRemoteFunction('updateUserStatus').catch(() => undefined)
