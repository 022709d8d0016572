import { shell, type ShellCallback } from '@/packages/shell'

/** Copies the own fields of the sources onto the target, later ones winning; absent sources are skipped. */
export const assign: typeof Object.assign = (target: object, ...sources: unknown[]) =>
  Object.assign(target, ...sources)

export function copy<Source extends object, Name extends keyof Source = keyof Source>(
  record: Source,
  names?: readonly Name[],
): Pick<Source, Name> {
  const kept = Object.entries(record).filter(([name]) => !names || names.includes(name as Name))
  return Object.fromEntries(kept) as Pick<Source, Name>
}

type Caller<Result> = (...args: unknown[]) => Result | Caller<Result>

/** Binds the first arguments; the function runs once as many are gathered as it declares. */
export function curry<const Bound extends unknown[], Result>(
  receiver: unknown,
  func: (...args: [...Bound, ...never[]]) => Result,
  ...bound: Bound
): Caller<Result> {
  return (...args) => {
    const gathered = [...bound, ...args] as [...Bound, ...never[]]
    return gathered.length >= func.length
      ? func.apply(receiver, gathered)
      : curry<typeof gathered, Result>(receiver, func, ...gathered)
  }
}

export const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null

/** Whether the text can name a function that other pages call. */
export const isValidFuncName = (name: unknown): name is string =>
  typeof name === 'string' && /^[A-Za-z$_][\w$]*$/.test(name)

/** Of an error only its name, message and stack cross to another page. */
export function serializeError(error: unknown): string | undefined {
  if (error === undefined || error === null) return undefined
  const { name, message, stack } = error as Partial<Error>
  return JSON.stringify({ name, message, stack })
}

export const deserializeError = (text: string): Error =>
  Object.assign(new Error(), JSON.parse(text) as Partial<Error>)

/** Replaces a path's root word (`widget://`, `fs://`, `cache://`, `box://`) by the directory it stands for. */
export function inflatePath(path: string): string {
  return path
    .replace(
      /^(widget|fs|cache|box):\/+/,
      (_prefix, root: keyof typeof shell.device.directories) => shell.device.directories[root] + '/',
    )
    .replace(/^file:\/+/, '/')
}

export function isImageExist(address?: string): Promise<boolean> {
  if (!address) return Promise.resolve(false)
  return new Promise((resolve) => {
    const image = new Image()
    image.addEventListener('load', () => resolve(true))
    image.addEventListener('error', () => resolve(false))
    image.src = address
  })
}

/** The local copy of a picture from the network, absent when there is none; other addresses stay. */
export function imageCache(address: string): Promise<string | undefined> {
  if (!/^https?:\/+/i.test(address)) return Promise.resolve(address)
  return new Promise((resolve) => {
    shell.cacheImage({ url: address, policy: 'cache_only', thumbnail: false }, (result) =>
      resolve(result?.url),
    )
  })
}

/** Turns an operation that answers by callback into one that answers by promise. */
export function promisifyApi<Result, Params extends object = Record<string, unknown>>(
  operation: (params: Params, callback: ShellCallback<Result>) => void,
  receiver: unknown = shell,
  fixed?: Partial<Params>,
): (params?: Partial<Params>) => Promise<Result> {
  return (params) =>
    new Promise((resolve, reject) => {
      operation.call(receiver, { ...fixed, ...params } as Params, (result, error) => {
        const accepted = isObject(result) && 'status' in result && result.status === true
        if (result && (accepted || !error)) resolve(result)
        else reject(error)
      })
    })
}

const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789'

export const uid = (length: number): string =>
  Array.from({ length }, () => letters[Math.floor(Math.random() * letters.length)]).join('')

export const pause = (milliseconds: number) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds))

let lastStamp = 0

/** The time in milliseconds, moved on where needed: one page never gets the same stamp twice. */
export function nextStamp(): number {
  lastStamp = Math.max(Date.now(), lastStamp + 1)
  return lastStamp
}
