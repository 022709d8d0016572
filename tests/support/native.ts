import type { NativeModules, Shell, ShellCallback, ShellError } from '@/packages/shell'

/** An operation of a native module that answers every call with the same. */
export const answering =
  <Result>(result?: Result, error?: ShellError) =>
  (_params?: unknown, callback?: ShellCallback<Result>): void =>
    callback?.(result, error)

/** Native modules with the operations that a test needs. */
export type Modules = { [Name in keyof NativeModules]?: Partial<NativeModules[Name]> }

/** Has the phone under test carry these modules, as in `use({ nativeModule: carrying({ iap }) })`. */
export const carrying =
  (modules: Modules): Shell['nativeModule'] =>
  <Name extends keyof NativeModules>(name: Name) =>
    modules[name] as NativeModules[Name] | undefined
