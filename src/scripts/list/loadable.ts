import type { Failure } from '@/scripts/request/call'

/** A record or a list, as something that can be loaded again. */
export interface Loadable {
  readonly loading: unknown
  /** Why the last load gave nothing, if it did not; the user has been told. */
  readonly failed: Failure | undefined
  /** Loads it anew. Resolves when it is at rest again, also after failures. */
  refresh(): Promise<unknown>
}

/** What a view needs of a record that it only shows. */
export interface ShownRecord<View = object> extends Loadable {
  /** Absent until the first answer. What is there stays while another is on its way, and after its failure. */
  readonly value: Readonly<View> | undefined
}

/** Tries again what has failed: one tap brings all that is missing. */
export function retryFailed(parts: readonly Loadable[]): void {
  for (const part of new Set(parts)) if (part.failed && !part.loading) void part.refresh()
}
