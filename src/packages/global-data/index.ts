import { getCurrentScope, onScopeDispose, shallowRef, type ShallowRef } from 'vue'
import { shell } from '@/packages/shell'
import { isObject, nextStamp } from '@/packages/utils'
import { lastOf } from '@/packages/utils/lastOf'
import { isOwnName } from '@/packages/utils/ownEntry'

export interface RecordOptions {
  /** The record outlives the run, in the shell's preferences. */
  persistent?: boolean
  /** A persistent record that holds a secret is kept in the platform's protected storage instead. */
  credential?: boolean
}

/** A path below a field, such as `list[2].name`. */
type DeepPath<Fields> = `${keyof Fields & string}${'.' | '['}${string}`
/** Writing null deletes a field, so a field that may be null may be absent too. */
type Read<Value> = null extends Value ? Value | undefined : Value
type Written<Value> = Exclude<Value, undefined>
type Holder = Record<string, unknown>

function segmentsOf(path: string): string[] {
  const segments = path.split('.').flatMap((piece) => piece.split(/\[(\d+)\]/))
  const invalid = segments.find((segment) => !/^\w*$/.test(segment))
  if (invalid !== undefined) throw new SyntaxError(`Invalid path segment: '${invalid}'.`)
  return segments.filter(Boolean)
}

/** What holds the last segment of the path: an object, or some other value. */
function holderOf(root: unknown, segments: string[], path: string): unknown {
  return segments.slice(0, -1).reduce((holder, segment) => {
    if (!isObject(holder)) throw new TypeError(`'${path}' leads through a value that is not an object.`)
    if (!isOwnName(holder, segment)) throw new ReferenceError(`'${path}' is not defined.`)
    return (holder as Holder)[segment]
  }, root)
}

/** Whether a saved value is a list where its default is one, and a record where that is one. */
const isLike = (value: unknown, fallback: unknown) =>
  !isObject(fallback) || (isObject(value) && Array.isArray(value) === Array.isArray(fallback))

/** Leaves out what a damaged list holds as null: whoever reads its entries would fail at every start. */
const withoutGaps = (_name: string, value: unknown): unknown =>
  Array.isArray(value) ? value.filter((entry) => entry !== null) : value

/**
 * A named record that all pages share. It keeps no data of its own: every read fetches the record from the
 * shell's store, and every write stores it whole and tells all watchers, this page's own included.
 */
export abstract class GlobalData<Fields extends object> {
  readonly key: string
  /** The event that carries the path of each write. */
  readonly changed: string
  readonly persistent: boolean

  /** The name is a storage key and an event name. It is given as text, since minifiers rename classes. */
  constructor(
    name: string,
    private readonly defaults?: Fields,
    private readonly options: RecordOptions = {},
  ) {
    if (new.target === GlobalData) throw new SyntaxError("'GlobalData' cannot be initialized directly.")
    this.key = `_gd$${name}`
    this.changed = `_evt$${name}Changed`
    this.persistent = options.persistent ?? false
    this.load()
  }

  val(path?: ''): Fields
  val<Name extends keyof Fields & string>(path: Name): Read<Fields[Name]>
  val(path: DeepPath<Fields>): unknown
  val<Name extends keyof Fields & string>(path: Name, value: Written<Fields[Name]>): void
  val(path: DeepPath<Fields>, value: unknown): void
  val(path: '', value: Fields): void
  val(...args: [path?: string, value?: unknown]): unknown {
    if (args.length === 0) return this.load()
    const [path, value] = args
    if (typeof path !== 'string') throw new TypeError('No path string.')
    const segments = segmentsOf(path)
    if (value !== undefined) return this.write(path, segments, value)

    const root = this.load()
    const last = lastOf(segments)
    if (last === undefined) return root
    const holder = holderOf(root, segments, path)
    if (holder === null) throw new TypeError(`'${path}' leads through null.`)
    return isObject(holder) && isOwnName(holder, last) ? (holder as Holder)[last] : undefined
  }

