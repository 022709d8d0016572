import { doubleTapTime } from '@/packages/page-entry'
import { pause } from '@/packages/utils'

/** Waits until another tap on the same thing is one of its own, and not the second of a double one. */
export const doubleTapOver = () => pause(doubleTapTime + 20)
