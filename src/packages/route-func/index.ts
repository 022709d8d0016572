import { CallRemoteFunction } from '@/packages/remote-func'
import type { PageParams } from '@/packages/shell'
import { curry } from '@/packages/utils'

/** The route keys, one field each: the route tables add theirs by declaration merging. */
export interface RouteKeys {}

export type RoutePath = [keyof RouteKeys] extends [never] ? string : `/${keyof RouteKeys & string}`

const callRoute = curry(undefined, CallRemoteFunction, 'route')

/** Opens the page of a route key. The start page serves the call and never answers it. */
export function route(...request: [path: RoutePath, params?: PageParams]): void {
  callRoute(...request)
}

/** Opens a link that came from outside: service data, a scanned code, a push message. */
export function routeLink(...request: [link: string, params?: PageParams]): void {
  callRoute(...request)
}
