import { shell } from '@/packages/shell'
import { deserializeError, isValidFuncName, nextStamp, serializeError } from '@/packages/utils'

/** How a remote function answers its caller, who takes the first answer only. */
export interface Reply {
  success(data?: unknown): void
  failure(error?: unknown): void
}

interface Call {
  args: unknown[]
  timestamp: number
}

interface Answer {
  ret: boolean
  data?: unknown
  error?: string
}

interface Target {
  window: string
  frame: string
}

const callEvent = ({ window, frame }: Target, name: string) => `${window}_${frame}_func$${name}`
const answerEvent = ({ window, frame }: Target, name: string, timestamp: number) =>
  `${window}_${frame}_resp$${name}$${timestamp}`

function checkName(name: string) {
  if (!isValidFuncName(name)) throw new SyntaxError(`Invalid function name: '${String(name)}'.`)
}

/** Lets every page call `func` by name at this page's window and frame, for the life of the page. */
export function DefineRemoteFunction<Args extends unknown[]>(
  name: string,
  func: (reply: Reply, ...args: Args) => unknown,
): void {
  checkName(name)
  if (typeof func !== 'function') throw new TypeError('No function defined.')
  const target = { window: shell.windowName, frame: shell.frameName }

  shell.addEventListener(callEvent(target, name), async (payload) => {
    const { args, timestamp } = payload as Call
    let answered = false
    const answer = (record: Answer) => {
      shell.sendEvent(answerEvent(target, name, timestamp), record)
      answered = true
    }
    const reply: Reply = {
      success: (data) => answer({ ret: true, data }),
      failure: (error) => answer({ ret: false, error: serializeError(error) }),
    }
    try {
      await func(reply, ...(args as Args))
    } catch (error) {
      console.error(error)
      // Or the caller would wait for ever.
      if (!answered) reply.failure(error)
    }
  })
}

function call<Result>(target: Target, name: string, args: unknown[]): Promise<Result> {
  checkName(name)
  const timestamp = nextStamp()
  const answered = answerEvent(target, name, timestamp)
  return new Promise((resolve, reject) => {
    shell.addEventListener(answered, (payload) => {
      shell.removeEventListener(answered)
      const { ret, data, error } = payload as Answer
      if (ret) resolve(data as Result)
      else reject(error === undefined ? undefined : deserializeError(error))
    })
    shell.sendEvent(callEvent(target, name), { args, timestamp } satisfies Call)
  })
}

/** Calls a function of the start page. */
export function CallRemoteFunction<Result = unknown>(name: string, ...args: unknown[]): Promise<Result> {
  return call({ window: 'root', frame: '' }, name, args)
}

/** Calls a function of the page of the caller's own window. */
export function CallWindowFunction<Result = unknown>(name: string, ...args: unknown[]): Promise<Result> {
  return call({ window: shell.windowName, frame: '' }, name, args)
}

/** Calls a function of a frame of the caller's own window. */
export function CallFrameFunction<Result = unknown>(
  frame: string,
  name: string,
  ...args: unknown[]
): Promise<Result> {
  return call({ window: shell.windowName, frame }, name, args)
}
