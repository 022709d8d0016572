import { onScopeDispose } from 'vue'
import { shell } from '@/packages/shell'

/** Calls back at an event of the phone, for as long as the view that asked for it is there. */
export function onPhoneEvent(name: string, listener: () => void): void {
  const heard = () => listener()
  shell.addEventListener(name, heard)
  onScopeDispose(() => shell.removeEventListener(name, heard))
}

/** Calls back whenever the page comes into sight. */
export const onAppear = (listener: () => void): void => onPhoneEvent('viewappear', listener)

/**
 * Calls back whenever something may have happened that the page does not show yet: its user comes back to it from
 * a later window or another app, or the connection is back.
 */
export function onReturn(listener: () => void): void {
  for (const name of ['viewappear', 'resume', 'online']) onPhoneEvent(name, listener)
}
