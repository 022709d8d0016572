import { CallRemoteFunction } from '@/packages/remote-func'
import { pause } from '@/packages/utils'
import { backToMain, windowMotion } from '@/scripts/window/ownWindow'

/** Ends the login and closes every window above the main one. Resolves when they are out of sight. */
export function logoutToMain(): Promise<void> {
  CallRemoteFunction('userLogout').catch(() => undefined)
  backToMain()
  return pause(windowMotion)
}
