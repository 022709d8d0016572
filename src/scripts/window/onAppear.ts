import { onScopeDispose } from 'vue'
import { shell } from '@/packages/shell'

/** Calls back whenever the page comes into sight, for as long as the view that asked for it is there. */
export function onAppear(listener: () => void): void {
  const heard = () => listener()
  shell.addEventListener('viewappear', heard)
  onScopeDispose(() => shell.removeEventListener('viewappear', heard))
}
