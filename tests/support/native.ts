import type { NativeOperation } from '@/packages/shell'

type Callback = (result?: unknown, error?: unknown) => void

/** An operation of a native module that answers every call with the same. */
export const answering =
  (result?: unknown, error?: unknown): NativeOperation =>
  (_params, callback) =>
    (callback as Callback | undefined)?.(result, error)
