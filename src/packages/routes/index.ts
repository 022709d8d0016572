import { pathToRegexp } from 'path-to-regexp'
import { DefineRemoteFunction } from '@/packages/remote-func'
import { shell, type PageParams } from '@/packages/shell'
import { appScheme, decode, URL } from './url'

if (shell.windowName !== 'root' || shell.frameName !== '') {
  throw new SyntaxError('Routes can only be required in root window.')
}

declare module '@/packages/remote-func' {
  interface StartPageFunctions {
    /** Opens the page of a route key. */
    route(path: string, params?: PageParams): never
    /** Opens what a link from outside leads to. */
    routeLink(link: string, params?: PageParams): never
  }
}

const everyPath = '(.*)'

/** One request to open something, as the handlers see it. */
export class Context {
  /** The link as it was given, with whatever `url` leaves out. */
  readonly link: string
  readonly url: string
  readonly path: string
  /** The caller's parameters alone, without what the link adds. */
  readonly given: PageParams
  /** The caller's parameters, the link's own over them. */
  readonly params: PageParams
  readonly fragment?: string
  /** The pattern of the route that matched, as it was registered. */
  pattern?: string

  constructor(
    link: string,
    params?: PageParams,
    /** A page of the app has asked for one of its keys. Everything else is a link, which anybody may have written. */
    readonly isOwn = false,
  ) {
    const parsed = new URL(link)
    this.link = link
    this.url = parsed.url
    this.path = parsed.canonicalPath
    this.given = params ?? {}
    this.params = { ...params, ...parsed.queryItems }
    if (parsed.fragment) this.fragment = parsed.fragment
  }
}

export type RouteHandler = (context: Context) => unknown

export class Route {
  private readonly expression: RegExp
  private readonly keys: { name: string }[]

  constructor(readonly pattern: string) {
    // The library writes a wildcard as "*" and a name, which stands in quotes unless it begins with a letter.
    const { regexp, keys } = pathToRegexp(pattern === everyPath ? '*"0"' : pattern)
    this.expression = regexp
    this.keys = keys
  }

  /** Whether the path fits; then the context learns the pattern and what the pattern captured. */
  match(context: Context): boolean {
    const match = this.expression.exec(context.path)
    if (!match) return false
    context.pattern = this.pattern
    this.keys.forEach(({ name }, index) => {
      const captured = match[index + 1]
      if (captured) context.params[name] = decode(captured)
    })
    return true
  }

  callback(handler: RouteHandler): (context: Context) => boolean {
    return (context) => {
      if (!this.match(context)) return false
      handler(context)
      return true
    }
  }
}

/** Routes of one scheme, tried in the order in which they were registered. */
export class Routes {
  private static readonly byScheme = new Map<string, Routes>()
  private readonly routes: ((context: Context) => boolean)[] = []
  private fallback?: Routes

  register(patterns: string | string[], handler: RouteHandler): this {
    for (const pattern of [patterns].flat()) this.routes.push(new Route(pattern).callback(handler))
    return this
  }

  default(handler: RouteHandler): this {
    return this.register(everyPath, handler)
  }

  fallbackToRoutes(routes?: Routes): this {
    if (routes && !(routes instanceof Routes))
      throw new TypeError(`${String(routes)} is not a type of Routes.`)
    this.fallback = routes
    return this
  }

  fallbackToGlobalRoutes(): this {
    return this.fallbackToRoutes(Routes.globalRoutes())
  }

  /** Whether some route handled the link. */
  route(...request: ConstructorParameters<typeof Context>): boolean {
    const context = new Context(...request)
    if (this.routes.some((handle) => handle(context))) return true
    return this.fallback !== undefined && this.fallback !== this && this.fallback.route(...request)
  }

  static routesForScheme(scheme: string): Routes {
    const routes = Routes.byScheme.get(scheme) ?? new Routes()
    Routes.byScheme.set(scheme, routes)
    return routes
  }

  static globalRoutes(): Routes {
    return Routes.routesForScheme(appScheme)
  }

  /** Routes a link by its scheme; one without routes of its own, such as a web address, by the app's. */
  static route(given: string, params?: PageParams, isOwn?: boolean): void {
    // Copied text often has spaces or line breaks around the link.
    const link = given.trim()
    const routes = Routes.byScheme.get(new URL(link).scheme ?? appScheme) ?? Routes.globalRoutes()
    routes.route(link, params, isOwn)
  }
}

for (const name of ['route', 'routeLink'] as const) {
  DefineRemoteFunction(name, (_reply, link, params) => {
    try {
      Routes.route(link, params, name === 'route')
    } catch (error) {
      // Callers never wait for an answer, so a link that cannot be read must not send one.
      console.error(error)
    }
  })
}
