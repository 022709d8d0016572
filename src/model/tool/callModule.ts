import { shell } from '@/packages/shell'
import { promisifyApi } from '@/packages/utils'

/**
 * Has a native module do something. Rejects when the module refuses, or when the phone does not carry it. Long
 * work reports several times: `isDone` tells which report is the last.
 */
export async function callModule<Result extends object>(
  module: string,
  operation: string,
  params: object = {},
  isDone: (result: Result) => boolean = () => true,
): Promise<Result> {
  const run = shell.nativeModule(module)?.[operation]
  if (!run) throw new Error(`This phone has no ${module}.${operation}.`)
  return promisifyApi<Result, object>((given, answer) =>
    run({ ...given }, (result?: Result, error?) => {
      if (!result || error || isDone(result)) answer(result, error)
    }),
  )(params)
}
