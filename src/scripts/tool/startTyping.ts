import { shell } from '@/packages/shell'

/** Begins the writing in a page that has just opened. Only on iOS does the focus alone bring the keyboard up. */
export function startTyping(focus: () => void, iosDelay = 600): void {
  const isIos = shell.device.systemType === 'ios'
  if (!isIos) setTimeout(() => shell.nativeModule('softInputMgr')?.toggleKeyboard(), 500)
  setTimeout(focus, isIos ? iosDelay : 600)
}
