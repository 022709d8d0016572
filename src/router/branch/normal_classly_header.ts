import type { WindowTable } from '../entry'

/** No key opens a window of this kind so far. */
export const normalClasslyHeader = {} satisfies WindowTable
