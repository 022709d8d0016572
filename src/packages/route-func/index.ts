import { CallRemoteFunction } from '@/packages/remote-func'
import { shell, type PageParams } from '@/packages/shell'
import { curry } from '@/packages/utils'

/** The route keys with the parameters of each: the route tables add theirs by declaration merging. */
export interface RouteKeys {}
type RouteKey = keyof RouteKeys & string

export type RoutePath = `/${RouteKey}`
export type ParamsOf<Path extends RoutePath> = Path extends `/${infer Key extends RouteKey}`
  ? RouteKeys[Key]
  : never
/** The argument may be left out if every parameter may. */
type ParamsArgument<Params> = object extends Params ? [params?: Params] : [params: Params]

// Sends at once, even without parameters: `curry` waits for declared arguments only, and a rest argument is none.
const callRoute = curry(undefined, CallRemoteFunction, 'route')

/** Opens the page of a route key. The start page serves the call and never answers it. */
export function route<Path extends RoutePath>(path: Path, ...params: ParamsArgument<ParamsOf<Path>>): void {
  callRoute(path, ...params)
}

/** The same for a page that answers to the handle `callback`. */
export function routeForAnswer<Path extends RoutePath>(
  path: Path,
  params: ParamsOf<Path>,
  callback: unknown,
): void {
  callRoute(path, { ...params, callback })
}

/**
 * Opens a link that came from outside: service data, a scanned code, a push message. Some pages it may not open, and of
 * others it may not set all parameters.
 */
export function routeLink(...request: [link: string, params?: PageParams]): void {
  void CallRemoteFunction('routeLink', ...request)
}

/** Parameters as a page finds them: links open pages too, so any may be missing, and numbers may come as text. */
export type Received<Params> = {
  readonly [Name in keyof Params]?: Params[Name] | (NonNullable<Params[Name]> extends object ? never : string)
}

/** What this page was opened with, by the key of its route. */
export const routeParams = <Key extends RouteKey>(): Received<RouteKeys[Key]> =>
  shell.pageParam() as Received<RouteKeys[Key]>
