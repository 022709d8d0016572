import type { EventListener, Shell } from '@/packages/shell/contract'

type Operation = Exclude<keyof Shell, 'windowName' | 'frameName' | 'device'>
export interface Call {
  operation: string
  args: unknown[]
}

/** A shell for one page under test: it keeps data and events for real, and notes every other call. */
export interface TestShell extends Shell {
  /** Every call so far, or those of one operation. */
  calls(operation?: Operation): Call[]
  /** Replaces operations or facts, for the rest of the test file or until the next `restart`. */
  use(parts: Partial<Shell>): void
  /** A new run of the app: shared data, calls and listeners are gone; preferences stay unless `fresh`. */
  restart(options?: { fresh?: boolean }): void
}

const copy = <Value>(value: Value): Value =>
  value === undefined ? value : (JSON.parse(JSON.stringify(value)) as Value)

export function createTestShell(): TestShell {
  const store = new Map<string, unknown>()
  const preferences = new Map<string, string>()
  const credentials = new Map<string, string>()
  let listeners: { name: string; listener: EventListener }[] = []
  let noted: Call[] = []
  /** Does it once the page is at rest, unless a new run of the app has begun: what one test sent reaches no other. */
  const later = (work: () => void) => {
    const run = noted
    setTimeout(() => run === noted && work())
  }

  const working: Partial<Shell> = {
    windowName: 'test_win',
    frameName: 'test_frm',
    pageParam: () => ({}),
    getGlobalData: (key) => copy(store.get(key)),
    setGlobalData: (key, value) => void store.set(key, copy(value)),
    getPreference: (key) => preferences.get(key) ?? '',
    setPreference: (key, text) => void preferences.set(key, text),
    getCredential: (key) => credentials.get(key) ?? '',
    setCredential: (key, text) => void credentials.set(key, text),
    sendEvent: (name, payload) => {
      const sent = copy(payload)
      later(() => {
        for (const entry of listeners.slice()) if (entry.name === name) entry.listener(copy(sent))
      })
    },
    addEventListener: (name, listener) => void listeners.push({ name, listener }),
    removeEventListener: (name, listener) => {
      listeners = listeners.filter(
        (entry) => entry.name !== name || (listener && entry.listener !== listener),
      )
    },
    runScript: ({ script }) => later(() => void new Function(script)()),
    windows: () => [{ name: 'root' }, { name: 'test_win' }],
    windowHeight: () => 812,
    safeArea: () => ({ top: 0, bottom: 0 }),
    permission: (name) => ({ name, granted: true }),
    nativeModule: () => undefined,
    cacheImage: ({ url }, callback) => later(() => callback({ url })),
    device: {
      systemType: 'android',
      appVersion: '1.0.0',
      channel: 'test',
      deviceId: 'device',
      deviceModel: 'model',
      connectionType: 'wifi',
      directories: { widget: '/widget', fs: '/fs', cache: '/cache', box: '/box' },
    },
  }
  let replaced: Partial<Shell> = {}

  const own = {
    calls: (operation?: Operation) => noted.filter((call) => !operation || call.operation === operation),
    use: (parts: Partial<Shell>) => {
      replaced = { ...replaced, ...parts }
    },
    restart: ({ fresh = false } = {}) => {
      store.clear()
      if (fresh) {
        preferences.clear()
        credentials.clear()
      }
      listeners = []
      noted = []
      replaced = {}
    },
  }

  return new Proxy({} as TestShell, {
    get(_target, name: string) {
      if (name in own) return own[name as keyof typeof own]
      const key = name as keyof Shell
      const part = () => (key in replaced ? replaced[key] : working[key])
      if (part() !== undefined && typeof part() !== 'function') return part()
      return (...args: unknown[]) => {
        noted.push({ operation: name, args })
        return (part() as ((...given: unknown[]) => unknown) | undefined)?.(...args)
      }
    },
  })
}

/** The shell that `tests/support/page_setup.ts` gave to the page under test. */
export const testShell = () => globalThis.appShell as TestShell
