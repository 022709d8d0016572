import type { Failure } from '@/scripts/request/call'

/** A record or a list, as something that can be loaded again. */
export interface Loadable {
  readonly loading: unknown
  readonly failed: Failure | undefined
  refresh(): Promise<unknown>
}

/** Tries again what has failed: one tap brings all that is missing. */
export function retryFailed(parts: readonly Loadable[]): void {
  for (const part of new Set(parts)) if (part.failed) void part.refresh()
}
