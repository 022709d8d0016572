import { shell } from '@/packages/shell'
import { deserializeError, isValidFuncName, nextStamp, serializeError } from '@/packages/utils'

/**
 * What the start page does for its callers, as they see it: a function returns what it answers, and `never` where no
 * answer comes. Whoever defines remote functions adds them to one of these three tables by declaration merging.
 */
export interface StartPageFunctions {}
/** What the windows' own pages do. */
export interface WindowFunctions {}
/** What frames do, by the frame's name. */
export interface FrameFunctions {}

type FrameName = keyof FrameFunctions & string
type AnyPage = StartPageFunctions | WindowFunctions | FrameFunctions[FrameName]
type NameIn<Page> = Page extends unknown ? keyof Page & string : never
type Named<Name extends string, Page = AnyPage> =
  Page extends Record<Name, infer Func extends (...args: never[]) => unknown> ? Func : never

/** How a remote function answers its caller, who takes the first answer only. */
export interface Reply<Data = void> {
  success: (data: Data) => void
  failure: (error?: unknown) => void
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
export function DefineRemoteFunction<Name extends NameIn<AnyPage>>(
  name: Name,
  func: (reply: Reply<ReturnType<Named<Name>>>, ...args: Parameters<Named<Name>>) => unknown,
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
    const reply: Reply<unknown> = {
      success: (data) => answer({ ret: true, data }),
      failure: (error) => answer({ ret: false, error: serializeError(error) }),
    }
    try {
      await func(reply, ...(args as Parameters<Named<Name>>))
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
export function CallRemoteFunction<Name extends NameIn<StartPageFunctions>>(
  name: Name,
  ...args: Parameters<StartPageFunctions[Name]>
): Promise<ReturnType<StartPageFunctions[Name]>> {
  return call({ window: 'root', frame: '' }, name, args)
}

/** Calls a function of the page of the caller's own window. */
export function CallWindowFunction<Name extends NameIn<WindowFunctions>>(
  name: Name,
  ...args: Parameters<WindowFunctions[Name]>
): Promise<ReturnType<WindowFunctions[Name]>> {
  return call({ window: shell.windowName, frame: '' }, name, args)
}

/** Calls a function of a frame of the caller's own window. */
export function CallFrameFunction<Frame extends FrameName, Name extends NameIn<FrameFunctions[Frame]>>(
  frame: Frame,
  name: Name,
  ...args: Parameters<Named<Name, FrameFunctions[Frame]>>
): Promise<ReturnType<Named<Name, FrameFunctions[Frame]>>> {
  return call({ window: shell.windowName, frame }, name, args)
}
