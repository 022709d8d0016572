export interface DelayedCaller<Args extends unknown[]> {
  (...args: Args): void
  cancel(): void
  /** A caller with another delay; calling either one cancels what the other has pending. */
  delay(milliseconds: number): DelayedCaller<Args>
}

/** Makes `func` run once for a burst of calls: `delay` milliseconds after the last of them, with its arguments. */
export function AsyncFunc<Args extends unknown[]>(
  func: (...args: Args) => unknown,
  delay = 0,
): DelayedCaller<Args> {
  let pending: ReturnType<typeof setTimeout> | undefined
  const cancel = () => clearTimeout(pending)
  const withDelay = (milliseconds: number): DelayedCaller<Args> => {
    const caller = (...args: Args) => {
      cancel()
      pending = setTimeout(() => func(...args), milliseconds)
    }
    return Object.assign(caller, { cancel, delay: withDelay })
  }
  return withDelay(delay)
}
