import { onScopeDispose } from 'vue'
import { shell } from '@/packages/shell'
import { onAppear } from '@/scripts/window/onAppear'
import { updateUserStatus } from './login'

/**
 * Reloads the user record whenever the user comes back to the page, from a later window or another app: what was paid
 * there may have been confirmed only now.
 */
export function refreshUserOnReturn(): void {
  onAppear(updateUserStatus)
  const listener = () => updateUserStatus()
  shell.addEventListener('resume', listener)
  onScopeDispose(() => shell.removeEventListener('resume', listener))
}
