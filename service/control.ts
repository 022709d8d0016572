/** How the service should misbehave for the requests whose path ends like this one; an empty path means all. */
export interface Disturbance {
  path: string
  /** Milliseconds to wait before the answer. */
  delay?: number
  /** HTTP status to answer with. */
  status?: number
  /** Loses the answer on its way, "before" or "after" the service has done what it was asked. */
  loseAnswer?: 'before' | 'after'
  /** Code of the envelope: a refusal when it is given without a status. */
  code?: number
  message?: string
  /** How many requests are disturbed; all of them when absent. */
  times?: number
}

export interface SeenRequest {
  method: string
  /** The path behind `/api/common/v1/`. */
  path: string
  headers: Record<string, string>
  query: Record<string, unknown>
  /** Fields of the body; an uploaded file is named by its type. */
  body: Record<string, unknown>
}

/** What tests and developers do to the service, and what they learn from it. */
export class Control {
  disturbances: Disturbance[] = []
  requests: SeenRequest[] = []

  /** The disturbance that holds for this request; it counts as used. */
  strike(path: string): Disturbance | undefined {
    const found = this.disturbances.find((one) => path.endsWith(one.path) && one.times !== 0)
    if (found?.times) found.times--
    return found
  }
}
