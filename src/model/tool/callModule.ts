import { shell } from '@/packages/shell'
import { promisifyApi } from '@/packages/utils'

/**
 * Has a native module do something. One that the phone does not carry fails like one that refuses. Long work
 * also reports on its way: `isDone` tells its last answer.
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
