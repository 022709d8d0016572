import { shell } from '@/packages/shell'

/** A copy of an open window carries "_" and a time after its name. */
export const nameWithoutCopy = (name: string) => name.replace(/_\d+$/, '')

/** The name that this page's window has in the route tables, also when the window is a copy. */
export const ownWindowName = () => nameWithoutCopy(shell.windowName)

/** Whether a window is open: its user may have left it while something was on its way. */
export const isOpenWindow = (windowName: unknown) => shell.windows().some(({ name }) => name === windowName)
