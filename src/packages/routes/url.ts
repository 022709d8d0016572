/** What the app's own links begin with. */
export const appScheme = 'lanwei'

const grammar = new RegExp(
  [
    /^(?:(?<scheme>\w+):)?/,
    /(?:\/\/(?:(?<user>\w+)?(?::(?<password>\w+))?@)?(?<host>[^/?:]+)(?::(?<port>\d+))?)?/,
    /(?<path>\/?(?:[^/?#][^?#]*)?)/,
    /(?:\?(?<query>[^#]+))?/,
    /(?:#(?<fragment>\w*))?/,
  ]
    .map((piece) => piece.source)
    .join(''),
)

/** Text that is not encoded as UTF-8, or not at all, stays as it is. */
export function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

export type QueryItems = Record<string, string | string[]>

/** A link taken apart: a route key, a link of the app's own scheme, or a web address. */
export class URL {
  /** The part of the link that was understood; it may end early, at an unusual fragment. */
  readonly url: string
  readonly scheme?: string
  readonly user?: string
  readonly password?: string
  readonly host?: string
  readonly port?: string
  readonly path: string
  readonly query: string
  readonly fragment?: string

  constructor(link: string) {
    const match = grammar.exec(link)
    const { path = '', query = '', ...others } = match?.groups ?? {}
    this.url = match?.[0] ?? ''
    this.path = path
    this.query = query
    Object.assign(this, others)
  }

  /** What routes are matched against. In the app's own links the host is the first part of the path. */
  get canonicalPath(): string {
    const { host, path } = this
    const isKey = host && host !== 'localhost' && !host.includes('.')
    const whole = isKey ? host + (path.startsWith('/') ? '' : '/') + path : path
    const trimmed = whole.length > 1 && whole.endsWith('/') ? whole.slice(0, -1) : whole
    return decode(trimmed.startsWith('/') ? trimmed : `/${trimmed}`)
  }

  /** A key that comes more than once holds the list of its values. */
  get queryItems(): QueryItems {
    const items = new Map<string, string | string[]>()
    for (const piece of this.query.split('&')) {
      const [key = '', value = ''] = piece.split('=', 2).map(decode)
      const earlier = items.get(key)
      if (key) items.set(key, earlier === undefined ? value : [earlier, value].flat())
    }
    return Object.fromEntries(items)
  }
}
