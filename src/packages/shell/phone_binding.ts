import type {
  DeviceFacts,
  EventListener,
  NativeModules,
  NativeOperation,
  Shell,
  ShellCallback,
} from './contract'

/** Takes a call's arguments as JSON text. */
export type Receiver = (args: string) => void

/**
 * The line between a page and the phone. Only text and receivers cross it, so that neither side ever holds
 * the other's objects: arguments are the JSON text of a record from position to value.
 */
export interface PhoneLine {
  operations: string[]
  run(operation: string, args: string, receivers?: (Receiver | undefined)[]): string | undefined
}

/** What the phone's document offers to the pages in it. */
export interface PhoneHost {
  connectPage(page: Window): PhoneLine | undefined
}

type MadeHere =
  'windowName' | 'frameName' | 'device' | 'addEventListener' | 'removeEventListener' | 'nativeModule'

/** The operations that cross the line: the shell's own, and those that this binding builds the rest from. */
export type PhoneOperations = Omit<Shell, MadeHere> & {
  identity(): Pick<Shell, 'windowName' | 'frameName'>
  deviceFacts(): DeviceFacts
  listen(name: string, receive: EventListener, extra?: Record<string, unknown>): void
  unlisten(name: string): void
  moduleOperations(name: string): string[] | undefined
  useModule(
    name: string,
    operation: string,
    params?: Record<string, unknown>,
    callback?: ShellCallback<unknown>,
  ): void
}

type AnyFunction = (...args: unknown[]) => unknown

const write = (args: unknown[]) => JSON.stringify({ ...args })
const read = (text: string): unknown[] => Object.assign([], JSON.parse(text))

/** Connects this page to the phone around it, at once. */
export function bindPhone(): Shell {
  const line = (window.parent as Window & Partial<PhoneHost>).connectPage?.(window)
  if (!line) throw new Error('No phone around this page.')

  const call = (operation: string, args: unknown[]): unknown => {
    const receivers = args.map((arg) =>
      typeof arg === 'function' ? (text: string) => void (arg as AnyFunction)(...read(text)) : undefined,
    )
    const answer = line.run(operation, write(args), receivers.some(Boolean) ? receivers : undefined)
    return answer === undefined ? undefined : JSON.parse(answer)
  }
  const phone = Object.fromEntries(
    line.operations.map((name) => [name, (...args: unknown[]) => call(name, args)]),
  ) as unknown as PhoneOperations

  return {
    ...phone,
    ...phone.identity(),
    ...pageEvents(phone),
    device: {
      ...phone.deviceFacts(),
      get connectionType() {
        return phone.deviceFacts().connectionType
      },
    },
    nativeModule: <Name extends keyof NativeModules>(name: Name) => {
      const operations = phone.moduleOperations(name)
      if (!operations) return undefined
      const use =
        (operation: string): NativeOperation<Record<string, unknown>, unknown> =>
        (params, callback) =>
          phone.useModule(name, operation, params, callback)
      const module: object = Object.fromEntries(operations.map((operation) => [operation, use(operation)]))
      return module as NativeModules[Name]
    },
  }
}

/** The phone knows one receiver per event name and page; which listeners there are is the page's affair. */
function pageEvents(phone: PhoneOperations): Pick<Shell, 'addEventListener' | 'removeEventListener'> {
  const listeners = new Map<string, EventListener[]>()

  const dispatch = (name: string, payload: unknown) => {
    const text = JSON.stringify(payload) as string | undefined
    for (const listener of listeners.get(name) ?? []) {
      if (!listeners.get(name)?.includes(listener)) continue
      try {
        listener(text === undefined ? undefined : JSON.parse(text))
      } catch (error) {
        // Reported like other uncaught errors, without keeping the event from the other listeners.
        setTimeout(() => {
          throw error
        })
      }
    }
  }

  return {
    addEventListener: (name, listener, extra) => {
      const known = listeners.get(name)
      listeners.set(name, [...(known ?? []), listener])
      if (!known) phone.listen(name, (payload) => dispatch(name, payload), extra)
    },
    removeEventListener: (name, listener) => {
      const left = (listeners.get(name) ?? []).filter((each) => listener && each !== listener)
      if (left.length > 0) listeners.set(name, left)
      else if (listeners.delete(name)) phone.unlisten(name)
    },
  }
}
