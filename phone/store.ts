const values = new Map<string, string>()

/** The shared store of one run: texts, so that every reader gets a value of its own. */
export const globalData = {
  read: (key: string): unknown => {
    const text = values.get(key)
    return text === undefined ? undefined : JSON.parse(text)
  },
  write: (key: string, value: unknown): void => {
    if (value === undefined) values.delete(key)
    else values.set(key, JSON.stringify(value))
  },
}

/** Keeps a text for later runs. Where the browser has no room for it, this run goes on all the same. */
export function keep(place: string, text: string): void {
  try {
    localStorage.setItem(place, text)
  } catch (error) {
    console.warn(`The browser has no room to keep "${place}".`, error)
  }
}

const lasting = (prefix: string) => ({
  read: (key: string) => localStorage.getItem(prefix + key) ?? '',
  write: (key: string, text: string) => keep(prefix + key, text),
})

/** What survives a restart. Credentials are kept apart, as a phone keeps them in protected storage. */
export const preferences = lasting('preference:')
export const credentials = lasting('credential:')

const known = localStorage.getItem('phone')
/** Tells this phone from others; it stays through restarts. */
export const ownName = known ?? Math.random().toString(36).slice(2)
if (!known) keep('phone', ownName)
