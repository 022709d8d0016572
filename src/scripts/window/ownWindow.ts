import { CallWindowFunction } from '@/packages/remote-func'
import { shell } from '@/packages/shell'
import { pause } from '@/packages/utils'
import { lastOf } from '@/packages/utils/lastOf'

/** A window that closes or is covered can still be tapped for so many milliseconds. */
export const windowMotion = 500

/** Milliseconds in which a user reads a toast. */
const readingTime = 800

/** A copy of an open window carries "_" and a time after its name. */
export const nameWithoutCopy = (name: string) => name.replace(/_\d+$/, '')

/** The name that this page's window has in the route tables, also when the window is a copy. */
export const ownWindowName = () => nameWithoutCopy(shell.windowName)

/** Gives the own window another title, where its header shows one. */
export const nameWindow = (title?: string) =>
  void CallWindowFunction('changeNormalHeaderTitle', { title }).catch(() => undefined)

/** Whether a window is open: its user may have left it while something was on its way. */
export const isOpenWindow = (windowName: unknown) => shell.windows().some(({ name }) => name === windowName)

/** Whether no other window lies over the own one. */
export const isTopWindow = () => lastOf(shell.windows())?.name === shell.windowName

/** Closes every window above the main one. */
export const backToMain = () => shell.closeToWindow({ name: 'main' })

/** Closes the own window once a toast has been read. Resolves when it is gone: until then, the button rests. */
export async function closeWindowSoon(after = readingTime): Promise<void> {
  await pause(after)
  shell.closeWindow()
  await pause(readingTime)
}
