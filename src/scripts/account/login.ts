import { UserToken } from '@/globalData/UserToken'
import { CallRemoteFunction } from '@/packages/remote-func'
import { logoutDelay } from '@/services/endLogin'

/** Runs the action if a user is logged in. Anyone else is taken to the login, and has to tap again after it. */
export function whenLoggedIn(action: () => unknown): void {
  CallRemoteFunction('loginToContinue').then(action, () => undefined)
}

/** How many logins this page has opened for what the service had refused. */
let opened = 0
export const openedLogins = () => opened

/**
 * Opens the login for what the service has just refused to do without one. It waits for `endLogin`: as long as the phone
 * holds the login that has ended, no new one would open. `before` are the `openedLogins` when the request was sent: one
 * login answers all that were sent before it. Another would lie over it, or come when its user has already left it.
 */
export function openLogin(before = opened): void {
  setTimeout(() => {
    if (before !== opened) return
    opened += 1
    whenLoggedIn(() => undefined)
  }, logoutDelay)
}

/** How many buttons of this page are at work. */
let atWork = 0

/** Whether the user waits for a button. If not, the page asks the service by itself, and no login may open for that. */
export const isTapped = () => atWork > 0

/**
 * Does the work of a form's button. If the login has ended meanwhile, the login opens over the form instead, and
 * leads back to it: nothing that was written there is lost. The button rests until the promise resolves.
 */
export async function asUser(work: () => unknown): Promise<void> {
  if (!UserToken.val('token')) return whenLoggedIn(() => undefined)
  atWork += 1
  try {
    await work()
  } finally {
    atWork -= 1
  }
}

/** Has the user's record loaded anew for all pages that show it, without waiting for that. */
export const updateUserStatus = () => void CallRemoteFunction('updateUserStatus').catch(() => undefined)
