import type { NativeOperation, ShellCallback } from '@/packages/shell'
import { promisifyApi } from '@/packages/utils'

/**
 * Has a native module do something, as in `callModule(shell.nativeModule('trans')?.saveImage, file)`. Rejects when the
 * module refuses, or when the phone does not carry it. Long work reports several times: `isDone` tells which report is
 * the last.
 */
export async function callModule<Params, Result extends object>(
  operation: NativeOperation<Params, Result> | undefined,
  params: NoInfer<Params>,
  isDone: (result: Result) => boolean = () => true,
): Promise<Result> {
  if (!operation) throw new Error('This phone lacks the native module.')
  return promisifyApi<Result>((_none, answer) =>
    operation(params, (result, error) => {
      if (!result || error || isDone(result)) answer(result, error)
    }),
  )()
}

/** The same for who wants the answer by a callback: a module that the phone does not carry answers as if it refused. */
export function askModule<Params, Result>(
  operation: NativeOperation<Params, Result> | undefined,
  params: NoInfer<Params>,
  answer: ShellCallback<Result>,
): void {
  if (operation) operation(params, answer)
  else answer()
}