  /** Calls the listener with the path of every write, in any page, for the life of this page. */
  watch(listener: (path: string) => void): void {
    if (typeof listener !== 'function') throw new TypeError('No listerner.')
    shell.addEventListener(this.changed, (path) => listener(path as string))
  }

  /** Replaces the whole record. */
  reset(record: Partial<Fields> = {}): void {
    this.write('', [], record)
  }

  private write(path: string, segments: string[], value: unknown): void {
    let root: unknown = value
    const last = lastOf(segments)
    if (last === undefined) {
      if (!isObject(value)) throw new TypeError('Root value must be an object.')
    } else {
      root = this.load()
      const holder = holderOf(root, segments, path)
      if (!isObject(holder)) throw new ReferenceError(`'${path}' is not in an object.`)
      if (value === null) delete (holder as Holder)[last]
      else (holder as Holder)[last] = value
    }
    if (this.persistent) this.save(JSON.stringify(root))
    shell.setGlobalData(this.key, root)
    shell.sendEvent(this.changed, path)
  }

  /** The stored record. The first page that asks for it since the app was started puts it into the store. */
  private load(): unknown {
    const stored = shell.getGlobalData(this.key)
    if (stored !== undefined && stored !== null) return stored
    shell.setGlobalData(this.key, { ...this.defaults, ...this.saved() })
    return shell.getGlobalData(this.key)
  }

  private saved(): object | undefined {
    if (!this.persistent) return undefined
    const text = this.options.credential ? shell.getCredential(this.key) : shell.getPreference(this.key)
    try {
      const record: unknown = text ? JSON.parse(text, withoutGaps) : undefined
      if (!isObject(record)) return undefined
      const defaults: Holder = { ...this.defaults }
      return Object.fromEntries(
        Object.entries(record).filter(([name, value]) => isLike(value, defaults[name])),
      )
    } catch {
      // A damaged entry must not stop every page at load; the next write replaces it.
      return undefined
    }
  }

  private save(text: string): void {
    if (this.options.credential) shell.setCredential(this.key, text)
    else shell.setPreference(this.key, text)
  }
}

class SharedRecord<Fields extends object> extends GlobalData<Fields> {}

/**
 * Defines a shared record, typed by its defaults. Where these say too little, name the fields:
 * `defineRecord<{ info: UserInfo | null }>('UserStatus', { info: null }, { persistent: true })`.
 */
export function defineRecord<Fields extends object>(
  name: string,
  defaults: Fields,
  options?: RecordOptions,
): GlobalData<Fields> {
  return new SharedRecord(name, defaults, options)
}

/** Watches a record until the returned function is called, or the view that asked for it ends. */
export function watchRecord(
  record: Pick<GlobalData<object>, 'changed'>,
  listener: (path: string) => void,
): () => void {
  const heard = (path: unknown) => listener(path as string)
  const stop = () => shell.removeEventListener(record.changed, heard)
  shell.addEventListener(record.changed, heard)
  if (getCurrentScope()) onScopeDispose(stop)
  return stop
}

/** What a view shows of a record, read anew at each of its changes. */
export function followRecord<Value>(
  record: Parameters<typeof watchRecord>[0],
  read: () => Value,
): Readonly<ShallowRef<Value>> {
  const shown = shallowRef(read())
  watchRecord(record, () => (shown.value = read()))
  return shown
}

/** Defines a record that only tells that something has changed. `timestamp` is empty until the first signal. */
export const defineSignal = (name: string) =>
  defineRecord<{ timestamp: number | '' }>(name, { timestamp: '' })
export type Signal = ReturnType<typeof defineSignal>

export const signal = (record: Signal): void => record.val('timestamp', nextStamp())

export const onSignal = (record: Signal, reload: () => void): (() => void) =>
  watchRecord(record, () => {
    if (record.val('timestamp')) reload()
  })
